// How a beaten obstacle leaves the track: by a clip, blinking, flying away or squashed flat. Its settings are the
// obstacle's.
#pragma once

#include "Common.h"

#include <optional>

class CarActor;
class Obstacle;

NAMED_ENUM(TYPE_OBSTACLE_CRASH, none, flyAway, blink, animation);

class ObstacleCrash {
public:
    explicit ObstacleCrash(Obstacle& owner) : owner_(owner) {}

    /// The style of the obstacle's `crashType`.
    void RegistCrashMethods();
    /// Squashed instead, whatever its type.
    void UsePress();

    void PrepareCrash(CarActor& car);
    /// Once a frame. It may come without `PrepareCrash`: what moves counts as crashed from a hit that it survives.
    void ProcCrash();
    /// For a pooled obstacle's next life.
    void RestoreCrash();
    void RevertMaterial();
    /// From `PrepareCrash` until the obstacle is itself again.
    bool hasBegun() const { return hasBegun_; }

private:
    struct Style {
        void (ObstacleCrash::*prepare)(CarActor&);
        void (ObstacleCrash::*proc)();
        void (ObstacleCrash::*restore)();
    };

    void PrepareCrash_Animation(CarActor&);
    void ProcCrash_Animation();
    void RestoreCrash_Animation();

    void PrepareCrash_Blink(CarActor&);
    void ProcCrash_Blink();

    void PrepareCrash_FlyAway(CarActor& car);
    void ProcCrash_FlyAway();
    void RestoreCrash_FlyAway();
    bool HasLanded() const;

    void PrepareCrash_Press(CarActor&);
    void ProcCrash_Press();
    void RestoreCrash_Press();

    Obstacle& owner_;
    std::optional<Style> style_;
    bool hasBegun_ = false;

    Ref<Object> model_;
    int blinksLeft_ = 0;
    float blinkTime_ = 0;
    bool blinkOut_ = true;

    float flyAwayDeadPos_ = 0, flyAwayForwardSpeed_ = 0, flyAwayDownSpeed_ = 0;  // the last is positive upwards
    Vec3 flyAwayDirection_{0}, flyAwayRotation_{0};

    float pressTime_ = 0;
    Vec3 pressScale_{0}, scaleBeforePress_{1};
};
