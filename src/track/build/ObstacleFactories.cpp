// The factories of obstacles, of bosses, and of the signs that steer obstacles.
#include "scenes/animation/CTSAnimation.h"
#include "track/build/Placing.h"
#include "track/obstacles/Obstacle.h"
#include "track/obstacles/boss/ObstacleSpawnTargets.h"
#include "track/obstacles/movements/ObstacleMovingFollow.h"
#include "track/obstacles/movements/WaypointPath.h"
#include "track/obstacles/npc/NpcSigns.h"
#include "track/text/MapFields.h"

namespace BuilderUtil {
namespace {

// CreateObstacle tells the two kinds of settings apart by their number alone. Each count must stay
// one above the last index that its Configure reads, 5 and 10, and the two must differ.
constexpr size_t PathSettings = 6;
constexpr size_t FollowerSettings = 11;

// A machine or a group may have the obstacle as a child.
Object& MoverIn(Object& placed) {
    // An obstacle found below is preferred. Failing that, the placed object itself must be one, or
    // Require throws. The movement component thus lands on the object that has the Obstacle.
    const Ref<Obstacle> obstacle = placed.GetBelow<Obstacle>();
    return (obstacle ? *obstacle : Require<Obstacle>(placed)).object();
}

// Reads items 0 to 5. The points come from a separate part of the record and replace those that
// the path had.
void Configure(WaypointPath& path, const MapFields& settings, const std::vector<Vec3>& points) {
    path.isRelative = settings.Flag(0);
    path.isClosed = settings.Flag(1);
    path.pathType = settings.Member<engine::Path::Kind>(2);
    path.loopCount = settings.Integer(3);
    path.loopType = settings.Member<engine::Loop>(4);
    path.duration = settings.Number(5);
    path.points = points;
}

void Configure(ObstacleMovingFollow& follower, const MapFields& settings) {
    follower.useBerserk = settings.Flag(0);
    follower.actionFailCount = settings.Integer(1);
    follower.berserkProb = settings.Number(2);
    follower.berserkTimeScale = settings.Number(3);
    follower.berserkDuration = settings.Number(4);
    follower.useLazy = settings.Flag(5);
    follower.lazyDistance = settings.Number(6);
    follower.lazyProb = settings.Number(7);
    follower.lazyTimeScale = settings.Number(8);
    follower.lazyDuration = settings.Number(9);
    follower.lazyDelay = settings.Number(10);
}

// Item 0 is the sign's code, so the settings of signs start at 1.
void Configure(NpcSignTurnCross& crossing, const MapFields& settings) {
    crossing.xPlus = settings.Flag(1);
    crossing.xMinus = settings.Flag(2);
    crossing.zPlus = settings.Flag(3);
    crossing.zMinus = settings.Flag(4);
}

void Configure(NpcSignPause& stop, const MapFields& settings) {
    stop.waitTime = settings.Number(1);
    stop.useRandomPosition = settings.Flag(2);
    stop.radius = settings.Number(3);
    stop.useRandom = settings.Flag(4);
    stop.randomP = settings.Number(5);
}

}  // namespace

void CreateObstacle(std::string_view record, Object& root, Uids& uids) {
    const MapObjObstacle decoded = MapObjObstacle::Decode(record);
    const MapFields settings(decoded.wpParam);
    Object& placed = Place(decoded, root, "_Obstacle");
    // Six settings give a waypoint path and eleven a follower. Any other number, none included,
    // adds no movement and leaves the obstacle as its template has it.
    if (settings.size() == PathSettings) {
        Configure(*MoverIn(placed).GetOrAdd<WaypointPath>(), settings, decoded.wpPoints);
    } else if (settings.size() == FollowerSettings) {
        Configure(*MoverIn(placed).GetOrAdd<ObstacleMovingFollow>(), settings);
    }
    Link(placed, decoded, uids);
}

void CreateBoss(std::string_view record, Object& root, Uids& uids) {
    const MapObjObstacleBoss decoded = MapObjObstacleBoss::Decode(record);
    Object& boss = Place(decoded, root, "_Obstacle");
    // Each item that is not empty is the uid of a target, from the first item on. All of them must
    // be built before the boss, or Resolve throws.
    boss.GetOrAdd<ObstacleSpawnTargets>()->targets = ResolveAll(decoded.info, 0, uids);
    Link(boss, decoded, uids);
}

Ref<NpcSignBase> CreateNpcSign(std::string_view record, Object& root, Uids& uids) {
    const MapObjBlockSignNpc decoded = MapObjBlockSignNpc::Decode(record);
    const MapFields settings(decoded.info);
    const std::string& code = settings.Text(0);
    // Returns before anything is placed, so the same record can go to CreateDelayedNpcSign once
    // the objects it names exist.
    if (IsDelayedNpcSign(code)) return {};

    Object& sign = Place(decoded, root, "_NpcSign");
    // Only these two codes carry settings here. A sign with another code is placed as its template
    // has it, but must still have an NpcSignBase.
    if (code == "TC") Configure(Require<NpcSignTurnCross>(sign), settings);
    if (code == "P") Configure(Require<NpcSignPause>(sign), settings);
    Link(sign, decoded, uids);
    return &Require<NpcSignBase>(sign);
}

void CreateDelayedNpcSign(std::string_view record, Object& root, Uids& uids) {
    const MapObjBlockSignNpc decoded = MapObjBlockSignNpc::Decode(record);
    std::vector<Ref<NpcSignJumpTransEnd>> landings;
    // Item 0 is the code, so the landings start at 1. They are resolved and checked before Place,
    // so a record with a wrong landing leaves no sign behind.
    for (const Ref<Object>& target : ResolveAll(decoded.info, 1, uids)) {
        landings.emplace_back(&Require<NpcSignJumpTransEnd>(*target));
    }
    if (landings.empty()) throw engine::FormatError("it names no place to land");

    Object& sign = Place(decoded, root, "_NpcSign");
    // "JS" jumps to one place, so further landings are ignored: of "JS", "a", "b" only "a" is
    // used. The other codes get the whole list.
    if (decoded.info.front() == "JS") {
        Require<NpcSignJumpTrans>(sign).jumpTo = landings.front();
    } else {
        Require<NpcSignJumpTransRand>(sign).jumpTo = landings;
    }
    Link(sign, decoded, uids);
}

}  // namespace BuilderUtil
