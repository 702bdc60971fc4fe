// Drives an obstacle along the road like a small car, by the NPC signs that it meets. It meets a sign at the edge of
// its zone, so it first runs on for as long as the way to the right spot takes at its present speed, and then acts.
#pragma once

#include "track/obstacles/movements/ObstacleMovement.h"

#include <optional>

class NpcSignPause;
class NpcSignTurnCross;

class ObstacleMovingSignParam : public ObstacleMovement {
public:
    explicit ObstacleMovingSignParam(Obstacle& obstacle);

    void OnSignTriggerEnter(TYPE_OBSTACLE_SIGN signType, NpcSignBase& sign) override;
    void OnHit() override { pace.speed = 0; }
    void OnPressed() override { pace.speed = 0; }

    ObstacleSpeed pace{owner};
    int currDirIdx = 0;  // already the new one on the way to a turn

private:
    /// A run-up, then a deed.
    struct Manoeuvre {
        enum class Phase { none, runUp, deed };

        void Begin(float runUpSeconds, float deedSeconds) { *this = {Phase::runUp, runUpSeconds, deedSeconds, 0}; }
        /// True in the frame in which it ends.
        bool Advance(float seconds);

        Phase phase = Phase::none;
        float delayDuration = 0, duration = 0;
        float elapsedTime = 0;  // of the phase
    };
    using Phase = Manoeuvre::Phase;

    void Start() override;
    void Step(float seconds) override;
    void Fly();
    void Land();
    /// Gives the way that the obstacle moves in this frame.
    Vec3 Turn(float seconds);

    /// In quarter turns to the right: −1, 1 or 2.
    void ProcSignMoving_Turn(Vec3 sign, int turn);
    void ProcSignMoving_TurnCross(const NpcSignTurnCross& sign);
    void ProcSignMoving_JumpDist(const Object& sign, int blocks);
    void ProcSignMoving_JumpTo(const Object& sign, Ref<Component> landing);
    void ProcSignMoving_Jump(Vec3 sign, Vec3 position, Quat rotation);
    void ProcSignMoving_Pause(const NpcSignPause& sign);

    /// Endless for an obstacle that stands.
    float SecondsTo(Vec3 point) const;
    // Indices into a vector.
    int sideAxis() const { return currDirIdx % 2 == 0 ? 0 : 2; }
    int wayAxis() const { return 2 - sideAxis(); }

    Manoeuvre pause_, turn_, jump_;

    Quat turnRotFrom_, turnRotTo_;
    std::optional<Vec3> turnPosTo_;  // none for a U-turn
    Vec3 turnDirOld_{0};

    Quat jumpRotFrom_, jumpRotTo_;
    Vec3 jumpPosFrom_{0}, jumpPosTo_{0};
};
