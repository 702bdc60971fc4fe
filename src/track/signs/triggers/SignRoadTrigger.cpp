#include "track/signs/triggers/SignRoadTrigger.h"

#include "engine/animation/Tweens.h"
#include "scenes/animation/CTSTween.h"

void SignRoadTrigger::DoFall() {
    namespace Tweens = engine::Tweens;
    constexpr engine::Ease ease = engine::Ease::outSine;
    const engine::Tween fall = Tweens::Sequence(this);
    fall.Insert(delay, Tweens::MoveAxis(*road, 1, road->position().y - fallDist, duration).SetEase(ease));
    fall.Insert(delay, Tweens::Scale(*road, Vec3(1), duration).SetEase(ease));
    CTSTween::Add(fall, {this, &SignRoadTrigger::DoFall_End});
}

void SignRoadTrigger::OnCreated() {
    SignBase::OnCreated();
    useTriggerEnter = true;
}

bool SignRoadTrigger::IsCorrectDirection(int carDir) const {
    return direction == TYPE_CHECK_DIRECTION::axis ? IsOnAxis(carDir) : carDir == dirIdx;
}

void SignRoadTrigger::OnSignAction(CarActor&) {
    ++touchCount;
    if (++hitCount < hitCountMax) return;
    object().Get<engine::Collider>()->SetEnabled(false);
    DoFall();
}

void SignRoadTrigger::DoFall_End(engine::Tween sequence) {
    sequence.Kill();
    object().Destroy();
}
