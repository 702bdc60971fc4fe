// The moods of a chaser. It stands beside the `Obstacle`, from its template or from the map.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

class CTSAnimation;

class ObstacleMovingFollow : public Component {
public:
    static void Describe(auto& d) {
        d.Field("anim", &ObstacleMovingFollow::anim);
        d.Field("useBerserk", &ObstacleMovingFollow::useBerserk);
        d.Field("actionFailCount", &ObstacleMovingFollow::actionFailCount);
        d.Field("berserkProb", &ObstacleMovingFollow::berserkProb);
        d.Field("berserkTimeScale", &ObstacleMovingFollow::berserkTimeScale);
        d.Field("berserkDuration", &ObstacleMovingFollow::berserkDuration);
        d.Field("useLazy", &ObstacleMovingFollow::useLazy);
        d.Field("lazyDistance", &ObstacleMovingFollow::lazyDistance);
        d.Field("lazyProb", &ObstacleMovingFollow::lazyProb);
        d.Field("lazyTimeScale", &ObstacleMovingFollow::lazyTimeScale);
        d.Field("lazyDuration", &ObstacleMovingFollow::lazyDuration);
        d.Field("lazyDelay", &ObstacleMovingFollow::lazyDelay);
    }

    Ref<CTSAnimation> anim;  // with the clips "Action", "Berserk" and "Lazy"

    // Bad turns may make it hurry.
    bool useBerserk = true;
    int actionFailCount = 3;  // bad turns for each draw
    float berserkProb = 0.65f;
    float berserkTimeScale = 2;
    float berserkDuration = 1;  // seconds

    // Close behind the car it may dawdle.
    bool useLazy = true;
    float lazyDistance = 1.4f;
    float lazyProb = 0.65f;
    float lazyTimeScale = 0.5f;
    float lazyDuration = 1;  // seconds
    float lazyDelay = 3;     // seconds from a lost draw to the next
};
