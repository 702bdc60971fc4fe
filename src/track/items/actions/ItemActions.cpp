/*
 * Switches three item effects on, and off again in `Rollback`. Score and magnet set a value on the
 * game's managers; the giant changes the car's parameters and its size, through two tweens that
 * are built once and used again. Each end is announced with an event, also when `Reset` ends an
 * effect just to start it afresh.
 */
#include "track/items/actions/ItemActions.h"

#include "engine/animation/Tweens.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "play/car/CarControl.h"
#include "play/car/params/ParamControl.h"
#include "play/modes/GameModeBase.h"
#include "play/score/ScoreManager.h"
#include "scenes/animation/CTSTween.h"
#include "track/build/TrackManager.h"
#include "track/items/ItemActionManager.h"

namespace {

constexpr float MagnetReach = 5;  // times an item's own
constexpr float Giant = 1.5f;
constexpr float SafeSecondsAfterGiant = 1;

// A little too far, and back.
engine::Tween Overshoot(Object& car, float farthest, float size) {
    using namespace engine;
    // Growing, the car goes to 1.6 in 0.4 seconds and settles at 1.5 in another 0.1; shrinking, it
    // dips to 0.85 and comes back to 1.
    return Tweens::Sequence(&car)
        .Append(Tweens::Scale(car, Vec3(farthest), 0.4f).SetEase(Ease::outSine))
        .Append(Tweens::Scale(car, Vec3(size), 0.1f).SetEase(Ease::inSine));
}

}  // namespace

GiantSize::GiantSize(Object& car)
    : car_(car), seqGiant(Overshoot(car, 1.6f, Giant)), seqRollback(Overshoot(car, 0.85f, 1)) {}

void GiantSize::Grow() {
    Resize(1);
    CTSTween::Add(seqGiant);
}

void GiantSize::Shrink(bool immediately) {
    // The shrinking tween starts from the full size of 1.5; without the show the car is put
    // straight to 1.
    Resize(immediately ? 1 : Giant);
    if (!immediately) CTSTween::Add(seqRollback);
}

void GiantSize::Resize(float size) {
    // Both must stand still first, or one still running would write its own scale over this one.
    seqGiant.Pause();
    seqRollback.Pause();
    car_.SetLocalScale(Vec3(size));
}

void IAScore2X::Execute() {
    owner.ctlGame.mgrScore->doubleScore = true;
}

void IAScore2X::Rollback(bool) {
    owner.ctlGame.mgrScore->doubleScore = false;
    G.DispatchEvent(EventCreator::EndScore2x());
}

void IAMagnet::Execute() {
    owner.ctlGame.mgrTrack->SetItemColliderScale(MagnetReach);
}

void IAMagnet::Rollback(bool) {
    // Goes back to the scale in the car's settings, which need not be 1.
    owner.ctlGame.mgrTrack->SetItemColliderScale(owner.ctlCar.ctlParam->setting->colliderScale());
    G.DispatchEvent(EventCreator::EndMagnet());
}

IAGiant::IAGiant(ItemActionManager& owner) : ItemActionBase(owner, TYPE_ITEM::giant), size_(owner.ctlCar.object()) {}

void IAGiant::Execute() {
    owner.ctlCar.ctlParam->isGiantMode = true;
    size_.Grow();
    G.DispatchEvent(EventCreator::CarParamChangeEvent("giant", true));
}

void IAGiant::Rollback(bool immediately) {
    ParamControl& param = *owner.ctlCar.ctlParam;
    param.isGiantMode = false;
    size_.Shrink(immediately);
    G.DispatchEvent(EventCreator::CarParamChangeEvent("giant", false));
    G.DispatchEvent(EventCreator::EndGiant());
    // The shield outlasts the shrinking, which takes half a second.
    param.status->SetMomentaryShield(SafeSecondsAfterGiant);
}
