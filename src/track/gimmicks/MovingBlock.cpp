/*
 * Drives an object along its route with one clock, `elapsed`. Each frame adds its time; OnFrame
 * waits out the delay, interpolates between the two ends that BeginStep has fixed, and on arrival
 * lets NextStep choose the index and direction and call BeginStep again. Every change of position
 * goes through MoveTo, which passes the same shift on to the cars on the platform.
 */
#include "track/gimmicks/MovingBlock.h"

#include "play/Game.h"
#include "play/car/CarControl.h"
#include "play/car/params/ParamControl.h"
#include "play/modes/GameModeBase.h"

namespace {

// A step that leads nowhere is only its delay.
float TravelTime(const MovingBlockParam& step) {
    return step.pos == Vec3(0) ? 0 : std::max(step.duration, 0.f);
}

float WaitTime(const MovingBlockParam& step) {
    return std::max(step.delay, 0.f);
}

}  // namespace

void MovingBlock::LazyStart() {
    if (started || routes.empty()) return;
    started = true;
    elapsed = 0;
    BeginStep();
}

void MovingBlock::StartMoving_Stop() {
    started = inversed = false;
    routeIdx = 0;
}

void MovingBlock::SetPlatformTarget(Object& target, bool add) {
    const Ref<CarControl> car = target.Get<CarControl>();
    // One entry for each car: a car listed twice would be carried twice as far.
    if (!add) {
        std::erase(platformTargets, car);
    } else if (std::ranges::count(platformTargets, car) == 0) {
        platformTargets.push_back(car);
    }
}

void MovingBlock::OnFrame() {
    if (!started || IsHeld()) return;
    elapsed += Game.deltaTime();

    // Steps that take no time follow one another at once, but only for one pass a frame.
    for (size_t taken = 0; started && taken < routes.size(); ++taken) {
        const float wait = WaitTime(routes[routeIdx]), travel = TravelTime(routes[routeIdx]);
        if (elapsed < wait) return;
        // Travel is above 0 here, since at 0 the two bounds are equal and the check above has
        // already returned.
        if (elapsed < wait + travel) return MoveTo(engine::Lerp(fromPos, toPos, (elapsed - wait) / travel));
        MoveTo(toPos);
        elapsed -= wait + travel;
        NextStep();
    }
    elapsed = std::min(elapsed, Game.deltaTime());
}

bool MovingBlock::IsHeld() const {
    return Game.isPaused() || !ctlGame || !ctlGame->ready() || !ctlGame->isActorReady() || ctlGame->isActorDead();
}

void MovingBlock::BeginStep() {
    const MovingBlockParam& step = routes[routeIdx];
    fromPos = object().position();
    toPos = inversed ? fromPos - step.pos : fromPos + step.pos;
    // What the last step overshot counts towards this one, but a move is never skipped whole.
    if (const float travel = TravelTime(step); travel > 0) {
        // With a delay of 1, a travel of 0.5 and a frame of 0.1, elapsed starts at 1.4 at the
        // most, so the last 0.1 seconds of the move are left for the next frame.
        elapsed = std::min(elapsed, WaitTime(step) + std::max(travel - Game.deltaTime(), 0.f));
    }
}

void MovingBlock::NextStep() {
    const int last = static_cast<int>(routes.size()) - 1;
    // Three steps loop as 0, 1, 2, 1, 2; with yoyoInverse they run 0, 1, 2, 2, 1, 0. A single step
    // without yoyoInverse stops, as there is no index 1 to loop to.
    if (routeIdx != (inversed ? 0 : last)) {
        routeIdx += inversed ? -1 : 1;
    } else if (yoyoInverse && !inversed) {
        inversed = true;
    } else if (playOnce || (!yoyoInverse && last == 0)) {
        return StartMoving_Stop();
    } else {
        inversed = false;
        routeIdx = yoyoInverse ? 0 : 1;
    }
    BeginStep();
}

void MovingBlock::MoveTo(Vec3 position) {
    const Vec3 delta = position - object().position();
    object().SetPosition(position);
    if (!isPlatform) return;

    for (const Ref<CarControl>& car : platformTargets) {
        if (!car) continue;
        // A car that drives makes its own way along the road.
        const MoveParam& move = *car->ctlParam->move;
        // A shift of (1, 2, 3) becomes (1, 2, 0) with useX and (0, 2, 3) without it; the height is
        // kept either way.
        const Vec3 carried = !move.active ? delta : move.useX ? engine::WithZ(delta, 0) : engine::WithX(delta, 0);
        car->Carry(carried);
    }
}
