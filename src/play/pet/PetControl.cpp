/*
 * Keeps a pet close behind its car, frame by frame. `OnFrame` eases the position towards a point
 * near the car's tail, `Settle` then corrects the height by the floor, and `TurnTowardsCar` sets
 * the rotation from the result. `Init` has to run first, as it finds the parts that the other
 * methods use; until then a frame does nothing.
 */
#include "play/pet/PetControl.h"

#include "constants/Constants.h"
#include "core/numbers/MathUtil.h"
#include "core/space/QuaternionExtensions.h"
#include "engine/physics/Physics.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"
#include "play/Game.h"
#include "play/car/CarControl.h"
#include "play/car/looks/CarBounds.h"
#include "play/car/params/ParamControl.h"
#include "scenes/animation/CTSAnimation.h"
#include "scenes/animation/VisibleCheckControl.h"
#include "scenes/looks/MaterialColorManager.h"
#include "scenes/looks/shadows/ShadowRotationFix.h"
#include "storage/ResourceAssetProvider.h"

PetControl::PetControl() = default;
PetControl::~PetControl() = default;

void PetControl::Init(CarControl& car, bool ofGhost) {
    isGhost = ofGhost;
    G.ED->AddEventListener(PlimboEventType::CHANGE_GAME_QUALITY, this, &PetControl::OnChangeGameQuality);
    anim = object().GetBelow<CTSAnimation>(engine::Among::all);
    modelTransform = object().FindChild("model");
    floorLayers = Constants::LAYER_FLOOR();
    ctlCar = &car;
    Reset();

    shadow = Zelkin::ResourceAssetProvider::CreateSceneObject(&object(), "Game/PetShadowProjector");
    shadow->SetLocalPosition(Vec3(0));
    shadow->SetLocalScale(Vec3(1));
    shadowRotationFix = shadow->GetBelow<ShadowRotationFix>(engine::Among::all);
    SetShadowActive(G.gameQuality);

    if (isGhost) {
        visibleCheck = std::make_unique<VisibleCheckControl>(object());
        visibleCheck->AddListener({this, [this] { SetVisible(true); }}, {this, [this] { SetVisible(false); }});
    }
    if (!car.isActor) MaterialColorManager::SetAlpha(object(), 1);
}

void PetControl::Reset() {
    object().SetRotation(ctlCar->object().rotation());
    // A share of 1.3 goes past the target: the target is 0.5 behind the car, so the pet starts
    // 0.65 behind and is drawn in by the next frames.
    object().SetPosition(glm::mix(ctlCar->pos(), CalcTargetPosition(), 1.3f) + offset());
}

void PetControl::Show() {
    modelTransform->SetActive(true);
}

void PetControl::Hide() {
    modelTransform->SetActive(false);
}

void PetControl::SetAlpha(float alpha) {
    MaterialColorManager::SetAlpha(object(), alpha);
    shadow->SetActive(alpha >= 1);
}

void PetControl::SetShadowActive(float quality) {
    shadow->SetActive(!Zelkin::MathUtil::IsSame(quality, UserStorage::QUALITY_VERY_LOW, 0.01f));
}

void PetControl::OnFrame() {
    if (!ctlCar) return;
    anim->SetSpeed(ctlCar->ctlParam->move->speed * bodyAnimationSpeed);

    // The height offset comes off here and goes back on at the end, so that the floor is compared
    // with a point at road level.
    const Vec3 base = object().position() - offset();
    Vec3 nextPos = engine::Lerp(base, CalcTargetPosition(), moveSpeed * Game.deltaTime());
    if (CanCalcHeight()) {
        const std::optional<Quat> groundRotation = Settle(base, nextPos);
        TurnTowardsCar(nextPos, groundRotation);
    }
    object().SetPosition(nextPos + offset());
}

void PetControl::OnDestroyed() {
    if (MaterialColorManager::IsExistInstance()) MaterialColorManager::RevertMaterial(&object());
}

Vec3 PetControl::CalcTargetPosition() const {
    const Vec3 body = ctlCar->pos();
    // The direction is flattened, so the distance along the ground stays 0.5 on a slope, and the
    // height is the car's own.
    return body + 0.5f * engine::Normalized(engine::WithY(ctlCar->bodyBounds->tail() - body, 0));
}

std::optional<Quat> PetControl::Settle(Vec3 from, Vec3& nextPos) const {
    // The ray starts 1 above the pet and is 1.1 long, so it finds a floor up to 1 higher or 0.1
    // lower. Beyond that the pet just follows the car's height.
    const auto floor = engine::Physics::Raycast({from + engine::Up, -engine::Up}, 1.1f, floorLayers);
    if (!floor) return std::nullopt;
    if (nextPos.y < floor->point.y) {
        nextPos.y = floor->point.y;
        return Quat(engine::Up, floor->normal);
    }
    const ParamControl& param = *ctlCar->ctlParam;
    // Sinks by 8% of the gap a frame, from 0.1 to 0.092 for example. In a jump or a teleport the
    // pet follows the car's height instead of being pulled down.
    if (!param.jump->active() && !param.teleport->active) nextPos.y = engine::Lerp(nextPos.y, floor->point.y, 0.08f);
    return std::nullopt;
}

void PetControl::TurnTowardsCar(Vec3 from, std::optional<Quat> groundRotation) {
    Quat look = engine::LookRotation(ctlCar->pos() - from);
    // The tilt of the ground replaces the pitch of the look, or a car higher up would tip the pet
    // as well.
    if (groundRotation) look = *groundRotation * engine::FromEuler(engine::WithX(engine::ToEuler(look), 0));
    look = QuaternionExtensions::ToQuaternion(look, COORDINATE_SYSTEM::toZelkin);
    object().SetRotation(engine::Slerp(object().rotation(), look, rotateSpeed));
}

void PetControl::SetVisible(bool isSeen) {
    visible = isSeen;
    shadowRotationFix->SetEnabled(isSeen);
}

void PetControl::OnChangeGameQuality(const EUIEvent& event) {
    SetShadowActive(event.quality);
}
