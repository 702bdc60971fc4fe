// What the records of a map text say. Every `Decode` throws `FormatError` for a record that is cut short or malformed.
// An object's record is "code:uid[:parentUid]|template key|position|rotation", and then what its kind adds.
// Here are MapObjBlockGround, MapObjBlockRoad, MapObjItemAction, MapObjObstacle, MapObjWithInfo, MapObjCollider,
// MapObjBlockMovingHolder and MapObjLobbyContainer.
#pragma once

#include "Common.h"
#include "model/enums/Kits.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// Record 0 of a track: "0|name|weather|laps|music||ambient sound".
struct MapHeader {
    static MapHeader Decode(std::string_view record);

    TYPE_WEATHER weather = TYPE_WEATHER::none;
    int laps = 1;
    std::string bgm;        // empty: the usual music
    int ambientSound = -1;  // an `AMBIENT_SOUND_TYPE`
};

/// Record 1 of a track: "1|key|position".
struct MapBackground {
    /// None for a record without fields.
    static std::optional<MapBackground> Decode(std::string_view record);

    std::string name;
    Vec3 pos;
};

/// One entry of the road path: "position|direction".
struct RoadPoint {
    /// In driving order; none for an empty text.
    static std::vector<RoadPoint> DecodePath(std::string_view roadPath);

    Vec3 pos;
    int direction = 0;  // into `Constants::ROTATIONS`
};

/// One step on the route of a moving holder: "delay,duration,easing,x,y,z".
struct MovingBlockParam {
    static MovingBlockParam Decode(std::string_view text);
    static std::string Encode(const MovingBlockParam& step);

    float delay = 0;     // seconds
    float duration = 1;  // seconds
    int easingType = 0;  // every step is linear all the same
    Vec3 pos;            // from where the step begins
};

struct MapObj {
    static MapObj Decode(std::string_view record);

    std::string uid;        // by which other records refer to it
    std::string parentUid;  // empty: none
    std::string name;       // of its template
    Vec3 pos;               // in the world, also under a parent
    Vec3 rot;               // degrees
};

using MapObjBlockSlope = MapObj;
using MapObjBlockMoving = MapObj;
using MapObjDeco = MapObj;
using MapObjGimmick = MapObj;
using MapObjShadow = MapObj;
using MapObjItemCoin = MapObj;
using MapObjItemScore = MapObj;
using MapObjItemBattery = MapObj;

struct MapObjBlockGround : MapObj {
    static MapObjBlockGround Decode(std::string_view record);

    bool useCollider = false;
    std::string faces;  // "1" keeps, and "0" drops, the parts F, R, B, L and T
};

struct MapObjBlockRoad : MapObj {
    static MapObjBlockRoad Decode(std::string_view record);

    bool useCollider = false;
    std::string faces;  // as for the ground, but T does not count; empty keeps them all
};

struct MapObjItemAction : MapObj {
    static MapObjItemAction Decode(std::string_view record);

    std::string info;  // the kind of random box; empty: the template's
};

struct MapObjObstacle : MapObj {
    static MapObjObstacle Decode(std::string_view record);

    std::vector<std::string> wpParam;  // six items describe a path, eleven a follower
    std::vector<Vec3> wpPoints;
};

struct MapObjWithInfo : MapObj {
    static MapObjWithInfo Decode(std::string_view record);

    std::vector<std::string> info;
};

using MapObjObstacleBoss = MapObjWithInfo;    // the uids of its targets
using MapObjBlockSignActor = MapObjWithInfo;  // the sign's code, then its settings
using MapObjBlockSignNpc = MapObjWithInfo;    // the same
using MapObjLobbyLocation = MapObjWithInfo;   // reward flag, stage number and perhaps the order on the path

struct MapObjCollider : MapObj {
    static MapObjCollider Decode(std::string_view record);

    Vec3 center, size;
};

struct MapObjBlockMovingHolder : MapObj {
    /// In the lobby nothing moves: only `isGame` reads the fields below.
    static MapObjBlockMovingHolder Decode(std::string_view record, bool isGame);

    bool isPlatform = false;
    bool yoyoInverse = false;
    bool playOnce = false;
    std::vector<MovingBlockParam> routes;
};

/// It has no template key, and so no name.
struct MapObjLobbyContainer : MapObj {
    static MapObjLobbyContainer Decode(std::string_view record);
};
