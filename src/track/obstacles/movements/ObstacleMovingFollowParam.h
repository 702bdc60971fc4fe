// The chaser: it notes where the player's car has been and runs from note to note, stands while it is at the car, and
// has the moods of the `ObstacleMovingFollow` beside it.
#pragma once

#include "track/obstacles/movements/ObstacleMovement.h"

#include <optional>
#include <vector>

class ObstacleMovingFollow;
struct EActionEvent;
struct EGameEvent;
struct EHitObstacleEvent;

class ObstacleMovingFollowParam : public ObstacleMovement {
public:
    enum class FollowState { follow, attack, wait };

    explicit ObstacleMovingFollowParam(Obstacle& obstacle);

    void OnHitActor() override;

    FollowState state = FollowState::follow;
    bool isBerserk = false, isLazy = false;

private:
    struct Pose {
        Vec3 position{0};
        float yaw = 0;
    };
    struct Segment {
        Pose from, to;
    };
    using Trail = std::vector<Pose>;  // oldest first

    void Start() override;
    void Step(float seconds) override;
    void ChangeFollowState(FollowState next, float duration);
    void Record(float seconds);
    void Follow(float seconds);
    void CalcFollowParams();

    bool CanLazy(float dist, float seconds);
    bool CanBerserk();
    void SetMood(bool berserk, bool lazy);

    void OnEvent_ActionTurn(const EActionEvent& event);
    void OnEvent_ActionCheckPoint(const EActionEvent&);
    void OnEvent_Revive(const EGameEvent&);
    void OnEvent_HitObstacle(const EHitObstacleEvent& event);

    Ref<ObstacleMovingFollow> omt_;
    Ref<Object> followTransform_;
    float speed_ = 0;

    // After a revive these two are one, until the next flag.
    std::shared_ptr<Trail> trail_ = std::make_shared<Trail>(), trailAtFlag_ = std::make_shared<Trail>();
    Vec3 lastMovingPos_;  // at that flag
    Quat lastMovingRot_;
    float followRecordTimeElapsed_ = 0;

    std::optional<Segment> segment_;
    float followTimeElapsed_ = 0, followTimeDuration_ = 0;  // of the segment, or of standing

    float omtTimeScale_ = 1;
    float omtDuration_ = 0;    // seconds left of a mood
    float omtCheckDelay_ = 0;  // and until it may turn lazy
    int actionFailCount_ = 0;
};
