/*
 * Drives a car over small tracks and taps at chosen places to see what the signs make of it:
 * turns, stops, warps, gifts, flags and the doors at both ends. Game.triggeredSign is the state
 * they share: it holds the sign that the car is in, and TapShortOf hands the tap to it directly.
 * The outcome is read from the events that the run has recorded, from the state objects of the
 * signs and from the car's parameters.
 */
#include "engine/render/ParticleSystem.h"
#include "model/events/EventDispatcher.h"
#include "play/car/records/RoadPathChecker.h"
#include "track/TrackTesting.h"
#include "track/signs/SignFever.h"
#include "track/signs/SignPause.h"
#include "track/signs/SignTeleport.h"
#include "track/signs/SignTurn.h"
#include "track/signs/stations/PlimDoor.h"
#include "track/signs/stations/SignCheck.h"
#include "track/signs/stations/SignEnd.h"
#include "track/signs/stations/SignStart.h"

namespace {

using testing::ElementsAre;

// Taps with the car set down exactly so far before the middle of the sign that it is in.
void TapShortOf(StageRun& run, Vec3 sign, float distance) {
    // The sign has to be the triggered one before the car is moved.
    ASSERT_TRUE(run.Until([&] { return Game.triggeredSign && Game.triggeredSign->pos() == sign; }));
    // The car comes from larger z, so a positive distance is short of the middle and a negative
    // one past it. No frame runs between this and the action, so the distance judged is exactly
    // the one given.
    run.car().object().SetPosition(sign + Vec3(0, run.carPosition().y, distance));
    Game.triggeredSign->OnSignAction(run.car());
}

TEST(Signs, EveryTurnSignLeadsTheCarItsWay) {
    SmallMap map;
    std::vector<std::pair<Vec3, int>> corners;
    const std::pair<int, const char*> turns[] = {
        {1, "P_Sign_02_TurnCW"}, {-1, "P_Sign_01_TurnCCW"}, {-1, "P_Sign_08_Turn"}, {2, "P_Sign_03_Turn180"}};
    for (const auto& [quarters, sign] : turns) {
        map.Road(3).Turn(quarters, sign);
        // Taken after the turn, when the pen is at the corner and already has the heading that the
        // car should leave with.
        corners.emplace_back(map.here(), map.heading());
    }
    // The last sign turns the pen back along its own road, so the first place ahead already has a
    // block and is skipped.
    StageRun run(map.Gap(1).Finish());

    for (const auto& [corner, heading] : corners) {
        run.TapAt(corner);
        EXPECT_EQ(run.car().ctlParam->move->dirIdx, heading);
        EXPECT_TRUE(StageRun::Near<SignTurn>(corner)->stateGreat->activeSelf());
    }
    EXPECT_EQ(run.Count(Event::TURN), 4);
    // The checker moves on by one for each corner taken.
    EXPECT_EQ(run.car().roadPathChecker->pathIdx(), 4);
}

TEST(Signs, SparkleOnlyAtAHighQuality) {
    StageRun run(SmallMap().Road(9).Finish());
    const Ref<Object> sign = Object::Create("Sign"), sparks = Object::Create("Sparks", sign);
    sparks->Add<engine::ParticleSystem>();
    sign->Add<SignFever>();
    for (const auto& [quality, isShown] :
         {std::pair{UserStorage::QUALITY_NORMAL, false}, {UserStorage::QUALITY_HIGH, true}}) {
        G.DispatchEvent(EventCreator::ChangeGameQuality(quality));
        // The child object itself is switched, not just what its particle system emits.
        EXPECT_EQ(sparks->activeSelf(), isShown);
    }
}

TEST(Signs, ATurnIsJudgedByItsDistanceFromTheMiddle) {
    StageRun run(SmallMap().Road(2).Sign("P_Sign_08_Turn").Road(3).Finish());
    SignTurn& sign = *StageRun::Near<SignTurn>(Ahead(2));
    sign.distGreat = 0.5f;
    // Makes a bad tap cost one energy, which the loop checks.
    sign.hasDamage = true;
    EActionEvent heard;
    G.ED->AddEventListener<EActionEvent>(Event::TURN, [&](const EActionEvent& event) { heard = event; });
    // The accuracy is the distance in tenths of distGreat, rounded, times this score, and at most
    // 100. For 0.375 of 0.5 that is 7.5, rounded to 8, times 12: 96. For 0.6 the product is beyond
    // 100 and is cut.
    Game.scores.at(TYPE_SCORE::turnAccuracy).score = 12;

    using enum ACTION_RESULT;
    // A scale of 0.5 lifts a tap at 0.25 from good to great but leaves its accuracy at 60. The
    // last two rows raise a bad tap to great, by probability and by fever; a tap that is great by
    // itself does not count as raised, even at a probability of 1.
    const struct {
        float distance, actionScale, perfectProb;
        bool fever;
        ACTION_RESULT result;
        int accuracy;
        bool isRaised;
    } cases[] = {
        {0, 0, 1, false, great, 0, false},         {-0.2f, 0, 0, false, great, 48, false},
        {0.25f, 0, 0, false, good, 60, false},     {0.375f, 0, 0, false, bad, 96, false},
        {0.25f, 0.5f, 0, false, great, 60, false}, {0.6f, 0.5f, 0, false, good, 100, false},
        {0.6f, 0, 1, false, great, 100, true},     {0.6f, 0, 0, true, great, 100, true},
    };
    ParamControl& car = *run.car().ctlParam;
    for (const auto& tap : cases) {
        SCOPED_TRACE(&tap - cases);
        // A sign that has had its tap turns the next one into a jump, so it is reset for each row.
        sign.ClearActionState();
        car.setting->actionScale = tap.actionScale;
        car.setting->actionPerfectProb = tap.perfectProb;
        // The fever outlasts the tap, which is why its row has to be the last.
        if (tap.fever) run.car().OnSign_Fever(1);
        const int energy = car.energy->remains;
        TapShortOf(run, Ahead(2), tap.distance);

        EXPECT_EQ(std::tuple(heard.result, heard.result10, heard.isPerfectAction),
                  std::tuple(tap.result, tap.accuracy, tap.isRaised));
        EXPECT_EQ(energy - car.energy->remains, tap.result == bad ? 1 : 0);
        EXPECT_EQ(sign.stateGood->activeSelf(), tap.result == good);
        EXPECT_FALSE(sign.stateNormal->activeSelf());
    }
}

TEST(Signs, ATapIsAJumpOnASignForAnotherHeadingOrOneThatHasHadItsTap) {
    SmallMap map;
    // The signs stand at 2, 6 and 10.
    map.Road(2).Sign("P_Sign_02_TurnCW").Road(4).Sign("P_Sign_08_Turn").Road(4).Sign("P_Sign_99_DummyBox");
    StageRun run(map.Road(3).Finish());
    run.TapAt(Ahead(2));
    // At 5.7 the car is already in the zone of the sign at 6 and stays there long enough for the
    // second tap, which finds the sign used and becomes a jump.
    run.TapAt(Ahead(5.7f));
    run.Tap();
    run.TapAt(Ahead(10));
    EXPECT_THAT(run.Only({Event::TURN, Event::JUMP}), ElementsAre(Event::JUMP, Event::TURN, Event::JUMP, Event::JUMP));
}

TEST(Signs, AStopHoldsTheCarFromItsVeryEdgeUntilTheNextTap) {
    StageRun run(SmallMap().Road(3).Sign("P_Sign_05_Pause").Road(3).Finish());
    const auto zone = StageRun::Near<SignPause>(Ahead(3))->object().Get<engine::BoxCollider>();
    // Kept to check that the zone has its old size again once the car is let go.
    const Vec3 size = zone->size();
    // The sign's block ends at 3.5, so the car's middle is already beyond it while the sign still
    // holds.
    StopAt(run, Ahead(3.6f));
    const Vec3 place = run.carPosition();
    RunSeconds(0.5);
    EXPECT_THAT(run.carPosition(), IsAt(place));

    run.Tap();
    EXPECT_FALSE(Game.carPaused);
    EXPECT_EQ(zone->size(), size);
    EXPECT_TRUE(run.Until(Event::GAME_END));
    // The tap that lets the car go must not be a jump as well.
    EXPECT_EQ(run.Count(Event::JUMP), 0);
}

TEST(Signs, AWarpFliesToAnExitThatComesLaterInTheText) {
    SmallMap map;
    // The object expression is evaluated before the arguments, so lastUid is that of the second
    // road block, say n. The pad becomes n + 1, the block after the gap n + 2 and the exit n + 3.
    // A record put in between would shift the target.
    map.Road(2).Sign("P_Sign_04_Transport", fmt::format("JS,{}", std::stoi(map.lastUid()) + 3));
    map.Gap(5).Road(1).Sign("P_Sign_04_TransportTarget").Road(2).Finish();
    StageRun run(map);
    run.TapAt(Ahead(2));
    SignTeleport& pad = *StageRun::Near<SignTeleport>(Ahead(2));
    EXPECT_TRUE(pad.statePress->activeSelf());
    pad.ClearActionState();
    EXPECT_FALSE(pad.statePress->activeSelf());
    // The gap of five has no road, so an end without a revive means that the car has flown across.
    EXPECT_TRUE(run.Until(Event::GAME_END, 6));
    EXPECT_EQ(run.Count(Event::BATTERY_REVIVE), 0);
}

TEST(Signs, NitroAndChargeGiveByFixedBounds) {
    // The bound for a gift of one lies between 0.37 and 0.38; at 0.14 the gift is two.
    const std::tuple<float, int> taps[] = {{0.38f, 0}, {0.37f, 1}, {0.14f, 2}};
    StageRun run(SmallMap().Road(2).Sign("P_Sign_12_Charge").Road(3).Sign("P_Sign_13_Nitro").Road(3).Finish());
    ParamControl& car = *run.car().ctlParam;
    // On a turn sign a scale above 0 is more lenient; here it must change nothing.
    car.setting->actionScale = 1;
    for (const auto& [distance, gift] : taps) {
        car.energy->remains = 2;
        TapShortOf(run, Ahead(2), distance);
        EXPECT_EQ(car.energy->remains, 2 + gift);
    }
    // The tap that gives nothing has to come first, while no fever is active. The last one expects
    // a duration of 2 and not 1 + 2, so a new gift replaces the old.
    for (const auto& [distance, gift] : taps) {
        TapShortOf(run, Ahead(5), distance);
        EXPECT_FLOAT_EQ(car.fever->active ? car.fever->duration : 0, gift);
    }
}

TEST(Signs, TheCentreSignBringsTheCarBackToTheMiddleOfItsLane) {
    SmallMap map;
    const Vec3 corner = map.Road(2).Right().here();
    const Vec3 centre = map.Road(3).Sign("P_Sign_19_Center").here();
    StageRun run(map.Road(3).Finish());
    // Turning 0.15 early puts the car beside the middle of the new lane.
    run.TapAt(corner + Vec3(0, 0, 0.15f));
    // After the right turn the car drives towards negative x, so 0.8 more in x is short of the
    // sign.
    run.DriveTo(centre + Vec3(0.8f, 0, 0));
    // Sets the error to exactly 0.15, whatever the frame of the tap has made of it.
    run.car().object().SetPosition(engine::WithZ(run.carPosition(), centre.z + 0.15f));
    run.TapAt(centre);
    ASSERT_TRUE(run.Until(Event::GAME_END));
    EXPECT_NEAR(run.carPosition().z, centre.z, 0.01f);
}

TEST(Signs, OnlyTheLastFlagIsUpAndNoneCanBeJumpedOver) {
    StageRun run(SmallMap().Road(2).Flag().Road(3).Sign("P_Sign_10_CheckPoint_R").Road(3).Finish());
    // Two taps a quarter of a second apart keep the car in the air over the flag at 5, which must
    // count all the same.
    run.TapAt(Ahead(3.8f));
    RunSeconds(0.25);
    run.Tap();
    run.TapAt(Ahead(7));
    ASSERT_TRUE(StageRun::Near<SignCheck>(Ahead(5))->aniOn->activeSelf());
    // Raising the second flag has lowered the first.
    EXPECT_TRUE(StageRun::Near<SignCheck>(Ahead(2))->aniOff->activeSelf());
    EXPECT_THAT(run.Only({Event::CHECK_POINT_LEFT_ON, Event::CHECK_POINT_RIGHT_ON}),
                ElementsAre(Event::CHECK_POINT_LEFT_ON, Event::CHECK_POINT_RIGHT_ON));
    EXPECT_TRUE(run.Until(Event::GAME_END));
}

TEST(Signs, EitherDoorHasPutTheCarOnTheStartBeforeTheCountdownEnds) {
    for (const auto& [stage, door] : {std::pair(1, "P_Plimdoor002"), std::pair(2, "P_Plimdoor001")}) {
        RestartSession();
        // Stopping at GAME_READY leaves the rest of the countdown to be watched.
        StageRun run(SmallMap().Road(5).Finish(), {.stage = stage}, Event::GAME_READY);
        const TrackManager& track = *run.mode().mgrTrack;
        EXPECT_EQ(track.startDoor()->object().name, door);

        Vec3 lastPlace;
        // The comma makes the lambda note the place and return false, so lastPlace is from the
        // last frame before the game is ready. The car must already be on the start then, not be
        // put there by the end of the countdown.
        ASSERT_TRUE(run.Until([&] { return Game.isReady() || (lastPlace = run.carPosition(), false); }));
        EXPECT_THAT(lastPlace, IsAt(Vec3(0)));
        EXPECT_TRUE(run.car().modelTransform->activeInHierarchy());
        EXPECT_FALSE(track.startDoor()->object().FindBelow("Hut")->activeSelf()) << "it would hide the car";

        // The two places enclose 2.5, half of the five blocks, where the start sign goes.
        run.DriveTo(Ahead(2.35f));
        EXPECT_TRUE(track.startSign->object().activeSelf());
        run.DriveTo(Ahead(2.65f));
        EXPECT_FALSE(track.startSign->object().activeSelf());
        EXPECT_TRUE(track.endDoor()->animModel->IsPlaying("Wait"));

        run.DriveTo(Ahead(5));
        EXPECT_FALSE(run.car().controlable);
        EXPECT_TRUE(track.endDoor()->animModel->IsPlaying("Finish"));
        ASSERT_TRUE(run.Until(Event::LAP_END));
        // The car rolls 0.65 past the end sign at 5.
        EXPECT_NEAR(run.carPosition().z, -5.65f, 0.1f);
    }
}

}  // namespace
