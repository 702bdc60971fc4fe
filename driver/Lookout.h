// The driver's eyes for what no route can tell: it follows the obstacles from frame to frame, and expects each to keep
// its speed, or to fall where it has been lobbed.
#pragma once

#include "Common.h"
#include "engine/math/Shapes.h"

#include <optional>
#include <vector>

class Obstacle;

/// The car's place and pace.
struct Lane {
    Vec3 at;
    Vec3 ahead;
    float speed = 0;  // blocks a second
};

/// Something that moves, and that the car is going to meet.
struct Threat {
    int uid;
    float secondsToJump;  // to land on it where that is allowed, and else to pass over it
    float secondsSeen;
};

class Lookout {
public:
    void Add(Ref<Obstacle> obstacle);
    /// Once a frame, after it has lasted that long.
    void Look(const Lane& lane, float seconds);

    /// The most urgent one within so many blocks.
    std::optional<Threat> Ahead(const Lane& lane, float blocks) const;
    /// Nothing harmful is in the next blocks, nor will be before a car that starts now has passed them.
    bool IsClear(const Lane& lane, float blocks) const;
    static bool HasMovingFloorAt(Vec3 place);

private:
    struct Sighting {
        Ref<Obstacle> obstacle;
        std::optional<engine::Bounds> box;  // none while it can do nothing
        Vec3 velocity;
        float secondsSeen = 0;
    };

    static std::optional<float> SecondsToJump(const Sighting& thing, const Lane& lane, float blocks);

    std::vector<Sighting> sightings_;
};
