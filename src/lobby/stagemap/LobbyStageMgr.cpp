/*
 * Builds the map of an adventure chapter and moves the car about on it. `CreateStageMap` starts a
 * build and `OnComplete_BuildStageMap` finishes it, filling the block list that clicks, acts and
 * friend infos work with. Taps, events and start-up acts all end in `MoveCharacter`, which sends
 * an event with a callback; on arrival the place is stored, the input is released and the ready
 * panel may open. Code that starts a move blocks the input first.
 */
#include "lobby/stagemap/LobbyStageMgr.h"

#include "engine/physics/Physics.h"
#include "engine/ui/Label.h"
#include "lobby/buttons/ObjectButton.h"
#include "lobby/scene/LobbyPlan.h"
#include "lobby/stagemap/actors/ReactionObjOnStageMapMgr.h"
#include "lobby/stagemap/acts/AdvClearRewardActor.h"
#include "lobby/stagemap/acts/AdvNewChapterOpenActor.h"
#include "lobby/stagemap/friends/StageMapFriendInfo.h"
#include "lobby/stagemap/map/StageMapBuilder.h"
#include "lobby/stagemap/map/StageMapHolderManager.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DBattery.h"
#include "panels/modes/ready/PanelGameReadyControl.h"
#include "panels/modes/ready/keys/KeyPanels.h"
#include "panels/modes/world/list/PanelStageWorld.h"
#include "scenes/assets/TemplateSpawning.h"
#include "storage/ResourceAssetProvider.h"
#include "storage/tables/Tables.h"
#include "track/build/ItemStageMapBlock.h"
#include "ui/PopupControl.h"

namespace {

constexpr char SelectionEffectPath[] = "LobbyKit/Effect/CFXM4_LobbyAdvStateSelection";
constexpr float SelectionEffectSeconds = 0.5f;
constexpr float PauseBeforeAct = 0.5f;    // seconds
constexpr float NewStageShowSeconds = 1;  // before the car sets off

/// None unless the ray has hit a stage that the player has reached. Some of a marker's colliders are on its children.
Ref<LobbyStageMapBlock> ReachedStageOf(Object& hit) {
    // Only the hit object and its direct parent are tried, so a collider two levels below its
    // marker does not count.
    const Ref<Object> marker = hit.Get<ItemStageMapBlock>() ? &hit : hit.parent();
    if (!marker || !marker->Get<ItemStageMapBlock>()) return {};
    const Ref<LobbyStageMapBlock> block = marker->GetBelow<LobbyStageMapBlock>();
    return block && block->Usable && block->StageID > 0 ? block : nullptr;
}

}  // namespace

// Holds what is needed once for all chapters: the listeners, the camera and the pool for the
// effect. A change of chapter calls `CreateStageMap` alone, so that nothing is registered twice.
void LobbyStageMgr::Init(int stageID, Ref<Object> uiRoot, const DMap& map, Ref<engine::Camera> camera,
                         Action onComplete) {
    stageRoot_ = uiRoot->FindChild("Stage");
    chapterNameTween_ = stageRoot_->FindChild("TopRight/Notch_Container/ChapterName")->Get<engine::TweenPosition>();
    cam = camera;
    G.ED->AddEventListener(PlimboEventType::MOVE_CHARACTER_ON_STAGE_MAP_TO, this,
                           &LobbyStageMgr::OnMoveCharacterOnStageMapTo);
    G.ED->AddEventListener(PlimboEventType::CHANGE_LOBBY_SCENE, this, &LobbyStageMgr::OnChangeLobbyScene);
    stageSelectionEffect_ = Zelkin::ResourceAssetProvider::Load(SelectionEffectPath);
    ObjectPool::CreatePool(stageSelectionEffect_, 1);
    CreateStageMap(stageID, map, std::move(onComplete));
}

void LobbyStageMgr::CreateStageMap(int characterStageID, const DMap& map, Action onComplete) {
    // The old map goes at once, before the new one is built under the same object.
    if (stageMap_) stageMap_->DestroyNow();
    onComplete_ = std::move(onComplete);
    // Kept in members because the build reports back through a callback that knows neither the
    // stage nor `onComplete`.
    characterStageID_ = characterStageID;
    UserStorage::Game::lastPlacedStageId.Set(characterStageID);
    StageMapBuilder::Build(&object(), map, {this, &LobbyStageMgr::OnComplete_BuildStageMap});
}

void LobbyStageMgr::SetActive(bool enabled) {
    stageRoot_->SetActive(enabled);
    ShowModel(!enabled);
    // Friend infos and the sign come with the map, so they can still be missing here.
    if (friendInfoManager_) friendInfoManager_->SetActive(enabled);
    if (objBtnWorldStage_) objBtnWorldStage_->SetActive(enabled);
}

void LobbyStageMgr::OnClick(Vec2 screenPos) {
    const auto hit = engine::Physics::Raycast(cam->RayThrough(screenPos));
    const Ref<LobbyStageMapBlock> stage = hit ? ReachedStageOf(hit->object()) : nullptr;
    if (!stage) return LobbySceneMgrBase::OnClick(screenPos);

    // Keeps a second tap from starting another move; `OnCharacterMoveEnd` lifts the block.
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    if (const auto effect = TemplateUtil::CreateGfx(stageSelectionEffect_, stage->object().position())) {
        effect->RecycleAfter(SelectionEffectSeconds);
    }
    G.DispatchEvent(EventCreator::ClickLobbyAdvStage());
    MoveCharacter(*stage, true);
}

void LobbyStageMgr::PlayGameReadyAct(int targetStageID, Action onEnd) {
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    // The input stays blocked through the pause and the walk. The ready panel opens on arrival,
    // and `onEnd` follows it.
    After(engine::Seconds(PauseBeforeAct),
          [this, targetStageID, onEnd] { MoveCharacter(NearestBlock(targetStageID), true, onEnd); });
}

void LobbyStageMgr::PlayNewStageOpenAct(int targetStageID, bool openReadyPopup, Action onEnd) {
    StartRoutine(OpenNewStage(targetStageID, openReadyPopup, std::move(onEnd)));
}

void LobbyStageMgr::PlayAdvChapterClearAct(bool /*gameReady*/, Action onEnd) {
    const Ref<AdvNewChapterOpenActor> actor = object().Add<AdvNewChapterOpenActor>();
    // The actor serves a single act and is removed before `onEnd`, so that a later act starts with
    // a fresh one.
    actor->Play(reactionObj_, [actor, onEnd] {
        actor->Destroy();
        onEnd();
    });
}

void LobbyStageMgr::PlayAct_AdvClearReward(Action onEnd) {
    // The reward belongs to the stage played last, which need not be the one the car stands on.
    advClearRewardActor_->Play(UserStorage::Game::lastPlayedStageId(), std::move(onEnd));
}

void LobbyStageMgr::PlayAct_FallNextRewardBox(float delay, Action onEnd) {
    advClearRewardActor_->FallNextRewardBox(delay, std::move(onEnd));
}

void LobbyStageMgr::OpenPanel_GameReady() {
    const Action getReady = [] { PanelGameReadyControl::OpenAdv(); };
    if (G.BATTERY->CanUse(TYPE_BATTERY::normal)) return getReady();
    // Without a usable battery the key panel opens instead and is handed the opening of the ready
    // panel as its continuation.
    PanelKeyBase::Open(TYPE_BATTERY::normal, getReady);
}

int LobbyStageMgr::ConvertToValidStageID(int stageID) {
    // The leading colons reach the free function; without them the name would find this method,
    // which takes a single argument.
    return ::ConvertToValidStageID(stageID, G.chapterId);
}

void LobbyStageMgr::OnCreated() {
    advClearRewardActor_ = object().Add<AdvClearRewardActor>();
}

// The order matters: `NearestBlock` reads the block list, and the sign is searched for in the new
// map, so both members are set before they are used.
void LobbyStageMgr::OnComplete_BuildStageMap(Ref<Object> stageMap, StageBlocks stageBlockList) {
    G.LOBBY_ADV->SetStage(characterStageID_);
    stageMap_ = stageMap;
    stageBlockList_ = std::move(stageBlockList);
    SetSceneModel(&object());
    reactionObj_ = ReactionObjOnStageMapMgr::Create(stageMap_, NearestBlock(characterStageID_).pathKey());
    InitWorldButton();
    AimCenter();
    chapterNameTween_->object().FindChild("Text")->Get<engine::Label>()->SetText(
        TableStage::instance().GetChapterInfo(G.chapterId).chapterName);
    friendInfoManager_ = StageMapFriendInfoManager::Init(stageMap_, stageBlockList_, cam, stageRoot_);
    advClearRewardActor_->SetRewardBoxes(stageBlockList_);
    // The member is emptied before the call, so a callback that starts another map can store its
    // own without having it wiped afterwards.
    std::exchange(onComplete_, {})();
}

void LobbyStageMgr::InitWorldButton() {
    const Ref<Object> flatButton = stageRoot_->FindChild("BtnStageWorld");
    const Ref<Object> sign = stageMap_->FindChild("_Deco/P_a00_Btn_WorldMap");
    // A chapter without the sign gets no flat button either, as the button is operated through the
    // sign.
    if (!sign) return flatButton->SetActive(false);

    sign->tag = "StageWorldBtn";
    objBtnWorldStage_ = sign->Add<ObjectButton>();
    objBtnWorldStage_->Init(flatButton->Get<engine::Button>(), cam, {this, &LobbyStageMgr::OnClick_StageWorld});
    // When the part is current already, no change of part will come and do this.
    objBtnWorldStage_->SetActive(stageRoot_->activeSelf());
}

void LobbyStageMgr::OnClick_StageWorld() {
    if (const auto chapters = PopupControl::OpenPopup<PanelStageWorld>(TYPE_POPUP::stageWorld)) chapters->Init();
}

void LobbyStageMgr::OnChangeLobbyScene(const EUIEvent& change) {
    if (change.lobbySceneType != LobbySceneType::Stage) return;
    // Rewound first, so that the name slides in from the start on each change to this part.
    chapterNameTween_->ResetToBeginning();
    chapterNameTween_->PlayForward();
}

void LobbyStageMgr::OnMoveCharacterOnStageMapTo(const EUIEvent& request) {
    // The number is a place in the list counted from 1: 3 takes index 2. For 0 or a number past
    // the end, `at` throws.
    const LobbyStageMapBlock& target = *stageBlockList_.at(request.num - 1);
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    MoveCharacter(target, true);
}

// The start-up may ask for the stage after the very last one.
const LobbyStageMapBlock& LobbyStageMgr::NearestBlock(int stageID) const {
    // On a map with stages 11 to 20, a request for 21 gives 20, which is only 1 away. The list
    // must not be empty, since the result is dereferenced.
    return **std::ranges::min_element(stageBlockList_, {},
                                      [stageID](const auto& block) { return std::abs(block->StageID - stageID); });
}

void LobbyStageMgr::MoveCharacter(const LobbyStageMapBlock& target, bool openReadyPopup, Action onEnd) {
    // Set when the car departs, while the stored place changes only on arrival.
    G.stageId = target.StageID;
    const Delegate<void(int)> onArrive(this, [this, openReadyPopup, onEnd](int stageID) {
        // The arrival is recorded and the block lifted before the panel opens, and `onEnd` comes
        // last, so a start-up step ends only after that.
        OnCharacterMoveEnd(stageID);
        if (openReadyPopup) OpenPanel_GameReady();
        onEnd();
    });
    G.DispatchEvent(EventCreator::MoveCharacterOnStageMap(target.PathOrder, target.StageID, true, false, onArrive));
}

void LobbyStageMgr::OnCharacterMoveEnd(int stageID) {
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
    // Stored on arrival, so a program closed during the walk still finds the old stage. The lobby
    // compares this value with the newest stage to notice a chapter opening that was not shown.
    UserStorage::Game::lastPlacedStageId.Set(stageID);
    G.DispatchEvent(EventCreator::MoveEndCharacterOnStageMap(stageID));
}

// The parameters are held by value, as a coroutine that waits must not refer to things its caller
// has dropped.
Routine LobbyStageMgr::OpenNewStage(int targetStageID, bool openReadyPopup, Action onEnd) {
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    // The effects stay off for half a second and then start in view of the player; the car sets
    // off one second later, 1.5 seconds after the block.
    StageMapHolderManager::SetEffectsActive(false);
    co_await engine::Seconds(PauseBeforeAct);
    StageMapHolderManager::SetEffectsActive(true);
    co_await engine::Seconds(NewStageShowSeconds);
    MoveCharacter(NearestBlock(targetStageID), openReadyPopup, onEnd);
}
