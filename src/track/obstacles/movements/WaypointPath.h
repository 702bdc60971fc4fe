// The way of an obstacle that moves along a path. It stands beside the `Obstacle`, from its template or from the map.
#pragma once

#include "Common.h"
#include "engine/animation/Path.h"
#include "engine/animation/Tween.h"
#include "engine/object/Component.h"

#include <vector>

class WaypointPath : public Component {
public:
    static void Describe(auto& d) {
        d.Field("isRelative", &WaypointPath::isRelative);
        d.Field("isClosed", &WaypointPath::isClosed);
        d.Field("pathType", &WaypointPath::pathType);
        d.Field("loopCount", &WaypointPath::loopCount);
        d.Field("loopType", &WaypointPath::loopType);
        d.Field("duration", &WaypointPath::duration);
        d.Field("points", &WaypointPath::points);
    }

    bool isRelative = true;  // the points are offsets, along the world's axes, from where the obstacle starts
    bool isClosed = false;   // only carried: a round way repeats its start as its last point
    engine::Path::Kind pathType = engine::Path::Kind::catmullRom;
    int loopCount = 1;  // below 1: for ever
    engine::Loop loopType = engine::Loop::yoyo;
    float duration = 0;  // seconds of one way
    std::vector<Vec3> points{Vec3(0), Vec3(0)};
};
