// The kinds of `ObstacleBehaviour`. Most are a deed, done once on entry or again and again while the car stays.
// Here are Once, Stay, WithParticle, ObAnimationStay and ObPush.
#pragma once

#include "engine/object/Object.h"
#include "track/obstacles/effects/ObstacleBehaviour.h"

namespace ObstacleEffects {

using Deed = void(const ObstacleBehaviourParams&, const ObstacleContact&);

Deed PlayClip, GiveCoin, Damage, Kill, Protect, ShowParticle, Reverse, GiveScore, ChangeSpeedByShare,
    ChangeSpeedByAmount, Stun, Jump, Spin, Throw;

template <Deed deed, TYPE_OBSTACLE_EFFECT effect = TYPE_OBSTACLE_EFFECT::none>
class Once : public ObstacleBehaviour {
public:
    explicit Once(const ObstacleBehaviourParams& record) : ObstacleBehaviour(record, TYPE_TRIGGER::once, effect) {}

    void DoEnter(const ObstacleContact& contact) override { deed(params, contact); }
};

/// In the first frame inside, and after every `duration`.
template <Deed deed, TYPE_OBSTACLE_EFFECT effect = TYPE_OBSTACLE_EFFECT::none>
class Stay : public ObstacleBehaviour {
public:
    explicit Stay(const ObstacleBehaviourParams& record) : ObstacleBehaviour(record, TYPE_TRIGGER::stay, effect) {}

    void DoEnter(const ObstacleContact&) override { elapsed = params.duration; }
    void DoStay(const ObstacleContact& contact) override {
        if (CheckElapsed(params.duration)) deed(params, contact);
    }
    void DoExit(const ObstacleContact&) override { elapsed = 0; }
};

/// Its sounds were loaded with its template, so it has nothing to prepare.
template <class Timing>
class WithParticle : public Timing {
public:
    using Timing::Timing;

    void Reset() override { this->params.particle->SetActive(false); }
};

using ObAnimationOnce = Once<PlayClip>;
using ObCoinOnce = Once<GiveCoin>;
using ObCoinStay = Stay<GiveCoin>;
using ObDamageValueOnce = Once<Damage, TYPE_OBSTACLE_EFFECT::damage>;
using ObDamageValueStay = Stay<Damage, TYPE_OBSTACLE_EFFECT::damage>;
using ObDeath = Once<Kill, TYPE_OBSTACLE_EFFECT::death>;
using ObMomentaryShield = Once<Protect>;
using ObParticleOnce = WithParticle<Once<ShowParticle>>;
using ObParticleStay = WithParticle<Stay<ShowParticle>>;
using ObReverse = Once<Reverse>;
using ObScoreOnce = Once<GiveScore>;
using ObScoreStay = Stay<GiveScore>;
using ObSpeedPercentOnce = Once<ChangeSpeedByShare, TYPE_OBSTACLE_EFFECT::speed>;
using ObSpeedPercentStay = Stay<ChangeSpeedByShare, TYPE_OBSTACLE_EFFECT::speed>;
using ObSpeedValueOnce = Once<ChangeSpeedByAmount, TYPE_OBSTACLE_EFFECT::speed>;
using ObSpeedValueStay = Stay<ChangeSpeedByAmount, TYPE_OBSTACLE_EFFECT::speed>;
using ObStun = Once<Stun>;
using ObTweenJump = Once<Jump>;
using ObTweenSpin = Once<Spin>;
using ObTweenThrow = Once<Throw, TYPE_OBSTACLE_EFFECT::death>;

/// Plays a clip of the car's model, and leaves the player in control.
class ObAnimationStay : public ObstacleBehaviour {
public:
    explicit ObAnimationStay(const ObstacleBehaviourParams& record)
        : ObstacleBehaviour(record, TYPE_TRIGGER::stay, TYPE_OBSTACLE_EFFECT::none) {}

    void DoEnter(const ObstacleContact& contact) override;
    void DoExit(const ObstacleContact& contact) override;
};

/// Pushes the car the way that the obstacle faces, for as long as it is inside.
class ObPush : public ObstacleBehaviour {
public:
    explicit ObPush(const ObstacleBehaviourParams& record)
        : ObstacleBehaviour(record, TYPE_TRIGGER::stay, TYPE_OBSTACLE_EFFECT::none) {}

    /// Zero unless the two directions stand to each other as `facing` asks.
    Vec3 CalcOffset(int carDirIdx, int obsDirIdx) const;

    void DoEnter(const ObstacleContact& contact) override;
    void DoExit(const ObstacleContact& contact) override;
};

}  // namespace ObstacleEffects
