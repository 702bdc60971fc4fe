#include "driver/Lookout.h"

#include "engine/object/Scene.h"
#include "engine/physics/Collider.h"
#include "track/obstacles/Obstacle.h"

namespace {

constexpr float Sight = 5;  // blocks
constexpr float CarRadius = 0.25f, CarHeight = 0.6f;
constexpr float Berth = 0.2f;  // kept to all that passes by

// A jump is always the same, from this speed up.
constexpr float JumpSpeed = 2.5f, JumpHeight = 0.77f, SecondsToRise = 0.295f;

float SecondsToComeDownTo(float height) {
    return SecondsToRise * (1 + std::sqrt(std::max(0.f, 1 - height / JumpHeight)));
}

float GravityOn(const Obstacle& obstacle) {
    const bool isLobbed = obstacle.movingType == TYPE_OBSTACLE_MOVING::curved;
    return isLobbed ? obstacle.gravity * obstacle.curvedTimeScale * obstacle.curvedTimeScale : 0;
}

// To the right of the car, above it and ahead of it.
Vec3 InLane(const Lane& lane, Vec3 vector) {
    return {glm::dot(vector, glm::cross(engine::Up, lane.ahead)), vector.y, glm::dot(vector, lane.ahead)};
}

bool IsInTheWay(Vec3 center, Vec3 extents) {
    return std::abs(center.x) < extents.x + CarRadius + Berth && center.y - extents.y < CarHeight &&
           center.y + extents.y > 0;
}

}  // namespace

void Lookout::Add(Ref<Obstacle> obstacle) {
    if (std::ranges::count(sightings_, obstacle, &Sighting::obstacle) == 0) sightings_.push_back({obstacle});
}

void Lookout::Look(const Lane& lane, float seconds) {
    std::erase_if(sightings_, [](const Sighting& thing) { return !thing.obstacle; });
    for (Sighting& thing : sightings_) {
        Obstacle& obstacle = *thing.obstacle;
        const auto before = std::exchange(thing.box, std::nullopt);
        if (!obstacle.object().activeInHierarchy() || !obstacle.isColliderEnabled()) continue;
        thing.box = obstacle.coll->bounds();
        thing.velocity = before ? (thing.box->center - before->center) / seconds : Vec3(0);
        thing.secondsSeen =
            before && glm::distance(thing.box->center, lane.at) < Sight ? thing.secondsSeen + seconds : 0;
    }
}

std::optional<Threat> Lookout::Ahead(const Lane& lane, float blocks) const {
    std::optional<Threat> first;
    for (const Sighting& thing : sightings_) {
        const std::optional<float> seconds = SecondsToJump(thing, lane, blocks);
        if (seconds && (!first || *seconds < first->secondsToJump))
            first = {thing.obstacle->uid, *seconds, thing.secondsSeen};
    }
    return first;
}

bool Lookout::IsClear(const Lane& lane, float blocks) const {
    const float secondsToPass = 0.5f + blocks / JumpSpeed;
    return std::ranges::none_of(sightings_, [&](const Sighting& thing) {
        if (!thing.box || !thing.obstacle->hasDamageBehaviour()) return false;
        const Vec3 extents = glm::abs(InLane(lane, thing.box->extents));
        for (float seconds = 0; seconds < secondsToPass; seconds += 0.05f) {
            const Vec3 center = InLane(lane, thing.box->center + thing.velocity * seconds - lane.at);
            if (center.z > 0 && center.z - extents.z < blocks && IsInTheWay(center, extents)) return true;
        }
        return false;
    });
}

bool Lookout::HasMovingFloorAt(Vec3 place) {
    return std::ranges::any_of(engine::Scene::FindAllWithTag("moving"), [&](const Ref<Object>& floor) {
        return glm::distance(floor->position(), place) < 0.1f;
    });
}

std::optional<float> Lookout::SecondsToJump(const Sighting& thing, const Lane& lane, float blocks) {
    if (!thing.box || !thing.obstacle->isMoveable) return std::nullopt;
    const Vec3 center = InLane(lane, thing.box->center - lane.at), velocity = InLane(lane, thing.velocity);
    const Vec3 extents = glm::abs(InLane(lane, thing.box->extents));
    const float closing = lane.speed - velocity.z;
    if (center.z < 0 || center.z > Sight || closing < 0.1f) return std::nullopt;

    const float secondsToMeet = center.z / closing;
    const auto placeIn = [&](float seconds) {
        return center + velocity * seconds - engine::Up * (GravityOn(*thing.obstacle) * seconds * seconds / 2);
    };
    const Vec3 meeting = placeIn(secondsToMeet);
    const float secondsAbreast = (extents.z + CarRadius) / closing;  // before the meeting, and after it
    const bool touches = std::ranges::any_of(std::array{-1.f, -0.5f, 0.f, 0.5f, 1.f}, [&](float share) {
        return IsInTheWay(placeIn(secondsToMeet + share * secondsAbreast), extents);
    });
    if (meeting.z > blocks + 0.5f || !touches) return std::nullopt;

    const bool stomps = thing.obstacle->pressable && std::abs(meeting.x) < extents.x && std::abs(velocity.x) < 0.1f;
    const float flight = stomps ? SecondsToComeDownTo(meeting.y + extents.y) : SecondsToRise;
    return (center.z - (std::min(lane.speed, JumpSpeed) - velocity.z) * flight) / closing;
}
