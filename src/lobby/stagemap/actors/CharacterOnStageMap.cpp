/*
 * Keeps the player's car as a component on a root of the scene, while the model that it steers
 * hangs in the map. Init makes the helpers first, since CreateCharacter hands the model to the
 * fall and to the tail; the mover then gets that model together with the path. When the player
 * picks another car, only the model is replaced: the helpers and the tail stay, and events
 * announce the new one.
 */
#include "lobby/stagemap/actors/CharacterOnStageMap.h"

#include "constants/TemplateUtil.h"
#include "lobby/stagemap/actors/MapActors.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/events/EventDispatcher.h"
#include "model/records/DUserMe.h"
#include "scenes/assets/AssetBundleSettings.h"
#include "storage/ResourceAssetProvider.h"

namespace {

// The models face -z, so this is behind. The pet takes only the direction from it and keeps a
// distance of its own.
constexpr Vec3 TailPlace{0, 0, 0.5f};
constexpr float CarShadowSize = 0.45f;

}  // namespace

Ref<CharacterOnStageMap> CharacterOnStageMap::Create(Ref<Object> stageMap, int curPathOrder,
                                                     const std::vector<Vec3>& allPathPosList) {
    const auto car = MapActors::CreateSole<CharacterOnStageMap>();
    car->Init(stageMap, curPathOrder, allPathPosList);
    return car;
}

void CharacterOnStageMap::Move(std::vector<int> targetPathOrderList, std::vector<Vec3> targetPathPosList,
                               bool immediately, float duration, StageMapCharacterMover::OnArrive onArriveAtPath,
                               Action onMoveEnd) {
    // Before the mover starts, so that SetDriving(false) comes last even if a move ended within
    // the call.
    SetDriving(true);
    mover_->Move(std::move(targetPathOrderList), std::move(targetPathPosList), immediately, duration,
                 std::move(onArriveAtPath), [this, onMoveEnd] {
                     SetDriving(false);
                     onMoveEnd();
                 });
}

void CharacterOnStageMap::Init(Ref<Object> stageMap, int curPathOrder, const std::vector<Vec3>& allPathPosList) {
    fall_ = object().Add<CharacterFall>();
    mover_ = object().Add<StageMapCharacterMover>();
    tail_ = Object::Create("Tail");
    tail_->SetLocalPosition(TailPlace);
    dust_ =
        Zelkin::ResourceAssetProvider::Load("LobbyKit/Effect/Dust")->Instantiate(tail_)->Get<engine::ParticleSystem>();
    CreateCharacter(stageMap);
    mover_->Init(character_, curPathOrder, allPathPosList);
    G.ED->AddEventListener(PlimboEventType::CHANGE_MY_PLIMBO_ON_UI, this, &CharacterOnStageMap::OnChangeCar);
    Announce();
}

void CharacterOnStageMap::CreateCharacter(Ref<Object> parent) {
    const int mid = G.ME->car()->mid;
    const std::string model = TemplateUtil::GetCarModel(mid, TYPE_CP_MODEL::lobby);
    character_ = MapActors::CreateUnit(parent, model, AssetBundleSettings::GetCarBundleName(mid), CarShadowSize);
    // Without its model the car is not seen, but still drives: every way into a stage waits for that.
    if (!character_) character_ = Object::Create(model, parent);
    fall_->SetCharacter(character_);
    // On a change of car this also takes the tail off the old model, which would otherwise take it
    // along when it is destroyed.
    tail_->SetParent(character_, engine::Keep::localPose);
}

void CharacterOnStageMap::SetDriving(bool isDriving) {
    MapActors::SetRunning(*character_, isDriving);
    isDriving ? dust_->Play() : dust_->Stop();
}

void CharacterOnStageMap::OnChangeCar(const EUIEvent&) {
    const Ref<Object> old = character_;
    if (!old) return;  // the next map is being built, and will bring the new car
    CreateCharacter(old->parent());
    character_->SetPosition(old->position());
    character_->SetRotation(old->rotation());
    mover_->ChangeCharacter(character_);
    // Only after character_ and the tail have changed, because the pet's handler reads both from
    // here.
    G.DispatchEvent(EventCreator::ChangeMyPlimboOnStageMap(this));
    old->Destroy();
    Announce();
}

void CharacterOnStageMap::Announce() const {
    G.DispatchEvent(EventCreator::CreateLobbyPlimbo(LobbySceneType::Stage, character_));
}
