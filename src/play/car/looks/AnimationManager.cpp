/*
 * Keeps the running motions in one map by kind and ties each to the car's state. A start goes
 * through `Begin`, which throws out the kind's old entry, writes the ghost's enter record and
 * raises `hasTween`. The end of the time or of the sequence comes back through `OnEndTween` to
 * `ClearTween`, which writes the exit record and, once the map is empty, lowers `hasTween` and
 * straightens the model.
 */
#include "play/car/looks/AnimationManager.h"

#include "core/text/Format.h"
#include "engine/animation/Tweens.h"
#include "engine/physics/CharacterController.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "play/car/CarControl.h"
#include "play/car/params/ParamControl.h"
#include "play/ghosts/GhostRecorder.h"
#include "play/stage/EffectEnvironment.h"
#include "scenes/animation/CTSAnimation.h"
#include "scenes/animation/CTSTween.h"

using engine::Ease;
using engine::Tween;
namespace Tweens = engine::Tweens;

void AnimationManager::PlayAnimation(int /*obsUid*/, float duration, const std::string& animName,
                                     engine::Wrap wrapMode) {
    // The state comes first, since the end of the one that it replaces stops the model's clip.
    if (duration > 0) CreateTween_Fake(duration, TYPE_CAR_TWEEN::animation);
    ctlCar.modelAnim->Play(animName, wrapMode);
}

void AnimationManager::CreateTween_Fake(float duration, TYPE_CAR_TWEEN type) {
    // The entry is an empty sequence that only marks the kind as running; the car's timer below
    // ends it. `ClearTween` doesn't stop that timer: started for 2 s and again after 1.5 s, the
    // motion ends at 2 s.
    Begin(type, duration);
    ctlCar.After(CTSWaitForSeconds(duration), {this, [this, type] { OnEndTween(type); }});
}

void AnimationManager::CreateTween_Slip(float duration, float xz) {
    const int axis = ctlCar.ctlParam->move->sideAxis();
    const auto slide = [this, axis](float coordinate) {
        Vec3 step(0);
        // The tween gives a coordinate and the controller wants a step, so the step is measured
        // from where the car really is. What a wall held back is tried again in the next one.
        step[axis] = coordinate - ctlCar.pos()[axis];
        ctlCar.ctlCharacter->Move(step);
    };
    const Tween sequence = Begin(TYPE_CAR_TWEEN::spin, duration, xz);
    sequence.Append(Tweens::FromTo(this, ctlCar.pos()[axis], xz, duration, slide).SetEase(Ease::outSine));
    CTSTween::Add(sequence, {this, [this](Tween) { OnEndTween(TYPE_CAR_TWEEN::spin); }});
}

void AnimationManager::CreateTween_Outside(float duration, Vec3 toPos) {
    const Tween sequence = Begin(TYPE_CAR_TWEEN::outside, duration);
    if (ctlCar.isActor) G.DispatchEvent(EventCreator::StartFlyingByObstacle());
    ctlCar.ctlParam->move->active = false;

    for (int axis = 0; axis < 3; ++axis) {
        // Height runs ahead of the ground way, which bends the path: at half the time the car is
        // halfway along but has about 0.71 of its height change.
        const Ease ease = axis == 1 ? Ease::outSine : Ease::linear;
        sequence.Insert(0, Tweens::MoveAxis(ctlCar.object(), axis, toPos[axis], duration).SetEase(ease));
    }
    const auto land = [this](Tween) {
        ctlCar.ctlParam->move->active = true;
        OnEndTween(TYPE_CAR_TWEEN::outside);
    };
    CTSTween::Add(sequence, {this, land});
}

void AnimationManager::ClearTween(TYPE_CAR_TWEEN type, bool checkEmpty) {
    const auto entry = tweens.extract(type);
    // A kind that isn't running leaves no exit record and doesn't touch the model's pose.
    if (!entry) return;
    entry.mapped().Kill();
    if (type == TYPE_CAR_TWEEN::animation) ctlCar.modelAnim->Stop(false);

    // `Begin` passes false because a new motion follows at once. Otherwise the reset waits for the
    // last kind: when a spin ends during a fake, the fake still holds the car.
    if (checkEmpty && tweens.empty()) {
        ctlCar.ctlParam->effect->hasTween = false;
        ctlCar.modelTransform->SetLocalRotation(Quat());
        ctlCar.modelTransform->SetLocalPosition(Vec3(0));
    }
    if (!ctlCar.canRecordGhost()) return;
    constexpr auto Exit = TYPE_GHOST_ACTION::hitObsEnvOnceExit;
    ctlCar.RecordGhost(Exit, ToText(ctlCar.ghostRec->GetElapsedTime(Exit)));
}

void AnimationManager::ClearTweens() {
    while (!tweens.empty()) ClearTween(tweens.begin()->first, true);
}

void AnimationManager::AddGhostLog(TYPE_CAR_TWEEN type, float duration, float amount, float xz) {
    if (!ctlCar.canRecordGhost()) return;
    const float speed = ctlCar.ctlParam->move->speed;
    ctlCar.RecordGhost(TYPE_GHOST_ACTION::hitObsEnvOnceEnter,
                       Format("{0}|{1}|{2}|{3}|{4}", speed, static_cast<int>(type), duration, amount, xz));
}

Tween AnimationManager::Begin(TYPE_CAR_TWEEN type, float duration, float xz) {
    ClearTween(type, false);
    AddGhostLog(type, duration, 0, xz);
    ctlCar.ctlParam->effect->hasTween = true;
    return tweens[type] = Tweens::Sequence(this);
}
