/*
 * A sign call only plans here: it stores a target and begins one of three timers, `pause_`,
 * `turn_` or `jump_`, whose run-up lasts until the obstacle reaches the right spot. Step then
 * plays the timers frame by frame. A pause that has begun holds back everything else, a flight
 * holds back driving and turning, and otherwise the obstacle drives on along the way that Turn
 * gives. `currDirIdx` ties the parts together, since signs are checked against it and both axes
 * are derived from it.
 */
#include "track/obstacles/movements/ObstacleMovingSignParam.h"

#include "constants/Constants.h"
#include "core/numbers/EasingUtil.h"
#include "core/numbers/MathUtil.h"
#include "core/space/QuaternionExtensions.h"
#include "core/space/TransformExtensions.h"
#include "engine/math/Random.h"
#include "track/obstacles/npc/NpcSigns.h"

namespace {

/// Degrees by which a jumper's nose is raised after that share of its flight.
float JumpPitch(float share) {
    using namespace Zelkin::EasingUtil;
    // The three pieces meet at their ends: the angle climbs from 0 to 17 at share 0.3, falls to
    // −40 at 0.7 and is back at 0 at the end.
    if (share < 0.3f) return SineOut(share, 0, 17, 0.3f);
    if (share < 0.7f) return 17 - SineIn(share - 0.3f, 0, 57, 0.4f);
    return SineIn(share - 0.7f, 0, 40, 0.3f) - 40;
}

}  // namespace

bool ObstacleMovingSignParam::Manoeuvre::Advance(float seconds) {
    if (phase == Phase::none) return false;
    elapsedTime += seconds;
    if (phase == Phase::runUp && elapsedTime >= delayDuration) {
        // The time beyond the run-up counts for the deed: with a delay of 0.5 and 0.52 elapsed,
        // the deed starts at 0.02. A very short deed can even end in this same call.
        elapsedTime -= delayDuration;
        phase = Phase::deed;
    }
    if (phase != Phase::deed || elapsedTime < duration) return false;
    phase = Phase::none;
    return true;
}

ObstacleMovingSignParam::ObstacleMovingSignParam(Obstacle& obstacle)
    : ObstacleMovement(obstacle), currDirIdx(obstacle.dirIdx()) {}

void ObstacleMovingSignParam::Start() {
    currDirIdx = owner.dirIdx();
}

void ObstacleMovingSignParam::Step(float seconds) {
    pause_.Advance(seconds);
    // Returning here also stops the clocks of a turn or jump still in its run-up. The obstacle
    // stands still meanwhile, so their timing stays right.
    if (pause_.phase == Phase::deed) return;

    // Landing comes before driving, so in its last frame a jump already moves on from the landing
    // point with the new heading.
    if (jump_.Advance(seconds)) Land();
    if (jump_.phase == Phase::deed) return Fly();

    // The run-up of a turn was timed at the speed of that moment, so the pace gets no time to
    // change it until the turn is over.
    pace.CalcSpeed(turn_.phase == Phase::none ? seconds : 0);
    const Vec3 way = Turn(seconds);
    body.SetPosition(body.position() + way * pace.speed * seconds);
}

void ObstacleMovingSignParam::Fly() {
    using namespace Zelkin::EasingUtil;
    // It stays below 1, and a jump of zero duration never gets here, because Advance ends it at
    // once.
    const float share = jump_.elapsedTime / jump_.duration;
    const Vec3 angles = engine::ToEuler(engine::Slerp(jumpRotFrom_, jumpRotTo_, glm::smoothstep(0.f, 1.f, share)));
    body.SetEuler(engine::WithX(angles, JumpPitch(share)));

    // The curve gets only half way up to this control point, so the peak is 0.55 above the middle,
    // not 1.1. The eased share starts at 0.15, which puts the first frame about 4.5% along the
    // curve.
    const Vec3 top = (jumpPosFrom_ + jumpPosTo_) / 2.f + engine::Up * 1.1f;
    body.SetPosition(Bezier2(jumpPosFrom_, jumpPosTo_, top, QuadInOut(0.15f + 0.85f * share, 0, 1, 1)));
}

// Flying stops short of share 1, so the end is set exactly here. Pitch goes to 0, and the heading
// comes from the landing rotation, which may differ from the one before the jump.
void ObstacleMovingSignParam::Land() {
    body.SetPosition(jumpPosTo_);
    body.SetEuler({0, engine::ToEuler(jumpRotTo_).y, body.euler().z});
    currDirIdx = QuaternionExtensions::ToDirIndex(jumpRotTo_);
}

Vec3 ObstacleMovingSignParam::Turn(float seconds) {
    const bool wasRunningUp = turn_.phase == Phase::runUp;
    if (turn_.Advance(seconds)) TransformExtensions::SetRotationY(body, engine::ToEuler(turnRotTo_).y);
    // `currDirIdx` is already the new heading during the run-up, so the old way has to come from
    // `turnDirOld_`.
    if (turn_.phase == Phase::runUp) return turnDirOld_;

    // This runs once, in the frame that ends the run-up. The new way's axis lay across the old
    // one, so the obstacle is put back on its old lane line; what it overshot along the old way
    // stays until the next turn.
    if (wasRunningUp && turnPosTo_) {
        Vec3 position = body.position();
        position[wayAxis()] = (*turnPosTo_)[wayAxis()];
        body.SetPosition(position);
    }
    if (turn_.phase == Phase::deed) {
        body.SetRotation(
            engine::Slerp(turnRotFrom_, turnRotTo_, glm::smoothstep(0.f, turn_.duration, turn_.elapsedTime)));
    }
    return Constants::DIRECTIONS[currDirIdx];
}

void ObstacleMovingSignParam::OnSignTriggerEnter(TYPE_OBSTACLE_SIGN signType, NpcSignBase& sign) {
    using enum TYPE_OBSTACLE_SIGN;
    const Object& place = sign.object();
    const int signDirIdx = QuaternionExtensions::ToDirIndex(place.rotation());
    // A sign for traffic from another side fails this test: an obstacle with heading 1 obeys a
    // left turn only if the sign faces 0.
    auto facesAfter = [&](int turn) { return Zelkin::MathUtil::AddDirectionIndex(currDirIdx, turn) == signDirIdx; };

    switch (signType) {
        case turnLeft:
        case turnRight:
        case turnBack:
            if (int turn = signType == turnLeft ? -1 : signType == turnRight ? 1 : 2; facesAfter(turn)) {
                ProcSignMoving_Turn(place.position(), turn);
            }
            break;
        case turnCross: ProcSignMoving_TurnCross(dynamic_cast<NpcSignTurnCross&>(sign)); break;
        case jump1:
        case jump2:
        case jump3:
            // The subtraction needs the three jump codes to be consecutive, so that `jump2` gives
            // 2 blocks.
            if (facesAfter(0)) ProcSignMoving_JumpDist(place, 1 + static_cast<int>(signType) - static_cast<int>(jump1));
            break;
        case jumpTo: ProcSignMoving_JumpTo(place, dynamic_cast<NpcSignJumpTrans&>(sign).jumpTo); break;
        case jumpToRand:
            if (const auto& landings = dynamic_cast<NpcSignJumpTransRand&>(sign).jumpTo; !landings.empty()) {
                ProcSignMoving_JumpTo(place, Zelkin::MathUtil::RandomChoice(landings));
            }
            break;
        case pause:
            if (facesAfter(0)) ProcSignMoving_Pause(dynamic_cast<NpcSignPause&>(sign));
            break;
    }
}

void ObstacleMovingSignParam::ProcSignMoving_Turn(Vec3 sign, int turn) {
    Vec3 position = body.position();
    if (turnPosTo_) {  // takes out what the last turn overshot
        position[sideAxis()] = (*turnPosTo_)[sideAxis()];
        body.SetPosition(position);
    }

    // It keeps to its side of the road: as far from the middle after the turn as before.
    const bool isUTurn = turn == 2;
    // Example with heading 0: the sign is at x 10, z 20 and the obstacle at x 10.25. A right turn
    // gives −0.25 and a turning point of x 10.25, z 19.75; a left turn gives z 20.25.
    const float offMiddle = (sign - position)[sideAxis()] * static_cast<float>(sideAxis() == 0 ? turn : -turn);
    Vec3 point = sign;
    point[sideAxis()] = position[sideAxis()];
    if (!isUTurn) point[wayAxis()] += offMiddle;

    turn_.Begin(SecondsTo(point), isUTurn ? 0.36f : 0.2f);
    turnPosTo_ = isUTurn ? std::nullopt : std::optional(point);
    turnDirOld_ = Constants::DIRECTIONS[currDirIdx];
    // This must follow the lines above, which need the old heading, also through sideAxis and
    // wayAxis. A quarter turn swaps those two.
    currDirIdx = Zelkin::MathUtil::AddDirectionIndex(currDirIdx, turn);
    turnRotFrom_ = body.rotation();
    turnRotTo_ = Constants::ROTATIONS[currDirIdx];
}

void ObstacleMovingSignParam::ProcSignMoving_TurnCross(const NpcSignTurnCross& sign) {
    const std::pair<bool, int> exits[] = {{sign.xPlus, 3}, {sign.xMinus, 1}, {sign.zPlus, 2}, {sign.zMinus, 0}};
    std::array<int, 4> turns{};
    size_t count = 0;
    for (const auto& [isOpen, dirIdx] : exits) {
        // Gives −1, 0, 1 or 2, and adding 5 keeps the remainder from going negative: from heading
        // 3, exit 0 gives (0 − 3 + 5) % 4 − 1 = 1, a right turn. An open exit behind the obstacle
        // gives 2.
        if (isOpen) turns[count++] = (dirIdx - currDirIdx + 5) % 4 - 1;
    }
    if (count == 0) return;
    const int turn = Zelkin::MathUtil::RandomChoice(std::span(turns).first(count));
    if (turn != 0) ProcSignMoving_Turn(sign.object().position(), turn);
}

void ObstacleMovingSignParam::ProcSignMoving_JumpDist(const Object& sign, int blocks) {
    // The landing lies one step past the blocks, so a jump over 2 goes 3 steps from the sign.
    const Vec3 landing = sign.position() + Constants::DIRECTIONS[currDirIdx] * static_cast<float>(blocks + 1);
    ProcSignMoving_Jump(sign.position(), landing, sign.rotation());
}

void ObstacleMovingSignParam::ProcSignMoving_JumpTo(const Object& sign, Ref<Component> landing) {
    if (landing) ProcSignMoving_Jump(sign.position(), landing->object().position(), landing->object().rotation());
}

void ObstacleMovingSignParam::ProcSignMoving_Jump(Vec3 sign, Vec3 position, Quat rotation) {
    // The flight time uses the distance from the present position: 3 units at speed 2 take 0.675
    // seconds. The lower limit of 1.6 keeps slow obstacles from hanging in the air.
    jump_.Begin(SecondsTo(sign),
                glm::distance(body.position(), position) / std::clamp(pace.speed, 1.6f, 100.f) * 0.45f);
    jumpPosFrom_ = sign;
    jumpPosTo_ = position;
    jumpRotFrom_ = body.rotation();
    jumpRotTo_ = rotation;
    turnPosTo_.reset();  // it lands in another lane, and the next turn must not pull it back
}

void ObstacleMovingSignParam::ProcSignMoving_Pause(const NpcSignPause& sign) {
    engine::Random& chance = engine::Random::Global();
    if (!sign.useRandom || chance.Float() <= sign.randomP) return;
    const float reach = sign.useRandomPosition && sign.radius != 0 ? chance.Float(0, sign.radius) : sign.radius;
    // With a reach of 0.6 it stops 0.3 beyond the sign. The next line takes out the sideways
    // offset, which would lengthen the run-up.
    Vec3 stop = sign.object().position() + Constants::DIRECTIONS[currDirIdx] * reach / 2.f;
    stop[sideAxis()] = body.position()[sideAxis()];
    pause_.Begin(SecondsTo(stop), sign.waitTime);
}

float ObstacleMovingSignParam::SecondsTo(Vec3 point) const {
    // No elapsed time reaches infinity, so a manoeuvre begun at a standstill stays in its run-up
    // until another Begin replaces it.
    return pace.speed > 0 ? glm::distance(body.position(), point) / pace.speed : std::numeric_limits<float>::infinity();
}
