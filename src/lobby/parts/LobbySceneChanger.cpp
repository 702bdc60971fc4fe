#include "lobby/parts/LobbySceneChanger.h"

#include "engine/input/Input.h"
#include "engine/ui/Spring.h"
#include "lobby/parts/LobbyCommonMgr.h"
#include "lobby/parts/LobbyCrazyMgr.h"
#include "lobby/parts/LobbyHomeMgr.h"
#include "lobby/parts/LobbyRaceMgr.h"
#include "lobby/scene/SceneLobby.h"
#include "lobby/stagemap/LobbyStageMgr.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/events/EventDispatcher.h"
#include "model/settings/GameSettings.h"

#include <ranges>

namespace {

constexpr float DegreesPerPixel = 0.2f;
constexpr float DegreesToLeavePart = 20;
constexpr float DegreesBeyondPart = 15;  // where a navigation button puts the camera, to spring back from
constexpr float DegreesAsGoodAsThere = 0.01f;
constexpr double LongestFlick = 0.5;  // seconds

void PlayTurningSound() {
    G.DispatchEvent(EventCreator::PlaySfxUI(SoundType::LobbyRotation));
}

}  // namespace

void LobbySceneChanger::Init(Ref<SceneLobby> lobbyScene, LobbySceneType lobbySceneType) {
    lobbySceneMgrList_ = {lobbyScene->HomeMgr, lobbyScene->StageMgr, lobbyScene->CrazyMgr, lobbyScene->RaceMgr,
                          lobbyScene->CommonMgr};
    for (int i = 0; i < PartCount; ++i) sceneCenterList_[i] = lobbySceneMgrList_[i]->GetCenter();
    camPivot_ = object().FindChild("CamPivot");
    camTF_ = camPivot_->FindChild("Cam");
    targetAngle_ = curAngle_ = camPivot_->localEuler().y;

    using enum PlimboEventType;
    G.ED->AddEventListener(CLICK_LOBBY_NAVIGATION, this, &LobbySceneChanger::OnClick_LobbyNav);
    G.ED->AddEventListener(CLICK_PREV_LOBBY_SCENE, this, &LobbySceneChanger::OnClick_PrevLobbyScene);
    G.ED->AddEventListener(CLICK_NEXT_LOBBY_SCENE, this, &LobbySceneChanger::OnClick_NextLobbyScene);
    G.ED->AddEventListener(END_OPENING_WHOLE_POPUP, this, &LobbySceneChanger::OnEndOpeningWholePopup);
    G.ED->AddEventListener(START_CLOSING_WHOLE_POPUP, this, &LobbySceneChanger::OnStartClosingWholePopup);

    RotateToScene(lobbySceneType, true);
    ChangeScene(lobbySceneType);
}

void LobbySceneChanger::RotateToScene(LobbySceneType sceneType, bool immediately) {
    Rotate(GetAngleForLookingAtScene(int(sceneType)), immediately);
}

void LobbySceneChanger::ChangeScene(LobbySceneType sceneType) {
    curSceneIndex_ = int(sceneType);  // also when it stays: a press in the middle of a turn may have found another
    if (sceneType == curSceneType_) return;
    SetActive(sceneType);
    curSceneType_ = sceneType;
    G.DispatchEvent(EventCreator::ChangeLobbyScene(sceneType));
}

void LobbySceneChanger::OnPress(bool isDown) {
    isDown ? Grab() : Release();
}

void LobbySceneChanger::OnDrag(Vec2 delta) {
    Rotate(targetAngle_ + delta.x * DegreesPerPixel, false);
}

void LobbySceneChanger::OnFrame() {
    if (!GameSettings::instance().useDebugControls) return;
    if (engine::Input::WentDown(engine::Key::digit1)) engine::Time::SetScale(0.3f);
    if (engine::Input::WentDown(engine::Key::digit2)) engine::Time::SetScale(1);
}

void LobbySceneChanger::OnClick_LobbyNav(const EUIEvent& event) {
    const LobbySceneType target = event.lobbySceneType;
    if (target != curSceneType_) RotateToSceneByNav(int(target), target > curSceneType_);
}

void LobbySceneChanger::OnClick_PrevLobbyScene(const EUIEvent&) {
    RotateToSceneByNav(GetPrevSceneIndex(), false);
}

void LobbySceneChanger::OnClick_NextLobbyScene(const EUIEvent&) {
    RotateToSceneByNav(GetNextSceneIndex(), true);
}

void LobbySceneChanger::OnEndOpeningWholePopup(const EUIEvent&) {
    for (const auto& manager : lobbySceneMgrList_) {
        manager->SetActive(false);
        manager->HideAllModel();
    }
}

void LobbySceneChanger::OnStartClosingWholePopup(const EUIEvent&) {
    SetActive(curSceneType_);
}

void LobbySceneChanger::Grab() {
    pressDownTime_ = engine::Time::Now();
    curSceneIndex_ = std::ranges::min(std::views::iota(0, PartCount), {}, [this](int i) { return AngleTo(i); });
}

void LobbySceneChanger::Release() {
    int index = curSceneIndex_;
    if (AngleTo(index) >= DegreesToLeavePart)
        index = IsCamRightOfScene(index) ? GetNextSceneIndex() : GetPrevSceneIndex();
    const auto target = LobbySceneType(index);

    if (target != curSceneType_ && engine::Time::Now() - pressDownTime_ < LongestFlick) PlayTurningSound();
    RotateToScene(target, false);
    ChangeScene(target);
}

void LobbySceneChanger::RotateToSceneByNav(int targetSceneIdx, bool toRight) {
    PlayTurningSound();
    Rotate(GetAngleForLookingAtScene(targetSceneIdx) + (toRight ? DegreesBeyondPart : -DegreesBeyondPart), true);
    RotateToScene(LobbySceneType(targetSceneIdx), false);
    ChangeScene(LobbySceneType(targetSceneIdx));
}

void LobbySceneChanger::SetActive(LobbySceneType sceneType) {
    for (const auto& manager : lobbySceneMgrList_) manager->SetActive(false);
    lobbySceneMgrList_.at(int(sceneType))->SetActive(true);
    lobbySceneMgrList_[int(LobbySceneType::Common)]->SetActive(true);
}

float LobbySceneChanger::AngleTo(int sceneIdx) const {
    return engine::Angle(camPivot_->forward(), engine::WithY(-sceneCenterList_.at(sceneIdx)->position(), 0));
}

bool LobbySceneChanger::IsCamRightOfScene(int sceneIdx) const {
    return sceneCenterList_.at(sceneIdx)->ToLocal(camTF_->position()).x > 0;
}

float LobbySceneChanger::GetAngleForLookingAtScene(int sceneIdx) const {
    return curAngle_ + (IsCamRightOfScene(sceneIdx) ? AngleTo(sceneIdx) : -AngleTo(sceneIdx));
}

void LobbySceneChanger::Rotate(float targetAngle, bool immediately) {
    turn_.Stop();
    targetAngle_ = targetAngle;
    if (immediately) return SetAngle(targetAngle);
    turn_ = StartRoutine(RotateCam());
}

Routine LobbySceneChanger::RotateCam() {
    while (curAngle_ != targetAngle_) {
        const float share = engine::SpringShare(ROTATION_STRENGTH, engine::Time::Delta());
        const float angle = engine::Lerp(curAngle_, targetAngle_, share);
        SetAngle(std::abs(targetAngle_ - angle) < DegreesAsGoodAsThere ? targetAngle_ : angle);
        co_await engine::NextFrame();
    }
}

void LobbySceneChanger::SetAngle(float angle) {
    curAngle_ = angle;
    camPivot_->SetEuler({0, angle, 0});
}
