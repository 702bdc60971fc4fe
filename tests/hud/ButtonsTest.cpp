/*
 * Checks how presses of keys, buttons and the bare screen turn into jumps, answers to signs and
 * Fevers. The tests drive a StageRun along a road, send it input and count the events it has
 * recorded. The rule behind the sign tests is that one press does one thing: a waiting sign takes
 * it, and only the next one jumps.
 */
#include "hud/OnTheRoad.h"
#include "play/controls/BtnJump.h"
#include "play/controls/BtnSkill.h"
#include "track/items/abilities/AbilityManager.h"

namespace {

TEST(JumpButton, ActsInTheFrameOfThePressByKeyByButtonAndAnywhereOnTheScreen) {
    StageRun run = OnAStraight();
    // The last way presses the skill button, which this test does not charge, and it must jump
    // like any other spot on the screen.
    const std::function<void()> ways[] = {[] { Strike(Key::space); }, [] { Click("btnJump"); },
                                          [] { Click("lblScore"); }, [] { Click("btnSkill"); }};
    for (int jumps = 0; const auto& tap : ways) {
        RunSeconds(0.8);
        const float ground = run.carPosition().y;
        tap();
        EXPECT_EQ(run.Count(JUMP), ++jumps);
        EXPECT_GT(run.carPosition().y, ground) << "the car has moved in that frame too";
    }
}

TEST(JumpButton, ActsOnASignOnceAndThenJumps) {
    SmallMap map;
    // The position is read off while the map ends there, before the turn and the rest of the road
    // are added.
    const Vec3 corner = map.Road(4).here();
    StageRun run(map.Right().Road(8).Finish(), {.stage = 2});
    run.TapAt(corner);
    EXPECT_THAT(run.Only({TURN, JUMP}), ElementsAre(TURN));
    run.Tap();
    EXPECT_THAT(run.Only({TURN, JUMP}), ElementsAre(TURN, JUMP));
}

TEST(JumpButton, TwoQuickClicksAreTwoPressesEvenBesideARestingFinger) {
    SmallMap map;
    const Vec3 corner = map.Road(4).here();
    StageRun run(map.Right().Road(8).Finish(), {.stage = 2});
    engine::Input::Post({.kind = engine::InputEvent::Kind::pointerDown, .position = {5, 5}, .finger = 1});
    run.DriveTo(corner);
    Click("btnJump");
    EXPECT_THAT(run.Only({TURN, JUMP}), ElementsAre(TURN));
    Click("btnJump");
    EXPECT_THAT(run.Only({TURN, JUMP}), ElementsAre(TURN, JUMP));
}

TEST(JumpButton, TakesTheSecondThumbWhileTheFirstRests) {
    StageRun run = OnAStraight();
    // Thumb 0 is never lifted: it makes jump 1, and thumb 1 beside it must still make jump 2.
    for (int jumps = 1; const int thumb : {0, 1}) {
        RunSeconds(0.8);
        engine::Input::Post({.kind = engine::InputEvent::Kind::pointerDown, .position = {50, 300}, .finger = thumb});
        RunFrames();
        EXPECT_EQ(run.Count(JUMP), jumps++);
    }
}

TEST(JumpButton, StopsOnAPauseSignGoesOnAndThenJumps) {
    SmallMap map;
    const Vec3 stop = map.Road(4).here();
    StageRun run(map.Sign("P_Sign_05_Pause").Road(8).Finish(), {.stage = 2});
    run.TapAt(stop);
    RunSeconds(0.3);
    EXPECT_TRUE(Game.carPaused);
    run.Tap();
    EXPECT_FALSE(Game.carPaused);
    EXPECT_EQ(run.Count(JUMP), 0);
    run.Tap();
    EXPECT_EQ(run.Count(JUMP), 1);
}

TEST(JumpButton, LetsGoOfACarThatAStopHoldsAboveItsZone) {
    SmallMap map;
    const Vec3 stop = map.Road(4).here();
    StageRun run(map.Sign("P_Sign_05_Pause").Road(8).Finish(), {.stage = 2});
    run.TapAt(stop);
    // Lifted by 1.2, the car leaves the sign's zone while it is still held. The tap must free it
    // although no sign is triggered any more.
    run.car().object().SetPosition(stop + 1.2f * engine::Up);
    RunFrames(2);
    ASSERT_FALSE(Game.triggeredSign);
    run.Tap();
    EXPECT_FALSE(Game.carPaused);
}

TEST(JumpButton, AHeldButtonCountsOnceAndAReleaseInAPauseCostsNoTap) {
    StageRun run = OnAStraight();
    RunSeconds(0.5);
    KeyDown(Key::space);
    // A second press while the key is down must not count, nor may the hold repeat the jump within
    // 0.8 seconds.
    Hud().btnJump->FireAction(true);
    RunSeconds(0.8);
    EXPECT_EQ(run.Count(JUMP), 1);

    Game.SetPaused(true);
    // If this release were lost in the pause, the button would still count as held and the next
    // tap would make no jump.
    KeyUp(Key::space);
    Game.SetPaused(false);
    run.Tap();
    EXPECT_EQ(run.Count(JUMP), 2);
}

TEST(JumpButton, IsKeptOutByAPauseABlockScreenABlockingSignAndItsSwitch) {
    StageRun run = OnAStraight();
    RunSeconds(0.5);
    const std::function<void(bool)> bars[] = {
        [](bool on) { Game.SetPaused(on); },
        [](bool on) { (on ? PopupControl::OpenBlockPopup : PopupControl::CloseBlockPopup)(TYPE_BLOCK_SCREEN::normal); },
        [&](bool on) { run.car().blockTouch = on; }, [](bool on) { Hud().ToggleCarControls(!on); }};
    // Four bars with three presses each. The count is read after they are lifted, so a press that
    // was only put off would show up too.
    for (const auto& bar : bars) {
        bar(true);
        Strike(Key::space);
        Click("btnJump");
        Click("lblScore");
        bar(false);
    }
    EXPECT_EQ(run.Count(JUMP), 0);
    run.Tap();
    EXPECT_EQ(run.Count(JUMP), 1);
}

TEST(SkillButton, FiresOnlyWhenChargedByKeyOrMouseAndNeverJumpsWithIt) {
    StageRun run = OnAStraight(60);
    const BtnSkill& button = *Hud().btnSkill;
    run.TapFever();
    EXPECT_FALSE(button.widBtnFullCharge->activeSelf());
    EXPECT_EQ(run.Count(FEVER_START), 0);

    const std::function<void()> ways[] = {[] { Strike(Key::x); }, [] { Click("btnSkill"); }};
    for (int fevers = 0; const auto& press : ways) {
        run.car().mgrAbility->SetFullCharge();
        RunSeconds(0.15);
        EXPECT_TRUE(button.widBtnFullCharge->activeSelf());
        EXPECT_EQ(button.widArsStatus->sprGauge->fillAmount, 1);
        press();
        EXPECT_EQ(run.Count(FEVER_START), ++fevers);
        // The Fever has to end first, so that the second way starts from an uncharged button.
        ASSERT_TRUE(run.Until(FEVER_END));
        EXPECT_FALSE(button.widBtnFullCharge->activeSelf());
    }
    EXPECT_EQ(run.Count(JUMP), 0);

    // Set up again with an empty second argument, the button hides itself.
    Hud().btnSkill->Init(&run.mode(), {});
    EXPECT_FALSE(button.object().activeSelf());
}

}  // namespace
