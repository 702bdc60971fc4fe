/*
 * Drives the real car over small maps whose plates, switches and planks wake gimmick blocks, and
 * checks when the blocks carry it. As a rule a gimmick record goes on the map, its uid goes into a
 * sign's settings, StageRun begins the run, and Near fetches the component by its place. Some
 * tests then set fields by hand before the block is woken.
 */
#include "track/TrackTesting.h"
#include "track/gimmicks/GimmickEffectAnimation.h"
#include "track/gimmicks/GimmickEffectAnimationState.h"
#include "track/gimmicks/GimmickEffectAnimationStateToggle.h"
#include "track/gimmicks/GimmickEffectToggle.h"
#include "track/gimmicks/SimpleGimmickBlock.h"
#include "track/gimmicks/SwitchGimmickBlock.h"
#include "track/signs/triggers/SignRoadTrigger.h"
#include "track/signs/triggers/SignTriggerToggle.h"

namespace {

std::string Gimmick(SmallMap& map, const std::string& name, float toTheRight = 0) {
    return map.Put({'q', name, "", {toTheRight, 0, 0}}).lastUid();
}

engine::BoxCollider& BoxOf(const Component& gimmick) {
    return *gimmick.object().Get<engine::BoxCollider>();
}

TEST(Gimmicks, ACrackCarriesTheCarThatWakesItStandsStillInAPauseAndComesBack) {
    SmallMap map;
    // The crack fills the gap, at 2 + 1 = 3 blocks ahead, and the pause sign comes at 6.
    Plate(map, Gimmick(map.Road(2).Gap(1), "GR_C04_IceRoad")).Road(3).Sign("P_Sign_05_Pause").Road(2).Finish();
    StageRun run(map);
    const SimpleGimmickBlock& crack = *StageRun::Near<SimpleGimmickBlock>(Ahead(3));
    run.DriveTo(Ahead(3));
    ASSERT_TRUE(crack.started);
    // RunSeconds counts the real clock, which goes on in a pause; the block's own count does not,
    // so its box still carries.
    Game.SetPaused(true);
    RunSeconds(1);
    Game.SetPaused(false);
    EXPECT_TRUE(BoxOf(crack).enabled());

    StopAt(run, Ahead(6));
    EXPECT_FALSE(BoxOf(crack).enabled());
    ASSERT_TRUE(run.Until([&] { return !crack.started; }, 2));
    RunFrames(2);
    EXPECT_TRUE(BoxOf(crack).enabled());
    EXPECT_THAT(crack.object().FindChild("Slab")->position(), IsAt(Ahead(3)));
    EXPECT_THAT(crack.object().FindChild("Slab")->scale(), IsAt(Vec3(1)));
}

TEST(Gimmicks, ABlockSlidesWhileItStillCarriesAndMayGoForGood) {
    StageRun run([] {
        SmallMap map;
        Gimmick(map.Road(1), "GR_C04_IceRoad", 2);
        return map.Road(9).Finish();
    }());
    const Ref<SimpleGimmickBlock> block = StageRun::Near<SimpleGimmickBlock>({});
    block->colliderMoveAmount = {0, -1, 0};
    block->colliderToggleAfterSecond = 1;
    block->destroyAfterSecond = 1.5f;
    block->OnSignTriggerStart();
    // Frames last 1/60 s, so 30 make half a second. The second start must change nothing: 32 more
    // reach 62 frames, past 1 s from the first start but just 0.53 s from the second, and the last
    // 30 reach 92, past 1.5 s.
    RunFrames(30);
    block->OnSignTriggerStart();
    EXPECT_THAT(BoxOf(*block).center(), IsAt(Vec3(0, -1, 0)));
    EXPECT_TRUE(BoxOf(*block).enabled());
    RunFrames(32);
    EXPECT_FALSE(BoxOf(*block).enabled());
    RunFrames(30);
    EXPECT_FALSE(block);
}

TEST(Gimmicks, ASwitchBringsTheGateAndFlipsEverythingThatItLists) {
    SmallMap map;
    map.Road(2);
    // The two calls may run in either order; each returns the uid of its own record, so the list
    // holds both ways.
    const std::string beside = fmt::format("{},{}", Gimmick(map, "GM_C00_Lamp", 1), Gimmick(map, "GM_C00_Barrier", 2));
    const std::string fake = Gimmick(map, "GR_C05_GearRoad_Fake", -2);
    const std::string gate = map.Put({'q', "GR_C05_GearRoad", "", {0, 0, 3}}).lastUid();
    // Uid 1 is the first road block that SmallMap's constructor lays.
    map.Sign("P_Sign_21_ToggleTrigger", fmt::format("ST,0,,{},{},1", gate, beside));  // and a road block, in vain
    map.Put({.code = 'm', .name = "P_Sign_21_ToggleTrigger", .tail = "ST,1,," + fake, .turn = 2});
    StageRun run(map.Road(2).Gap(1).Road(1).Finish());
    const SwitchGimmickBlock& bridge = *StageRun::Near<SwitchGimmickBlock>(Ahead(5));
    // The car heads along -z, so its right is -x: the trap, put at -2 to the right, stands at x =
    // 2.
    SwitchGimmickBlock& trap = *StageRun::Near<SwitchGimmickBlock>({2, 0, -2});
    EXPECT_TRUE(!BoxOf(bridge).enabled() && BoxOf(trap).enabled());

    ASSERT_TRUE(run.Until([&] { return bridge.isOn; }));
    EXPECT_TRUE(BoxOf(bridge).enabled() && BoxOf(trap).enabled()) << "the one carries at once, the other as it sinks";
    // The trap is still sinking, so this call has no effect, and its box is off by the time the
    // car reaches the bridge.
    trap.OnSignTriggerToggle(true);
    EXPECT_TRUE(StageRun::Near<GimmickEffectToggle>({})->onState->activeSelf());
    EXPECT_TRUE(StageRun::Near<GimmickEffectAnimationStateToggle>({})->anim->IsPlaying("Lift"));

    run.DriveTo(Ahead(5));
    EXPECT_FALSE(BoxOf(trap).enabled()) << "a toggle in the middle of another is ignored";
    EXPECT_NEAR(run.carPosition().y, 0, 0.05f);

    trap.hasActiveDuration = true;
    // With a duration the box is still off right after the call and comes on within 0.3 s.
    trap.OnSignTriggerToggle(true);
    EXPECT_FALSE(BoxOf(trap).enabled());
    RunSeconds(0.3);
    EXPECT_TRUE(BoxOf(trap).enabled());
    EXPECT_THAT(BoxOf(trap).center(), IsAt(Vec3(0, -0.5f, 0)));
}

TEST(Gimmicks, AShowIdlesAgainOrGoesAndAPlateOutlivesItsTargets) {
    PutContent("templates/GameKit/GimmickEffect/GM_Once.yaml", R"(
components:
  GimmickEffectAnimation: {anim: ., animName: Go, destroyAfterSecond: 0.3}
  CTSAnimation:
  ClipPlayer: {playOnEnable: false, clips: {Go: {tracks: {scale: {0: 1, 1: 0}}}}})");
    SmallMap map;
    map.Road(1);
    const std::string shows = fmt::format("{},{}", Gimmick(map, "GM_Once", 1), Gimmick(map, "GM_C00_Alert", -1));
    // The second plate, at 1 + 6 = 7, lists a uid whose object is gone by then, and must still
    // wake the alert.
    Plate(Plate(map, shows).Road(6), shows);
    StageRun run(map.Road(8).Finish());
    const Ref<GimmickEffectAnimation> once = StageRun::Near<GimmickEffectAnimation>({});
    const Ref<GimmickEffectAnimationState> alert = StageRun::Near<GimmickEffectAnimationState>({});

    run.DriveTo(Ahead(0.7f));
    EXPECT_TRUE(once->anim->IsPlaying("Go") && alert->anim->IsPlaying("Warn"));
    ASSERT_TRUE(run.Until([&] { return alert->anim->IsPlaying("Idle"); }, 2));
    EXPECT_FALSE(once);

    // Set between the two plates, so that the second showing ends with the object's removal.
    alert->actionAfterPlay = TYPE_ACTION_AFTER_PLAY::destroy;
    EXPECT_TRUE(run.Until([&] { return !alert; }, 3));
}

TEST(Gimmicks, TheFarmsShowsPlayAtAPlate) {
    SmallMap map;
    map.Road(2);
    Plate(map, fmt::format("{},{}", Gimmick(map, "GM_C01_001_Birds", 1), Gimmick(map, "GM_C01_002_House", -2)));
    StageRun run(map.Road(9).Finish());
    const auto birds = StageRun::Near<GimmickEffectAnimationState>({-1, 0, -2});
    const auto house = StageRun::Near<GimmickEffectAnimationState>({2, 0, -2});
    run.DriveTo(Ahead(2));
    EXPECT_TRUE(birds->anim->IsPlaying("Fly") && house->anim->IsPlaying("Jump"));
    EXPECT_TRUE(run.Until([&] { return !birds && house->anim->IsPlaying("Doze"); }, 4));
}

TEST(Gimmicks, APlateForStayingFiresOnceAVisitAndCountsNoPause) {
    SmallMap map;
    map.Road(2).Sign("P_Sign_05_Pause");
    // The plate wants a stay of 1 s and the alert adds its delay of 0.1 s: 0.7 s is too short,
    // while 0.7 + 0.4 is past 1.1. The second spent in the pause does not count.
    map.Sign("P_Sign_20_StartTrigger", "SS,stay,1," + Gimmick(map, "GM_C00_Alert", 1));
    StageRun run(map.Road(2).Finish());
    GimmickEffectAnimationState& alert = *StageRun::Near<GimmickEffectAnimationState>({});
    alert.delay = 0.1f;
    StopAt(run, Ahead(1.5f));
    Game.SetPaused(true);
    RunSeconds(1);
    Game.SetPaused(false);

    EXPECT_FALSE(run.Until([&] { return alert.started; }, 0.7));
    EXPECT_TRUE(run.Until([&] { return alert.started; }, 0.4));
    RunSeconds(0.2);
    // 1.2 s would be enough for another 1.1, yet the car has not left the plate.
    EXPECT_FALSE(run.Until([&] { return alert.started; }, 1.2));
}

TEST(Gimmicks, PlanksFallBehindTheCarThatTheyCount) {
    SmallMap map;
    Gimmick(map.Road(1).Gap(1), "GR_C00_FallRoad");
    map.Road(1).Gap(1).Put({.code = 'q', .name = "GR_C00_FallRoad", .turn = 2});
    map.Road(1).Gap(1).Put({.code = 'q', .name = "GR_C00_FallRoad", .turn = 2});
    Gimmick(map.Road(1).Gap(1), "GR_C00_FallRoad");
    StageRun run(map.Road(5).Finish());
    const auto at = [](float blocks) { return StageRun::Near<SignRoadTrigger>(Ahead(blocks)); };
    const Ref<SignRoadTrigger> plain = at(2), oneWay = at(4), bothWays = at(6), sturdy = at(8);
    // Both middle planks are turned round against the car: with dir4 the plank stays, with axis it
    // falls all the same. The sturdy one would need a second touch.
    oneWay->direction = TYPE_CHECK_DIRECTION::dir4;
    bothWays->direction = TYPE_CHECK_DIRECTION::axis;
    oneWay->checkDirection = bothWays->checkDirection = true;
    sturdy->hitCountMax = 2;

    // The falling road is looked at first, as plain is gone by the end of the run.
    EXPECT_TRUE(run.Until([&] { return plain->road->position().y < -1; }));
    ASSERT_TRUE(run.Until(Event::GAME_END));
    EXPECT_TRUE(!plain && oneWay && !bothWays && sturdy);
    EXPECT_EQ(sturdy->touchCount, 1);
}

}  // namespace
