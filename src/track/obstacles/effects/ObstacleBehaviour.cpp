/*
 * Turns an obstacle's record into the effect it asks for, and gives effects a shared timer.
 * GetImpl looks the type up in a fixed table of makers, each of which constructs one effect class
 * from the record.
 */
#include "track/obstacles/effects/ObstacleBehaviour.h"

#include "play/Game.h"
#include "track/obstacles/effects/ObstacleEffects.h"

namespace {

template <class Effect>
std::unique_ptr<ObstacleBehaviour> MakeEffect(const ObstacleBehaviourParams& record) {
    return std::make_unique<Effect>(record);
}

}  // namespace

std::unique_ptr<ObstacleBehaviour> ObstacleBehaviourParams::GetImpl() const {
    using namespace ObstacleEffects;
    using enum ObstacleBehaviourType;
    // ObStun only serves to name the pointer type, which is the same for every maker. A new effect
    // type needs a row here, or GetImpl returns null for it.
    static constexpr std::pair<ObstacleBehaviourType, decltype(&MakeEffect<ObStun>)> Makers[] = {
        {animationOnce, MakeEffect<ObAnimationOnce>},
        {animationStay, MakeEffect<ObAnimationStay>},
        {coinOnce, MakeEffect<ObCoinOnce>},
        {coinStay, MakeEffect<ObCoinStay>},
        {damageValueOnce, MakeEffect<ObDamageValueOnce>},
        {damageValueStay, MakeEffect<ObDamageValueStay>},
        {death, MakeEffect<ObDeath>},
        {momentaryShield, MakeEffect<ObMomentaryShield>},
        {particleOnce, MakeEffect<ObParticleOnce>},
        {particleStay, MakeEffect<ObParticleStay>},
        {push, MakeEffect<ObPush>},
        {reverse, MakeEffect<ObReverse>},
        {scoreOnce, MakeEffect<ObScoreOnce>},
        {scoreStay, MakeEffect<ObScoreStay>},
        {speedPercentOnce, MakeEffect<ObSpeedPercentOnce>},
        {speedPercentStay, MakeEffect<ObSpeedPercentStay>},
        {speedValueOnce, MakeEffect<ObSpeedValueOnce>},
        {speedValueStay, MakeEffect<ObSpeedValueStay>},
        {stun, MakeEffect<ObStun>},
        {tweenJump, MakeEffect<ObTweenJump>},
        {tweenSpin, MakeEffect<ObTweenSpin>},
        {tweenThrow, MakeEffect<ObTweenThrow>},
    };
    for (const auto& [made, make] : Makers) {
        if (made == type) return make(*this);
    }
    return nullptr;
}

bool ObstacleBehaviour::CheckElapsed(float duration) {
    elapsed += Game.deltaTime();
    if (elapsed < duration) return false;
    // The surplus is carried over to keep the rhythm: at a duration of 0.5, reaching 0.52 leaves
    // 0.02 for the next round. A long frame still gives one true, and the rest follows on later
    // frames.
    elapsed -= duration;
    return true;
}
