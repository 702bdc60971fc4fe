// The unseen holder of a ferry or a lift. It moves its children along a route of straight steps, and carries the cars
// that stand on them. Moves and waits alike stand still with the play, so ferries keep in step with one another.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"
#include "track/signs/TriggerTargets.h"
#include "track/text/MapObjects.h"

#include <vector>

class CarControl;
class GameModeBase;

class MovingBlock : public Component, public IStartTriggerTarget {
public:
    void Init(Ref<GameModeBase> gameMode) { ctlGame = gameMode; }
    /// Nothing while it is on its way, or without a route.
    void LazyStart();
    void OnSignTriggerStart() override { LazyStart(); }
    /// It stays where it is; the next start begins with the first step.
    void StartMoving_Stop();
    /// A car has come onto it, or has left.
    void SetPlatformTarget(Object& target, bool add);

    void OnFrame() override;

    bool autoStart = true;     // else a trigger sign starts it
    bool isPlatform = true;    // it carries cars
    bool yoyoInverse = false;  // goes back the way it came; else it loops from the second step on
    bool playOnce = false;
    std::vector<MovingBlockParam> routes;

    bool started = false;
    int routeIdx = 0;
    bool inversed = false;  // on the way back

private:
    bool IsHeld() const;
    void BeginStep();
    void NextStep();
    void MoveTo(Vec3 position);

    Ref<GameModeBase> ctlGame;
    std::vector<Ref<CarControl>> platformTargets;
    float elapsed = 0;  // seconds since the step began, its delay included
    Vec3 fromPos, toPos;
};
