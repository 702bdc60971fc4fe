#include "ObstacleRun.h"
#include "engine/render/ParticleSystem.h"
#include "enginekit/objects/ObjectPool.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "track/obstacles/ObstacleControl.h"
#include "track/obstacles/looks/ObjFollower.h"

namespace {

using enum PlimboEventType;

/// A parked car, and a machine that fires away from it.
struct Range : ObstacleRun {
    explicit Range(const std::string& fields) : ObstacleRun(Map(fields)), machine(Near<ObstacleControl>(Spot)) {
        Park();
    }

    static SmallMap Map(const std::string& fields) {
        PutContent("templates/GameKit/Obstacle/PO_T1_002_Stand.yaml",
                   "base: Obstacles/Bases/Cannon\ncomponents: {ObstacleControl: {" + fields + "}}");
        return Meeting("PO_T1_002_Stand");
    }
    int ShotsAfter(double seconds) const { return RunSeconds(seconds), ObjectPool::CountSpawned(machine->projectile); }

    Ref<ObstacleControl> machine;
};

TEST(Machines, ACycleFiresOnceAndWaitsInAPause) {
    Range run("shootDelay: 0.4, aniDuration: 1");
    EXPECT_EQ(run.ShotsAfter(0.3), 0);
    EXPECT_EQ(run.ShotsAfter(0.2), 1);
    Game.SetPaused(true);
    EXPECT_EQ(run.ShotsAfter(1.5), 1);
    Game.SetPaused(false);
    EXPECT_EQ(run.ShotsAfter(0.8), 1);
    EXPECT_EQ(run.ShotsAfter(0.25), 2);
}

TEST(Machines, WithoutALoopItCanBeStartedAgain) {
    for (const char* fields : {"aniDuration: 0.3", "useAnimation: false, shootDuration: 0.1"}) {
        RestartSession();
        Range run(fmt::format("loop: false, shootDelay: 0.1, {}", fields));
        EXPECT_EQ(run.ShotsAfter(1), 1) << fields;
        run.machine->OnSignTriggerStart();
        EXPECT_EQ(run.ShotsAfter(1), 2) << fields;
    }
}

TEST(Machines, ToggledOffItStaysOff) {
    Range run("useAnimation: false, shootDelay: 0, shootDuration: 0.3");
    EXPECT_EQ(run.ShotsAfter(0.75), 2);
    run.machine->OnSignTriggerToggle(false);
    run.machine->OnSignTriggerToggle(true);
    EXPECT_EQ(run.ShotsAfter(0.75), 2);
}

TEST(Machines, ACycleWithoutLengthDoesNotHangTheFrame) {
    Range run("useShooting: false, aniDuration: 0");
    EXPECT_EQ(run.ShotsAfter(0.1), 0);
}

TEST(Machines, EveryCannonHitsAndItsShotsAreAsGoodTheSecondTime) {
    for (const char* name : {"PO_T1_018_BulletCanon", "PO_T1_020_SpikeCanon", "PO_T1_022_RocketLauncher"}) {
        RestartSession();
        ObstacleRun run(ObstacleRun::Meeting(name, 2));
        run.Park();
        run.SetStep(1 / 30.0);
        for (int shot = 1; shot <= 5; ++shot) {  // the pool has three
            ASSERT_TRUE(run.Until(HIT_OBSTACLE, 4)) << name << " " << shot;
            EXPECT_EQ(run.param().energy->Incr(1), 1);
        }
    }
}

TEST(Machines, PressAndGeyserAreOpenLongEnoughAndThenKill) {
    for (const char* name : {"PO_T1_024_SpikePress", "PO_T4_002_WaterColumn"}) {
        RestartSession();
        ObstacleRun run(SmallMap().Obstacle(name).Road(6).Finish());
        run.Park();
        EXPECT_FALSE(run.Until(HIT_OBSTACLE, 1.2)) << name;
        EXPECT_TRUE(run.Until(BATTERY_REVIVE, 2)) << name;
    }
}

TEST(Looks, OnlyWhatIsInViewIsHeard) {
    SmallMap map;
    map.Road(2).Obstacle("PO_T1_024_SpikePress").Road(30).Obstacle("PO_T1_024_SpikePress").Road(2).Finish();
    ObstacleRun run(map);
    run.Park();
    RunSeconds(2);
    EXPECT_EQ(run.Count(PLAY_ANI_SOUND_OBSTACLE), 1);
}

TEST(Looks, ShadowsAndParticlesFollowTheQualityAndTheView) {
    PutContent("templates/GameKit/Obstacle/PO_T1_002_Stand.yaml", R"(
base: GameKit/Obstacle/PO_T1_001_Cone
components: {ObstacleOptimization: }
children:
  PF_Shadow:
  Smoke: {components: {ParticleSystem: }}
  Flame: {tag: except, components: {ParticleSystem: }})");
    SmallMap map = ObstacleRun::Meeting("PO_T1_002_Stand");
    map.Put({'j', "PO_M_000_Chaser", "", {30, 0, 0}});
    ObstacleRun run(map);
    run.Park();
    Object &cone = run.obstacle()->object(), &chaser = run.obstacle({-30, 0, -17})->object();
    auto shown = [](const Object& owner, std::vector<std::string> children) {
        std::erase_if(children, [&](const std::string& name) { return !owner.FindChild(name)->activeSelf(); });
        return children.size();
    };
    for (const auto& [quality, count] : {std::pair{UserStorage::QUALITY_LOW, 0u},
                                         {UserStorage::QUALITY_NORMAL, 1u},
                                         {UserStorage::QUALITY_HIGH, 2u}}) {
        G.DispatchEvent(EventCreator::ChangeGameQuality(quality));
        EXPECT_EQ(shown(cone, {"PF_Shadow", "Smoke", "Flame"}), count + 1);
        EXPECT_EQ(shown(chaser, {"shadow", "effect"}), count);
    }
    cone.SetPosition({90, 0, 0});
    RunFrames(3);
    EXPECT_EQ(shown(cone, {"PF_Shadow", "Smoke", "Flame"}), 1u);
}

TEST(Looks, AFollowerWaitsForItsObjectAndTakesOnlyItsYaw) {
    const Ref<Object> follower = Object::Create("Follower");
    follower->Add<ObjFollower>()->objFollowName = "Leader";
    RunFrames(2);
    const Ref<Object> leader = Object::Create("Leader");
    leader->SetPosition({1, 2, 3});
    leader->SetEuler({30, 90, 0});
    RunFrames(2);
    EXPECT_THAT(follower->position(), IsNear(Vec3(1, 2, 3), 0));
    EXPECT_THAT(follower->euler(), IsNear(Vec3(0, 90, 0), 0.01f));
}

}  // namespace
