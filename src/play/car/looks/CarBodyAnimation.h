// Chooses the clip of a car's "body": a base clip that goes on, at most one extra in its place until that ends, and
// the skill clip in place of both during a fever. The clips run as fast as the car.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

namespace engine {
class ClipPlayer;
}

// The members' names are those of the clips.
NAMED_ENUM(TYPE_CAR_BODY_BASE_ANIM, Pause = 1, Run, Skill);
NAMED_ENUM(TYPE_CAR_BODY_EXTRA_ANIM, None, Jump, Jump2, Fly, Crash, Clear, Cry, Count);

class CarBodyAnimation : public Component {
public:
    void Init(Object& body);
    /// The car's; at 0 or below the last one stays.
    void SetSpeed(float speed);

    // Refused while `locked`.
    void Play(TYPE_CAR_BODY_BASE_ANIM type);
    void Play(TYPE_CAR_BODY_EXTRA_ANIM type);
    void PlayBaseAnim() { Play(baseAnimType); }
    void PlaySkill();
    void StopSkill();

    /// Until the next `Play`.
    void Stop();
    void Unlock() { locked = false; }
    // From the start, out of skill mode, and locked afterwards unless `unlock`. No lock refuses these.
    void ForcePlay(TYPE_CAR_BODY_BASE_ANIM type, bool unlock);
    void ForcePlay(TYPE_CAR_BODY_EXTRA_ANIM type, bool unlock);
    /// Plays the extra again, locked.
    void ForceLoop();

    bool IsPlaying(TYPE_CAR_BODY_BASE_ANIM type) const;
    bool IsPlaying(TYPE_CAR_BODY_EXTRA_ANIM type) const;
    bool paused() const { return paused_; }
    std::string ToString() const;

    void OnFrame() override;

    bool isSkill = false;
    bool locked = false;  // a locked extra repeats
    TYPE_CAR_BODY_BASE_ANIM baseAnimType = TYPE_CAR_BODY_BASE_ANIM::Pause;
    TYPE_CAR_BODY_EXTRA_ANIM extraAnimType = TYPE_CAR_BODY_EXTRA_ANIM::None;

private:
    void Restart(auto type, bool lock);
    void CrossFade(std::string_view clip);
    void SetPlaybackSpeed(float speed);

    Ref<engine::ClipPlayer> anim;
    bool paused_ = false;
    // In hundredths, so that the clips are only touched when it shows.
    int speedN = 100;
    float speedF = 1;
    int ctsSpeedN = 100;
};
