#include "scenes/camera/SnapShotCamera.h"

#include "engine/base/Session.h"
#include "engine/math/Random.h"
#include "engine/platform/App.h"
#include "engine/platform/Preferences.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"
#include "model/settings/UserStorage.h"
#include "scenes/camera/SnapShotMaker.h"
#include "storage/ResourceAssetProvider.h"

namespace {

constexpr char GameNumKey[] = "Game Num";

struct MadeByInit : Ref<SnapShotCamera> {};
struct PlaceChance : engine::Random {};  // taking pictures must not change the run

}  // namespace

void SnapShotCamera::Init(Ref<Object> parent) {
    if (instance()) return;
    Ref<Object> made = Zelkin::ResourceAssetProvider::CreateSceneObject(parent, "Game/SnapShotCamera");
    made->name = "SnapShotCamera";
    made->SetLocalPosition({});
    made->SetLocalRotation({});
    engine::PerSession<MadeByInit>() = {made->Get<SnapShotCamera>()};
}

Ref<SnapShotCamera> SnapShotCamera::instance() {
    return engine::PerSession<MadeByInit>();
}

std::vector<SnapShotCamera::Picture> SnapShotCamera::GetPictureList() {
    instance()->ExportAllPicture();
    std::vector<Picture> pictures;
    for (const Shot& shot : instance()->shots_) {
        if (shot.exported) pictures.push_back(shot.exported);
    }
    return pictures;
}

void SnapShotCamera::Take(SnapShotType kind) {
    if (camInfoList_.empty()) return;
    Take(GetRenderTexture(kind));
    shotOf(kind).isTaken = true;
}

void SnapShotCamera::Take(engine::Texture& target) {
    if (camInfoList_.empty()) return;
    cam_->object().SetActive(true);
    ChoosePlace().Apply(*cam_);
    cam_->Render(target);
    cam_->object().SetActive(false);
}

void SnapShotCamera::ExportPicture(SnapShotType kind) {
    Shot& shot = shotOf(kind);
    if (shot.isTaken && !shot.exported) shot.exported = SnapShotMaker::Export(shot.rendered);
}

void SnapShotCamera::ExportAllPicture() {
    for (size_t kind = 0; kind < shots_.size(); ++kind) ExportPicture(static_cast<SnapShotType>(kind));
}

int SnapShotCamera::GetTextureSize() const {
    return engine::TruncateToInt(pictureRate * static_cast<float>(engine::App::Get().screenSize.y) / 100);
}

void SnapShotCamera::OnCreated() {
    gameNum_ = engine::Preferences::GetInt(GameNumKey);
    cam_ = object().GetBelow<engine::Camera>(engine::Among::all);
    cam_->object().SetActive(false);
    for (Shot& shot : shots_) shot.rendered.Edit() = engine::Image(GetTextureSize(), GetTextureSize());

    if (Ref<Object> places = object().FindChild("CamInfos")) camInfoList_ = places->GetAllBelow<SnapShotCamInfo>();
    if (camInfoList_.empty()) Log::Error("0 == camInfoList.Count");
    unusedCamInfos_ = camInfoList_;
    Listen();
}

void SnapShotCamera::OnDestroyed() {
    engine::Preferences::SetInt(GameNumKey, gameNum_ + 1);
}

const SnapShotCamInfo& SnapShotCamera::ChoosePlace() {
    const auto& choices = unusedCamInfos_.empty() ? camInfoList_ : unusedCamInfos_;
    Ref<SnapShotCamInfo> chosen = choices[engine::PerSession<PlaceChance>().Int(0, static_cast<int>(choices.size()))];
    std::erase(unusedCamInfos_, chosen);
    return *chosen;
}

void SnapShotCamera::Listen() {
    using enum PlimboEventType;
    G.ED->AddEventListener(INGAME_CLEAR, this, &SnapShotCamera::OnClear);
    if (!UserStorage::Setting::photo() && !UserStorage::Setting::video()) return;

    auto takeAt = [this](PlimboEventType type, SnapShotType kind) {
        G.ED->AddEventListener<EventBase>(type, {this, [this, kind](const EventBase&) { Take(kind); }});
    };
    takeAt(CHECK_POINT, SnapShotType::CheckPoint);
    takeAt(HIT_OBSTACLE, SnapShotType::Hit);
    takeAt(GAME_START, SnapShotType::GameStart);
    G.ED->AddEventListener(COMBO, this, &SnapShotCamera::OnCombo);
}

void SnapShotCamera::OnCombo(const EActionEvent& event) {
    if (event.combo < maxCombo_) return;
    maxCombo_ = event.combo;
    Take(SnapShotType::MaxCombo);
}

// It stays where it is while the car drives on.
void SnapShotCamera::OnClear(const EventBase&) {
    object().SetParent(nullptr);
}
