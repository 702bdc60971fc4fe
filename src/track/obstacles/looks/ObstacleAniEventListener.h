// Turns the events of an obstacle's or a boss's clips into sounds. It stands beside their player.
#pragma once

#include "model/enums/Sounds.h"
#include "scenes/animation/AniEventListenerBase.h"

#include <map>

// Each is the `SoundType` of the same name and number.
NAMED_ENUM(BossSoundType, BossIdle = 1000, BossAttackReady, BossAttack, BossCrash, BossDead);
// The numbers run on from 2000, so `ObstacleCannon` is 2001 and `ObstacleLighting` 2012. A name
// put in the middle shifts all that follow it and breaks their match with `SoundType`.
NAMED_ENUM(ObstacleSoundType, ObstacleSpikePoleMoving = 2000, ObstacleCannon, ObstaclePressS, ObstaclePressL,
           ObstacleSpikePollRoll, ObstacleSnowBroken, ObstacleGearOpen, ObstacleFireBall, ObstacleSwingS,
           ObstacleSwingL, ObstacleCubeMove, ObstacleWaterUp, ObstacleLighting);

// Both lists are read once, in `OnCreated`, so they must be filled before it; what is added later
// is neither loaded nor found by name.
class ObstacleAniEventListener : public AniEventListenerBase {
public:
    // A bare cast by number: nothing checks that `SoundType` has such a value.
    static SoundType ConvertToSoundType(BossSoundType type) { return static_cast<SoundType>(type); }
    static SoundType ConvertToSoundType(ObstacleSoundType type) { return static_cast<SoundType>(type); }

    void TurnOn() { turnOn = true; }
    void TurnOff() { turnOn = false; }

    // Silent unless `soundTypeList` has the type.
    void PlayBossSound(BossSoundType type) { Play(ConvertToSoundType(type)); }
    void PlayObstacleSound(ObstacleSoundType type) { Play(ConvertToSoundType(type)); }
    /// One of `eventSoundList`.
    void PlaySoundByName(const std::string& name);

    void OnCreated() override;

    static void Describe(auto& d) {
        AniEventListenerBase::Describe(d);
        d.Field("soundTypeList", &ObstacleAniEventListener::soundTypeList);
        d.Field("soundPivot", &ObstacleAniEventListener::soundPivot);
        d.Field("eventSoundList", &ObstacleAniEventListener::eventSoundList);
        d.Field("turnOn", &ObstacleAniEventListener::turnOn);
        d.Operation("PlayBossSound", &ObstacleAniEventListener::PlayBossSound);
        d.Operation("PlayObstacleSound", &ObstacleAniEventListener::PlayObstacleSound);
        d.Operation("PlaySoundByName", &ObstacleAniEventListener::PlaySoundByName);
    }

    std::vector<SoundType> soundTypeList;
    Ref<Object> soundPivot;
    std::vector<Ref<Object>> eventSoundList;  // templates
    // Checked at the start of each play, so turning it off does not cut a sound that is already
    // running. `ObstacleOptimization` writes it as the obstacle comes into view or leaves it.
    bool turnOn = true;

private:
    void Play(SoundType type);

    // Empty until `OnCreated` has run; before that every name counts as unknown.
    std::map<std::string, Ref<Object>> sounds_;
};
