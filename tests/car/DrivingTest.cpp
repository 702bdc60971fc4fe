/*
 * Drives a car over short roads laid out with SmallMap and checks how it moves: cruising, jumps,
 * turns, slopes, stuns, pushes, steps and gaps. A CarRun takes the finished map, and MeasureLeap
 * times a jump by the engine's clock while it advances the run frame by frame. Results are read
 * partly from the run and partly from the shared Game, so loops that build a new run call
 * RestartSession first. Within a test the order matters, because many checks start from where the
 * one before left the car.
 */
#include "car/CarRun.h"
#include "constants/Constants.h"
#include "engine/time/Time.h"
#include "play/car/records/RoadPathChecker.h"
#include "play/score/ComboParam.h"
#include "play/stage/EffectEnvironment.h"
#include "scenes/effects/AutoRecycleAfterSecond.h"

using enum PlimboEventType;
using testing::ElementsAre;

namespace {

struct Leap {
    float height = 0, length = 0, seconds = 0;
};

/// Taps, again after so many seconds if given, and follows the car until it is down.
Leap MeasureLeap(CarRun& run, float secondTapAfter = 0) {
    const Vec3 from = run.carPosition();
    const double start = engine::Time::Now();
    Leap leap;
    run.Tap();
    // The first tap must already have lifted the car, or the loop ends at once with a height of 0.
    // The limit of 3 seconds stops a car that never lands from hanging the test.
    while (!run.car().isGrounded() && leap.seconds < 3) {
        leap.height = std::max(leap.height, run.carPosition().y - from.y);
        const bool isDue = secondTapAfter > 0 && leap.seconds >= secondTapAfter;
        // A tap takes the place of the plain frame, so time advances by either branch. Clearing
        // secondTapAfter afterwards keeps the second tap from being repeated.
        isDue ? run.Tap() : RunFrames();
        if (isDue) secondTapAfter = 0;
        leap.seconds = static_cast<float>(engine::Time::Now() - start);
    }
    leap.length = glm::distance(from, run.carPosition());
    return leap;
}

float SignedPitch(const CarRun& run) {
    // Brings the angle into -180 to 180, so that a pitch reported as 350 reads as -10 and can be
    // compared with a negative slope.
    return std::remainder(run.car().object().euler().x, 360.f);
}

}  // namespace

TEST(Driving, TheFirstCarHasTheNumbersOfTheStartReply) {
    CarRun run(StraightRoad(12));
    const CarSetting& setting = run.setting();
    EXPECT_NEAR(setting.speedMax, 2.767f, 0.001f);
    EXPECT_FLOAT_EQ(setting.acc, 1.5f);
    EXPECT_THAT(setting.gearAccList, ElementsAre(1.1f, 1, 0.8f, 0.6f, 0.5f));
    EXPECT_THAT(setting.actionPenaltySpeed, ElementsAre(0.3f, 0, 0));
    EXPECT_EQ(setting.feverDuration, 3);
    EXPECT_EQ(setting.feverSpeedMax, 3.33f);
    EXPECT_EQ(Game.carEnergy, 6);
    EXPECT_THAT(TakeComplaints(), testing::IsEmpty());
}

TEST(Driving, APetsSkillIsWorkedIntoTheTopSpeed) {
    CarRun run(StraightRoad(12), {.pet = 8});
    EXPECT_GT(run.setting().speedMaxIncr, 0);
    RunSeconds(0.5);
    // The skill is a share and not an amount: an increase of 0.1 would make 2.767 into about
    // 3.044.
    EXPECT_NEAR(Game.carSpeed, 2.767f * (1 + run.setting().speedMaxIncr), 0.001f);
}

TEST(Driving, CruiseAndJumpsAreTheSameAtEveryFrameRate) {
    for (int rate : FrameRates) {
        SCOPED_TRACE(rate);
        RestartSession();
        CarRun run(StraightRoad(20), {}, rate);
        // Landings are only seen at the end of a frame, so the tolerances for time and length
        // below grow with the length of a frame.
        const float frame = 1.f / static_cast<float>(rate);

        run.UntilAlong(2);
        const float before = run.along();
        RunFrames(rate / 2);
        // Half a second of frames has passed, so twice the distance is the speed in blocks per
        // second.
        EXPECT_NEAR((run.along() - before) * 2, run.setting().speedMax, 0.005f);
        EXPECT_NEAR(Game.carMovedDistance, run.setting().speedMax * frame, 0.001f);

        const Leap single = MeasureLeap(run);
        EXPECT_NEAR(single.height, 0.78f, 0.01f);
        EXPECT_NEAR(single.seconds, 0.594f, frame);
        // A leap of 0.594 seconds and 1.485 blocks means 2.5 blocks per second in the air, hence
        // one frame of error is worth 2.5 * frame.
        EXPECT_NEAR(single.length, 1.485f, 2.5f * frame);

        RunSeconds(0.2);
        // The second tap is meant for the top of the leap, half of 0.594 seconds. Taking off half
        // a frame picks the frame nearest to that moment, where a bare 0.297 could slip to the
        // next one.
        const Leap twice = MeasureLeap(run, 0.297f - frame / 2);
        EXPECT_NEAR(twice.height, 1.54f, 0.02f);
        EXPECT_NEAR(twice.length, 2.53f, 2 * 2.5f * frame);
    }
}

TEST(Driving, ATapActsInItsFrameAndAThirdInTheAirDoesNot) {
    SmallMap map;
    const Vec3 corner = map.Road(8).here();
    CarRun run(map.Right().Road(4).Finish());
    run.UntilAlong(2);

    run.Tap();
    EXPECT_GT(run.carPosition().y, 0.05f);
    RunFrames(10);
    run.Tap();
    RunFrames(10);
    run.Tap();
    // The third tap falls in the same flight as the first two and must leave the count as it is.
    EXPECT_EQ(run.Count(JUMP), 2);

    run.DriveTo(corner);
    const Vec3 before = run.carPosition();
    run.Tap();
    // On the corner a tap turns instead of jumping. The whole step of that frame must go sideways,
    // along negative x, and z must not change any more.
    EXPECT_LT(run.carPosition().x, before.x - 0.04f);
    EXPECT_FLOAT_EQ(run.carPosition().z, before.z);
    EXPECT_EQ(run.Count(JUMP), 2);
}

TEST(Driving, ATapRightAfterALandingIsTheFirstOfTwo) {
    CarRun run(StraightRoad(24));
    run.UntilAlong(2);
    for (int leap = 0; leap < 6; ++leap) {
        // MeasureLeap returns in the frame of the landing and the next call taps at once, so no
        // frame on the ground lies between two leaps. If the landing did not free both taps, the
        // height would stay near the 0.78 of a single jump. Six leaps of about 2.5 blocks from
        // block 2 end near 17, well within the road.
        EXPECT_NEAR(MeasureLeap(run, 0.3f).height, 1.54f, 0.02f) << leap;
    }
}

TEST(Driving, IsFeltInTheHand) {
    SmallMap map;
    const Vec3 corner = map.Road(7).Coin().Road(2).here();
    CarRun run(map.Right().Road(4).Obstacle("PO_T1_001_Cone").Road(9).Finish());
    run.UntilAlong(2);
    MeasureLeap(run, 0.3f);
    run.TapAt(corner);
    // Two taps, a coin and a turn have happened, in that order: the leap from block 2 covers about
    // 2.5 blocks and is over before the coin.
    EXPECT_THAT(run.vibrations, ElementsAre("light", "medium", "light", "medium"));

    run.vibrations.clear();
    ASSERT_TRUE(run.Until(HIT_OBSTACLE));
    EXPECT_THAT(run.vibrations, ElementsAre("failure", "failure")) << "for the energy and the speed";

    run.vibrations.clear();
    run.car().OnSign_Fever(1);
    RunSeconds(1.2);
    EXPECT_THAT(run.vibrations, ElementsAre("light", "light", "light"));
}

TEST(Driving, AnEarlyOrLateTurnEndsInTheLaneAndABadOneCostsSpeed) {
    const struct {
        float late;  // blocks
        float speedKept;
    } cases[] = {{0, 1}, {-0.3f, 1}, {0.3f, 1}, {-0.55f, 0.7f}, {0.55f, 0.7f}};
    for (const auto& [late, speedKept] : cases) {
        SCOPED_TRACE(late);
        RestartSession();
        SmallMap map;
        const Vec3 corner = map.Road(4).here();
        CarRun run(map.Left().Road(6).Finish());
        // Moves the tap along the first heading, so -0.3 taps 0.3 blocks before the corner and 0.3
        // as far behind it.
        run.TapAt(corner + Constants::DIRECTIONS[0] * late);

        EXPECT_NEAR(run.param().move->speed, run.setting().speedMax * speedKept, 0.001f);
        RunSeconds(0.3);
        // The car may keep at most 0.2 of its error. Tapped 0.3 late, it first runs 0.3 off the
        // new lane's middle and is then drawn back to 0.2; forward is negative z, hence the minus.
        EXPECT_NEAR(run.carPosition().z, corner.z - std::clamp(late, -0.2f, 0.2f), 0.03f);
        EXPECT_NEAR(run.car().object().euler().y, 270, 0.01f);
        if (speedKept == 1) continue;
        // Reached only after a bad turn. The lost speed still shows 0.3 seconds later: the leap
        // covers 0.95 blocks where one at full speed covers 1.485.
        EXPECT_NEAR(MeasureLeap(run).length, 0.95f, 0.03f);
    }
}

TEST(Driving, GreatTurnsInARowRaiseTheTopSpeedAndLeadAlongThePath) {
    SmallMap map;
    std::vector<Vec3> corners;
    for (int turn = 0; turn < 4; ++turn) {
        corners.push_back(map.Road(3).here());
        // Right and left alternate, so the road climbs like stairs and after four turns has its
        // first heading again, on which the end position below relies.
        turn % 2 ? map.Left() : map.Right();
    }
    CarRun run(map.Road(6).Finish());
    for (Vec3 corner : corners) run.TapAt(corner);
    EXPECT_EQ(run.Count(TURN), 4);
    // Four turns make only three combos, as the first one has none before it to follow.
    EXPECT_EQ(run.Count(COMBO), 3);
    RunSeconds(0.6);
    EXPECT_NEAR(Game.carSpeed, run.setting().speedMax + 8.f / 30, 0.001f);

    run.param().combo->count = 400;
    // Three combos add 8/30, about 0.27. At that rate 400 would add more than 35, so the 1.6 shows
    // that the gain is limited.
    EXPECT_NEAR(run.param().move->speedMax(), run.setting().speedMax + 1.6f, 0.001f);

    RoadPathChecker& path = *run.car().roadPathChecker;
    path.SetPathIndex(1);
    EXPECT_EQ(path.pos(), corners[1]);
    const float earlier = path.score();
    // An index past the end is not an error: the checker settles on the end of the path, one block
    // short of where the map stops.
    path.SetPathIndex(99);
    EXPECT_TRUE(path.isEndPos);
    EXPECT_EQ(path.pos(), map.here() - Constants::DIRECTIONS[0]);
    EXPECT_LT(path.score(), earlier);
}

TEST(Driving, ASignThatSetsTheHeadingTurnsOnlyACarThatLacksIt) {
    CarRun run(StraightRoad(12));
    const Ref<Object> sign = Object::Create("Sign");
    sign->SetPosition(run.carPosition());
    const struct {
        int heading;
        float seconds;
    } cases[] = {{0, 0}, {3, 0.1f}, {1, 0.15f}};
    // Each case starts from the heading that the last one left, so their order matters: 0 to 0
    // needs no swing, 0 to 3 is a quarter turn in 0.1 seconds, and 3 to 1 is a half turn in 0.15.
    for (const auto& [heading, seconds] : cases) {
        // Ends the swing of the case before, so that an active turn below can only come from this
        // sign.
        run.param().turn->Reset();
        run.param().move->speed = run.setting().speedMax;
        sign->SetRotation(Constants::ROTATIONS[heading]);
        run.param().ProcTurn(run.car().object(), *sign, 0, 2, true);
        EXPECT_EQ(run.param().move->dirIdx, heading);
        EXPECT_NEAR(run.param().turn->active ? run.param().turn->swing.duration : 0, seconds, 1e-4f);
    }
    EXPECT_EQ(run.param().combo->count, 2);
}

TEST(Driving, EverySlopeIsClimbedAndDescendedAtItsPitch) {
    for (int quarters = 1; quarters <= 4; ++quarters) {
        SCOPED_TRACE(quarters);
        RestartSession();
        SmallMap map;
        CarRun run(map.Road(2).Slope(3, quarters).Road(3).Slope(3, -quarters).Road(4).Finish(), {},
                   quarters % 2 ? 60 : 30);
        const float angle = SlopeParam::ANGLE_LIST[quarters - 1];

        ASSERT_TRUE(run.UntilAlong(5));
        EXPECT_NEAR(SignedPitch(run), angle, 0.01f);
        // The cosine alone accounts for the longer way along the slope; being below it shows that
        // the climb also slows the car.
        EXPECT_LT(run.param().move->speedFinal, run.setting().speedMax * SlopeParam::ANGLE_COS_LIST[quarters - 1]);
        ASSERT_TRUE(run.UntilAlong(7.5f));
        // Three blocks of slope rise a quarter each per step: with quarters at 2 the level part
        // lies at 1.5.
        EXPECT_NEAR(run.carPosition().y, 0.75f * static_cast<float>(quarters), 0.02f);
        EXPECT_NEAR(SignedPitch(run), 0, 0.01f);
        ASSERT_TRUE(run.UntilAlong(11));
        EXPECT_NEAR(SignedPitch(run), -angle, 0.01f);
        EXPECT_EQ(run.param().slope->currIdx, -quarters);
        ASSERT_TRUE(run.UntilAlong(12.6f));
        EXPECT_NEAR(SignedPitch(run), 0, 0.01f);
        EXPECT_EQ(Game.carEnergy, 6);
    }
}

TEST(Driving, TheLongestFrameCarriesTheFastestCarThroughNothing) {
    constexpr int Coins = 8;
    SmallMap map;
    map.Road(3);
    for (int coin = 0; coin < Coins; ++coin) map.Road(1).Coin();
    map.Road(1).Flag().Road(2).Rise(-4).Road(9);
    const Vec3 corner = map.here();
    CarRun run(map.Right().Road(4).Finish(), {}, FrameRates[0]);
    // At 30 frames a second, for example, this is 0.27 blocks in one step, so coins, flag, corner
    // and the floor after the drop must be found along the step and not just at its end.
    run.param().move->SetLockSpeed(8);  // more than any car has with every combo and Fever

    ASSERT_TRUE(run.Until([&] { return bool(Game.triggeredSign); }));
    run.Tap();
    EXPECT_EQ(run.Count(COIN), Coins);
    EXPECT_EQ(run.Count(CHECK_POINT), 1);
    EXPECT_EQ(run.Count(TURN), 1);
    EXPECT_NEAR(run.carPosition().y, corner.y, 0.02f);
    EXPECT_TRUE(run.Until(GAME_END));
    EXPECT_EQ(Game.carEnergy, 6);
}

TEST(Driving, StunReverseAndPushesLastTheirTime) {
    CarRun run(StraightRoad(12));
    run.UntilAlong(3);
    StatusParam& status = *run.param().status;

    status.SetStun(2);
    // The later stun replaces the longer one. The car still stands after 0.4 seconds and drives by
    // 0.7, which a stun of 2 seconds would not allow.
    status.SetStun(0.5f);
    const Vec3 stunnedAt = run.carPosition();
    run.Tap();
    RunSeconds(0.4);
    EXPECT_EQ(run.carPosition(), stunnedAt);
    EXPECT_EQ(run.Count(JUMP), 0);
    EXPECT_TRUE(status.stunGfx->object().activeInHierarchy());
    RunSeconds(0.3);
    EXPECT_GT(run.along(), -stunnedAt.z);
    EXPECT_FALSE(status.stunGfx->object().activeInHierarchy());

    const float before = run.along();
    status.SetReverse(0.3f);
    EXPECT_FALSE(run.car().feverAvailable());
    run.Until([&] { return !status.isReverse(); });
    // Backing up for 0.3 seconds at 2.767 makes about 0.83 blocks; the tolerance leaves room for
    // the frames at either end.
    EXPECT_NEAR(run.along(), before - 0.3f * run.setting().speedMax, 0.15f);

    run.param().effect->AddPushOffset(1, {2, 0, 0}, true);
    RunSeconds(0.3);
    // However strong the push, the car is only 0.2 from the middle, the same bound that a turn
    // keeps.
    EXPECT_NEAR(run.carPosition().x, 0.2f, 0.001f);
    run.param().effect->ClearPushOffset(1);
    run.car().DoAction_Center();
    RunSeconds(0.2);
    EXPECT_NEAR(run.carPosition().x, 0, 0.001f);
    run.car().OnSign_Align(0, 0, 0, 1);
    RunSeconds(0.4);
    EXPECT_NEAR(run.carPosition().x, -0.2f, 0.001f);
}

TEST(Driving, AStepHoldsTheCarUntilItJumps) {
    SmallMap map;
    CarRun run(map.Road(3).Rise(0.5f).Road(5).Finish());
    ASSERT_TRUE(run.Until([&] { return run.car().hitStatus.forwardHit; }));
    // The balloon comes after about two seconds of being held: it is not yet there at 1.9 and is
    // there by 2.2.
    RunSeconds(1.9);
    EXPECT_FALSE(run.car().gfxBalloon->activeSelf());
    RunSeconds(0.3);
    EXPECT_TRUE(run.car().gfxBalloon->activeSelf());

    run.Tap();
    EXPECT_FALSE(run.car().gfxBalloon->activeSelf());
    EXPECT_TRUE(run.Until(GAME_END));
}

TEST(Driving, AGapOfOneForgivesAnEarlyTapAndOneJustOverTheEdge) {
    for (int rate : {30, 144}) {
        // A single leap covers about 1.485 blocks, so the early tap comes down near 6.2 and the
        // late one near 7.4.
        for (float takeOff : {4.75f, 5.9f}) {
            RestartSession();
            SmallMap map;
            CarRun run(map.Road(5).Gap(1).Road(4).Finish(), {}, rate);
            run.TapAt({0, 0, -takeOff});
            EXPECT_TRUE(run.UntilAlong(8));
            EXPECT_EQ(Game.carEnergy, 6) << takeOff << " at " << rate;
        }
    }
}

TEST(Driving, ATurnEndsAGlideToTheMiddleOfTheLane) {
    SmallMap map;
    const Vec3 centre = map.Road(5).Sign("P_Sign_19_Center").here();
    const Vec3 corner = map.Road(2).here();
    CarRun run(map.Right().Road(5).Finish());
    run.DriveTo(centre + Constants::DIRECTIONS[0] * 0.5f);
    run.param().move->speed = 0.6f;  // the slower the car, the longer the glide
    run.Tap();
    run.TapAt(corner);
    ASSERT_EQ(run.Count(TURN), 1);

    RunSeconds(0.5);
    // A glide that outlived the turn would go on pulling towards a point on the old lane. The
    // bound is the 0.2 that a turn may leave, with a little margin.
    EXPECT_NEAR(run.carPosition().z, corner.z, 0.21f);
    EXPECT_TRUE(run.Until(GAME_END));
    EXPECT_EQ(Game.carEnergy, 6);
}

TEST(Driving, TheFloorProbesTellTheHeightAndForgiveAnEdge) {
    SmallMap map;
    CarRun run(map.Road(5).Gap(4).Road(2).Finish());
    EXPECT_EQ(run.car().CalcJumpHeight(), 0);
    run.Tap();
    RunSeconds(0.2);
    EXPECT_FALSE(run.car().OnGrounded());
    EXPECT_NEAR(run.car().CalcJumpHeight(), run.carPosition().y, 0.001f);

    run.car().object().SetPosition({0, 0.03f, -5.7f});
    EXPECT_FALSE(run.car().isGrounded());
    // At the same spot the two answers differ: OnGrounded reaches a little past the edge, and 0.1
    // blocks farther on it gives up as well.
    EXPECT_TRUE(run.car().OnGrounded());
    run.car().object().SetPosition({0, 0.03f, -5.8f});
    EXPECT_FALSE(run.car().OnGrounded());
    // With no floor below the height is also 0, so 0 alone does not tell a car on the road from
    // one above a gap.
    EXPECT_EQ(run.car().CalcJumpHeight(), 0);
}
