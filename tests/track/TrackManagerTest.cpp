/*
 * Tests what concerns a track as a whole: its floor and start places, how it ends, what plates
 * wake, the pools of its bosses and the change of obstacles into items. Tests that need obstacles
 * of their own write templates first, then build a SmallMap or a text and let a StageRun load it.
 * After that they look into the lists of the TrackManager, whose order several checks rely on.
 */
#include "enginekit/objects/ObjectPool.h"
#include "track/TrackTesting.h"
#include "track/build/IdentityQuery.h"
#include "track/items/ItemCoin.h"
#include "track/items/ItemScore.h"
#include "track/obstacles/Obstacle.h"
#include "track/obstacles/boss/BossControl.h"
#include "track/signs/stations/SignEnd.h"
#include "track/signs/stations/SignStart.h"

namespace {

using testing::Contains;
using testing::ElementsAre;

// Has to run before the stage is loaded, as the maps name these templates. PO_Runs takes its
// collider from PO_Still and adds movement, with equal start and top speeds so that its pace is
// constant.
void PutObstacles() {
    PutContent("templates/GameKit/Obstacle/PO_Still.yaml",
               "{tag: obstacle, components: {SphereCollider: {isTrigger: true, radius: 0.2}, Obstacle: }}");
    PutContent("templates/GameKit/Obstacle/PO_Runs.yaml",
               "{base: GameKit/Obstacle/PO_Still, components: {Obstacle: {isMoveable: true, movingType: straight, "
               "movingStartSpeed: 1, movingMaxSpeed: 1}}}");
}

std::vector<std::string> ShadowsOf(const Object& item) {
    std::vector<std::string> names;
    for (const Ref<Object>& child : item.children()) {
        // Matches by the start of the name, since the rest differs with the item's size and
        // height.
        if (child->name.starts_with("PF_Shadow")) names.push_back(child->name);
    }
    return names;
}

TEST(Track, KnowsItsFloorsItsStartAndWhoIsWho) {
    PutObstacles();
    SmallMap map;
    map.Road(2).Put({'a', "P_BlockA01", "1|v", {1, 0, 0}}).Put({'j', "PO_Still", "", {3, 0, 0}});
    StageRun run(map.Road(4).Rise(-3).Road(1).Finish());
    const TrackManager& track = *run.mode().mgrTrack;
    // The lowest block lies at -3, and the floor is 2 below it.
    EXPECT_EQ(track.yMin(), -5);

    Object& probe = *Object::Create("Probe");
    const auto isOnRoad = [&](Vec3 place, bool isGrounded = true) {
        probe.SetPosition(place);
        return track.IsLocatedOnRoad(probe, isGrounded);
    };
    // The road is 1 wide, so x = -0.45 is on it and -0.55 is not, although a ground block lies
    // beside it. Over the middle of that block the probe counts when it is not grounded, or when
    // it is 0.4 up.
    EXPECT_TRUE(isOnRoad({-0.45f, 0, -2}) && isOnRoad({-1, 0, -2}, false) && isOnRoad({-1, 0.4f, -2}));
    EXPECT_FALSE(isOnRoad({-0.55f, 0, -2}));

    EXPECT_EQ(track.GetStartPosition(0, true), Vec3(0));
    // A replay starts one place earlier: index 4 gives what 3 gives otherwise, and 0 stays at the
    // origin. With four places, a plain 4 is beyond the end, so it yields the origin and a
    // complaint.
    EXPECT_EQ(track.GetStartPosition(4, true), track.GetStartPosition(3, false));
    EXPECT_NE(track.GetStartPosition(3, false), Vec3(0));
    EXPECT_EQ(track.GetStartPosition(4, false), Vec3(0));
    EXPECT_THAT(TakeComplaints(), Contains("GetStartPosition:: replay=False , idx=4 , length=4"));

    const IdentityQuery& identities = IdentityQuery::instance();
    const engine::Collider &car = *run.car().GetCollider(), &obstacle = *track.obsTargetList.at(0)->coll;
    EXPECT_TRUE(identities.IsCarActor(car) && identities.GetCarControl(car) && !identities.GetObstacle(car));
    EXPECT_TRUE(!identities.IsCarActor(obstacle) && identities.GetObstacle(obstacle) &&
                !identities.GetBullet(obstacle));
}

TEST(Track, ARingWithoutAnEndSignEndsWhereItBegan) {
    SmallMap map;
    std::vector<Vec3> corners;
    // Legs of 3, 2, 5 and 2 with right turns have their corners at z = -3, -3, 2 and 2. The last
    // one is in line with the start and faces it. Finish is not called, so the text has no end
    // sign.
    for (const int blocks : {3, 2, 5, 2}) corners.push_back(map.Road(blocks).Right().here());
    StageRun run(map);
    const TrackManager& track = *run.mode().mgrTrack;
    // The track has an end sign object all the same, but it is switched off.
    EXPECT_FALSE(track.endSign->object().activeSelf());
    EXPECT_EQ(track.lapCount(), 1);

    for (const Vec3& corner : corners) run.TapAt(corner);
    ASSERT_TRUE(run.Until(Event::GAME_END, 3));
    // The car stops 0.65 past the start, as far as it would past an end sign.
    EXPECT_NEAR(run.carPosition().z, -0.65f, 0.1f);
}

TEST(Track, MayStartAnywhereAndEndItsTextWithABlankRoadPath) {
    std::string text = "0|s|0|1|||-1@1@m:s|P_Sign_00_StartPoint|20,3,0|0|S@m:e|P_Sign_00_EndPoint|20,3,-4|0|-";
    // The z serves as the uid too, which keeps the uids distinct. The blocks run from 2 down to
    // -6, so there is road behind the start at 0 and beyond the end at -4.
    for (int z = -6; z < 3; ++z) text += fmt::format("@b:{0}|P_Road_01_C01|20,3,{0}|0|1|", z);
    StageRun run(text + "#\n", {.stage = 2});
    EXPECT_TRUE(run.car().modelTransform->activeInHierarchy()) << "the door has brought it";
    EXPECT_TRUE(run.Until(Event::GAME_END, 4));
}

TEST(Track, AJumpIntoADeepPitEndsBelowTheLowestRoad) {
    // The far road puts the floor more than 150 down, so the car has to fall all that way before
    // it is revived.
    StageRun run(SmallMap().Road(2).Rise(-150).Gap(40).Road(1).Finish());
    run.TapAt(Ahead(2));
    // Set after the tap, so that the tap keeps the usual fine step while the long fall takes few
    // frames.
    run.SetStep(0.05);
    EXPECT_TRUE(run.Until(Event::BATTERY_REVIVE, 10));
}

TEST(Track, WhatAPlateNamesWaitsForIt) {
    PutObstacles();
    SmallMap map;
    map.Put({'j', "PO_Runs", "", {2, 0, 0}}).Put({'j', "PO_Runs", "", {3, 0, 0}});
    // Read before the plate is put, while it is still the uid of the second runner.
    const std::string sleeper = map.lastUid();
    StageRun run(Plate(map.Road(3), sleeper).Road(3).Finish());
    const auto& movers = run.mode().mgrTrack->obsTargetList;
    run.DriveTo(Ahead(2));
    EXPECT_LT(movers.at(0)->pos().z, -0.3f);
    // Exactly 0: the sleeper must not have moved at all while the first runner was already on its
    // way.
    EXPECT_EQ(movers.at(1)->pos().z, 0);
    run.DriveTo(Ahead(4));
    EXPECT_LT(movers.at(1)->pos().z, -0.2f);
}

TEST(Track, BossesThatThrowTheSameMinionShareThePoolOfTheGreediest) {
    PutObstacles();
    SmallMap map;
    // The limits 0 and 35 belong to bosses that throw PO_Runs, and the 3 to one that throws
    // PO_Still.
    for (const int limit : {0, 35, 3}) {
        PutContent(
            fmt::format("templates/GameKit/Obstacle/PO_Boss{}.yaml", limit),
            fmt::format("{{base: gamekit/game1/PO_Boss_Big_C01, components: {{BossControl: {{projectileLimit: {}, "
                        "projectile: 'template:GameKit/Obstacle/{}'}}}}}}",
                        limit, limit == 3 ? "PO_Still" : "PO_Runs"));
        map.Road(1).Put({'i', fmt::format("PO_Boss{}", limit), "1", {5, 0, 0}});
    }
    StageRun run(map.Finish(), {.stage = 2}, Event::GAME_READY);
    const auto& bosses = run.mode().mgrTrack->bossControlList;
    // Asked through the boss whose own limit is 0, so 35 shows that the pool is shared and sized
    // by the largest limit, whatever the order of the bosses.
    EXPECT_EQ(ObjectPool::CountPooled(bosses.at(0)->projectile), 35);
    EXPECT_EQ(ObjectPool::CountPooled(bosses.at(2)->projectile), 3);
}

TEST(Track, ObstaclesWithinReachBecomeItemsWithTheShadowOfTheirHeight) {
    PutObstacles();
    SmallMap map;
    // They stand at 2, 4 and 6; the one put below stands at 10.
    for (const float height : {0.f, 0.6f, 1.4f}) map.Road(2).Put({'j', "PO_Still", "", {0, height, 0}});
    StageRun run(map.Road(4).Obstacle("PO_Still").Road(2).Finish());
    TrackManager& track = *run.mode().mgrTrack;
    // Clears the events after counting, so each call tells what one replacement has caused.
    const auto changes = [&] {
        auto heard = run.Only({Event::CHANGE_OBSTACLE_INTO_ITEM, Event::END_CHANGING_OBSTACLE_INTO_ITEM});
        run.events.clear();
        return heard.size();
    };
    // The reach is inclusive: from 9 to 10 it is exactly 1.
    EXPECT_THAT(track.FindClosestObstacle(Ahead(9), 1)->pos(), IsAt(Ahead(10)));
    EXPECT_FALSE(track.FindClosestObstacle(Ahead(9), 0.9f));

    track.ReplaceObs2Item(Ahead(4), 3, TYPE_ITEM::coin);
    // Three changes and one event for the end of the pass. The obstacle at 10 is 6 away and stays.
    EXPECT_EQ(changes(), 4u);
    ASSERT_EQ(track.coinList.size(), 3u);
    // The coins are listed in the reverse order of the obstacles: the first hung at 1.4 and has no
    // shadow, the second at 0.6 and the last at 0 have different ones.
    EXPECT_THAT(ShadowsOf(track.coinList[0]->object()), testing::IsEmpty());
    EXPECT_THAT(ShadowsOf(track.coinList[1]->object()), ElementsAre("PF_Shadow06_50_3"));
    const Ref<ItemCoin> lowest = track.coinList[2];
    EXPECT_THAT(ShadowsOf(lowest->object()), ElementsAre("PF_Shadow06_50_1"));
    EXPECT_EQ(lowest->object().parent()->name, "_Obstacle");

    track.ReplaceObs2Item(Ahead(4), 3, TYPE_ITEM::coin);
    EXPECT_EQ(changes(), 1u) << "a pass ends, also when nothing was near";
    track.ReplaceObs2Item(TYPE_ITEM::coin);
    EXPECT_EQ(changes(), 0u) << "nothing has been spawned";
    // Without a centre, the replacement takes obstacles that have been spawned. Adding the
    // remaining one by hand makes it count as such.
    track.AddObsTarget(track.obsTargetList.at(0));
    track.ReplaceObs2Item(TYPE_ITEM::scoreBig);
    EXPECT_THAT(ShadowsOf(track.scoreList.at(0)->object()), ElementsAre("PF_Shadow06_80_1"));

    // The car picks up the coin at 2 on its way, which switches it off.
    ASSERT_TRUE(run.Until([&] { return !lowest->object().activeSelf(); }, 3));
    EXPECT_THAT(ShadowsOf(lowest->object()), testing::IsEmpty()) << "shadows would pile up under a pooled coin";
    // The obstacles that became items must no longer hit the car that drives through them.
    EXPECT_EQ(run.Count(Event::HIT_OBSTACLE), 0);
}

}  // namespace
