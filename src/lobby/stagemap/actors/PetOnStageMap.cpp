/*
 * Moves the pet's model after a point behind the car. OnFrame works that point out anew from the
 * car's body and tail, picks the clip and lets MovePet cover a share of the remaining way, set
 * down on the ground each time. A fall switches this tracking off until it has ended. The model
 * may be missing, in which case Reset, Fall and OnFrame return early.
 */
#include "lobby/stagemap/actors/PetOnStageMap.h"

#include "constants/TemplateUtil.h"
#include "lobby/stagemap/actors/CharacterOnStageMap.h"
#include "lobby/stagemap/actors/MapActors.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/events/EventDispatcher.h"
#include "model/records/DUserMe.h"
#include "scenes/assets/AssetBundleSettings.h"

namespace {

constexpr float FollowDistance = 1.25f;  // from the car's middle: just clear of its bumper
constexpr float RunningFrom = 0.15f;     // of the way left
constexpr float RunningPace = 3;
// 1.25 * 1.1 = 1.375, so on level ground it has 0.125 to go: more than SameSpot, which makes it
// move, but less than RunningFrom, so it does so without the clip "Run".
constexpr float RestingDistances = 1.1f;  // where it first stands, so that it comes to life with a step
constexpr float MoveSpeed = 4;            // shares of the remaining way, a second
constexpr float RotateSpeed = 0.16f;      // the same of a turn, a frame
constexpr float PetShadowSize = 0.2f;

}  // namespace

Ref<PetOnStageMap> PetOnStageMap::Create(Ref<Object> stageMap, Ref<Object> character, Ref<Object> characterTail) {
    const auto follower = MapActors::CreateSole<PetOnStageMap>();
    follower->parent_ = stageMap;
    follower->carBody_ = character;
    follower->carTail_ = characterTail;
    follower->fall_ = follower->object().Add<CharacterFall>();
    G.ED->AddEventListener(PlimboEventType::CHANGE_MY_PLIMBO_ON_STAGE_MAP, &*follower, &PetOnStageMap::OnChangeCar);
    G.ED->AddEventListener(PlimboEventType::CHANGE_MY_PET_ON_UI, &*follower, &PetOnStageMap::OnChangePet);
    follower->CreatePet();
    return follower;
}

void PetOnStageMap::CreatePet() {
    if (pet_) pet_->Destroy();
    if (!parent_ || !G.ME->pet()) return;
    const int mid = G.ME->pet()->mid;
    pet_ = MapActors::CreateUnit(parent_, TemplateUtil::GetPetModel(mid, TYPE_CP_MODEL::lobby),
                                 AssetBundleSettings::GetPetBundleName(mid), PetShadowSize);
    if (!pet_) return;
    fall_->SetCharacter(pet_);
    Reset();
    G.DispatchEvent(EventCreator::CreateLobbyPet(LobbySceneType::Stage, pet_));
}

void PetOnStageMap::Reset() {
    if (!pet_) return;
    const Vec3 car = carBody_->position();
    pet_->SetRotation(carBody_->rotation());
    pet_->SetPosition(car + (CalcTargetPosition() - car) * RestingDistances);
}

void PetOnStageMap::Fall(float fromY, float toY, float duration, Action onEnd) {
    // An act that waits for the fall goes on at once when there is nothing to drop.
    if (!pet_) return onEnd();
    // Otherwise OnFrame would pull the model towards the ground while the tween still lowers it.
    StopTrack();
    const Vec3 target = CalcTargetPosition();
    fall_->Fall(engine::WithY(target, fromY), engine::WithY(target, toY), duration, [this, onEnd] {
        StartTrack();
        onEnd();
    });
}

Vec3 PetOnStageMap::CalcTargetPosition() const {
    const Vec3 car = carBody_->position();
    // The direction is levelled first, so that a slope doesn't shorten the distance across. For a
    // car at the origin that faces -z the point is (0, 0, 1.25).
    return car + engine::Normalized(MapActors::Level(carTail_->position() - car)) * FollowDistance;
}

void PetOnStageMap::OnFrame() {
    if (!track_ || !pet_ || !pet_->activeInHierarchy()) return;
    // On a slope the ground behind the car is not at the car's height, and the pet would never get there.
    const Vec3 target = MapActors::FootingAt(CalcTargetPosition()).point;
    const float wayLeft = glm::distance(pet_->position(), target);
    MapActors::SetRunning(*pet_, wayLeft > RunningFrom, RunningPace);

    // The old state tells an arrival from standing still: the event goes out once, in the frame in
    // which the way left drops below SameSpot.
    const bool wasMoving = std::exchange(isMoving_, wayLeft >= MapActors::SameSpot);
    if (isMoving_) return MovePet(target);
    if (wasMoving) G.DispatchEvent(EventCreator::MoveEndPetOnStageMap());
}

void PetOnStageMap::SetShown(bool shown) {
    if (pet_) pet_->SetActive(shown);
}

void PetOnStageMap::OnChangeCar(const EUIEvent& change) {
    carBody_ = change.characterOnStageMap->GetCharacter();
    carTail_ = change.characterOnStageMap->GetTail();
}

void PetOnStageMap::MovePet(Vec3 target) {
    const auto [next, up] =
        MapActors::FootingAt(engine::Lerp(pet_->position(), target, MoveSpeed * engine::Time::Delta()));
    // Towards the car rather than along its own way, and tilted with the ground. At 0.16 a frame,
    // about 17% of a turn is left after ten frames.
    const Quat facing = MapActors::Facing(MapActors::Level(carBody_->position() - next), up);
    pet_->SetRotation(engine::Slerp(pet_->rotation(), facing, RotateSpeed));
    pet_->SetPosition(next);
}
