/*
 * Reads the steepness of the road's slope pieces from their names once, then finds the piece under
 * the car by a ray and keeps its signed steepness in `currIdx`. `CheckGround` starts a swing of
 * the pitch when that changes, and `ApplyRotation` carries the swing on frame by frame. Both forms
 * of `CalcSpeed` depend on `currIdx`, so they are only as fresh as the last `CheckGround`.
 */
#include "play/car/params/SlopeParam.h"

#include "constants/Constants.h"
#include "core/space/QuaternionExtensions.h"
#include "engine/base/Errors.h"
#include "engine/object/Scene.h"
#include "engine/physics/Physics.h"
#include "play/Game.h"
#include "play/car/params/ParamControl.h"
#include "play/stage/StageSetting.h"
#include "play/stage/WorldEnvironment.h"

namespace {

/// The first "_01" to "_04" in a piece's name.
int SteepnessInName(const std::string& name) {
    // The search goes on past a "_00" or "_05", so a later "_02" still counts. When "_0" ends the
    // name, the character read is the closing null, which is no valid steepness.
    for (size_t at = name.find("_0"); at != std::string::npos; at = name.find("_0", at + 1)) {
        const int steepness = name[at + 2] - '0';
        if (steepness >= 1 && steepness <= 4) return steepness;
    }
    throw engine::FormatError("the name of the slope '" + name + "' does not say how steep it is");
}

/// From 0 to 360.
float PitchOfSlope(int index) {
    if (index == 0) return 0;
    // Index 2 gives 26.57, and −2 gives 360 − 26.57 = 333.43.
    return index > 0 ? SlopeParam::ANGLE_LIST[index - 1] : 360 - SlopeParam::ANGLE_LIST[-index - 1];
}

}  // namespace

SlopeParam::SlopeParam(ParamControl& ctlParam) : ctlParam(ctlParam) {
    InitSlopeInfos();
}

void SlopeParam::InitSlopeInfos() {
    const Ref<Object> road = engine::Scene::FindComponent<StageSetting>()->object().FindChild("_Road");
    if (!road) return;
    for (const Ref<Object>& piece : road->children()) {
        // Joints stay out of the table, so `SlopeBelow` takes them for level road.
        const bool isJoint = piece->name.find("_00") != std::string::npos;
        if (piece->name.starts_with("P_Road_Slope") && !isJoint) slopeInfos[piece.id()] = SteepnessInName(piece->name);
    }
}

void SlopeParam::CheckGround(const Object& car, int currDirIdx) {
    const int before = std::exchange(currIdx, SlopeBelow(car, currDirIdx));
    const float pitch = car.euler().x;
    const float wanted = PitchOfSlope(currIdx);
    // `remainder` measures the short way round: 359.995 against 0 is off by 0.005. While a swing
    // runs the pitch is bound to be off, so only a new steepness may restart it.
    const bool isAskew = std::abs(std::remainder(pitch - wanted, 360.f)) > 0.01f;  // as after a landing
    if (currIdx != before || (isAskew && !active)) StartRotation(pitch, wanted);
}

/// Over nothing, the last one holds.
int SlopeParam::SlopeBelow(const Object& car, int currDirIdx) const {
    const auto hit =
        engine::Physics::Raycast({car.position() + Constants::VEC_UP_0d5, -engine::Up}, 1, Constants::LAYER_FLOOR());
    if (!hit) return currIdx;
    const auto piece = slopeInfos.find(hit->object().id());
    if (piece == slopeInfos.end()) return 0;
    // A piece with the car's heading is a climb; with another heading it counts as a descent.
    return QuaternionExtensions::ToDirIndex(hit->object().rotation()) == currDirIdx ? piece->second : -piece->second;
}

void SlopeParam::StartRotation(float pitch, float toAngle) {
    active = true;
    currAngle = toAngle;
    // From level to 26.57° takes 26.57 / 45 = 0.59 of the full time.
    const float share = std::min(std::abs(toAngle - pitch) / 45, 1.f);
    swing.Start(engine::Right, pitch, toAngle, ctlParam.setting->slopeMotionDuration * share);
}

void SlopeParam::ApplyRotation(Object& car) {
    if (!active) return;
    active = swing.Advance(Game.deltaTime());
    car.SetEuler(engine::WithX(car.euler(), engine::ToEuler(swing.rotationApply).x));
}

float SlopeParam::CalcSpeed(float speed) const {
    if (!isLocated()) return speed;
    const int steepness = std::abs(currIdx) - 1;
    return speed * ANGLE_COS_LIST[steepness] * (currIdx < 0 ? ctlParam.setting->slopeAccList.at(steepness) : 1);
}

float SlopeParam::CalcSpeed(float speed, float gearAcc) const {
    constexpr float Crawl = 0.6f;  // no climb stops the car
    if (currIdx < 1) return speed;
    const float loss = ctlParam.setting->slopeDecList.at(currIdx - 1) * gearAcc * ctlParam.world->groundFriction;
    const float slowed = speed - loss * Game.deltaTime();
    // A loss that would bring the speed to 0.6 or less is dropped whole: 0.61 stays 0.61, and a
    // slower car keeps its speed.
    return slowed > std::min(Crawl, speed) ? slowed : speed;
}

void SlopeParam::Reset() {
    active = false;
    currIdx = 0;
    currAngle = 0;
}
