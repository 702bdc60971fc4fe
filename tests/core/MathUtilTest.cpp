/*
 * Checks random draws, direction and angle arithmetic, jumps and statistics. For most random tests
 * a counting generator replaces the real one, so the expected lists can be worked out by hand.
 * Each installation starts the count at zero, and later draws in the same test carry on from
 * there. Other tests use real seeds to show that a sequence can be repeated.
 */
#include "core/numbers/MathUtil.h"
#include "engine/math/Random.h"
#include "support/Testing.h"

#include <cmath>

namespace {

using namespace Zelkin::MathUtil;
using engine::Vec3;
using testing::ElementsAre;

/// Gives every number of a range in turn.
struct InTurn : Generator {
    // The upper end is exclusive and must exceed min, because the span is the divisor. Int(3, 6)
    // gives 3, 4, 5 and then 3 again.
    int Int(int min, int max) override { return min + draws++ % (max - min); }
    // Cycles through 0, 0.25, 0.5 and 0.75.
    double Double() override { return draws++ % 4 / 4.0; }
    int draws = 0;
};

InTurn& DrawInTurn() {
    Use(std::make_unique<InTurn>());
    // The cast is valid because rnd() hands back the generator just installed.
    return static_cast<InTurn&>(rnd());
}

std::vector<int> Draws(int count, auto draw) {
    std::vector<int> drawn(count);
    std::ranges::generate(drawn, draw);
    return drawn;
}

TEST(Chance, RangesIncludeBothEndsInEitherOrder) {
    DrawInTurn();
    EXPECT_THAT(Draws(4, [] { return RandomRange(5, 3); }), ElementsAre(3, 4, 5, 3));
    DrawInTurn();
    // The ranges lie end to end with lengths 1 and 2, which leaves offsets 0 to 3: these give 1,
    // 2, 11 and 12. Offset 1 is the end of the first range, so 10 doesn't appear.
    EXPECT_THAT(Draws(5, [] { return RandomRange(1, 2, 10, 12); }), ElementsAre(1, 2, 11, 12, 1));
    DrawInTurn();
    // A draw equal to the chance counts as true: 0, 0.25 and 0.5 pass, 0.75 fails.
    EXPECT_THAT(Draws(4, [] { return RandomBool(0.5f); }), ElementsAre(1, 1, 1, 0));
    EXPECT_THAT(Draws(4, [] { return RandomRangeFloat(12, 4); }), ElementsAre(4, 6, 8, 10));
    EXPECT_THAT(Draws(4, [] { return TriangularRandomRange(0, 9, 0.5f, 0, 1); }), ElementsAre(0, 3, 5, 6));
    EXPECT_THAT(Draws(4, [] { return RandomRangeFloat(8); }), ElementsAre(0, 2, 4, 6));
    EXPECT_THAT(Draws(4, [] { return RandomRangeFloat(0, 2, 10, 12); }), ElementsAre(0, 1, 2, 11));
    EXPECT_THAT(Draws(2, [] { return RandomBool(); }), ElementsAre(0, 1));
    EXPECT_THAT(Draws(2, [] { return RandomPN(); }), ElementsAre(-1, 1));
}

TEST(Chance, WhatIsCertainDrawsNothingButAWeightedPickAlwaysDraws) {
    InTurn& generator = DrawInTurn();
    EXPECT_EQ(RandomRange(5, 5), 5);
    EXPECT_EQ(RandomRangeFloat(2, 2), 2);
    EXPECT_FALSE(RandomBool(0));
    EXPECT_EQ(generator.draws, 0);
    // Only index 1 has a positive weight, yet one number is still drawn, so later draws shift.
    EXPECT_EQ(RandomChoice(std::array{0, 7, 0}, 7), 1);
    EXPECT_EQ(generator.draws, 1);
}

TEST(Chance, TheLastPositiveWeightHasOneChanceMore) {
    DrawInTurn();
    // The draw runs from 0 to the total of 4 inclusive, and negative weights count as zero. Draws
    // 0 and 1 pick index 1; 2, 3 and 4 pick index 3.
    EXPECT_THAT(Draws(5, [] { return RandomChoice(std::array{0, 2, -3, 2, 0}, 4); }), ElementsAre(1, 1, 3, 3, 3));
    EXPECT_THROW(RandomChoice(std::array{0, -1}, 0), std::out_of_range);
    EXPECT_THROW(RandomChoice(std::vector<int>()), std::out_of_range);
}

TEST(Chance, TheSessionsSeedDecidesTheRun) {
    auto run = [](int seed) {
        RestartSession();
        engine::Random::Global() = engine::Random(seed);
        return Draws(8, [] { return RandomRange(1000); });
    };
    EXPECT_EQ(run(1), run(1));
    EXPECT_NE(run(1), run(2));
}

TEST(Chance, TheSeededSequenceIsFixed) {
    EXPECT_THAT(Draws(3, [] { return SeedRandomRange(0, 99); }), ElementsAre(45, 72, 31));
    EXPECT_EQ(SeedRandomRange(0, 99, 6), 45);
    EXPECT_EQ(SeedRandomRange(99), 72);
    // Seeds that differ by a multiple of 233280 give the same number, even when the seed is far
    // below zero.
    EXPECT_EQ(SeedRandomRange(0, 99, 6 - 233280 * 9000), 45);
}

TEST(MathUtil, DirectionsAndAngles) {
    EXPECT_EQ(MoveByDirectionIndex(AddDirectionIndex(0, -1), {1, 1, 1}, 2), Vec3(3, 1, 1));
    EXPECT_EQ(MoveByDirectionIndex(4, 2), Vec3(0));
    for (int direction = 0; direction < 4; ++direction) {
        for (int other = 0; other < 4; ++other) {
            EXPECT_EQ(IsPast(direction, MoveByDirectionIndex(other, 1), {}), direction == other);
        }
    }
    // Positive full turns end at 360 rather than 0, but -360 becomes 0.
    for (auto [angle, positive] : {std::pair{360, 360}, {720, 360}, {-360, 0}, {-30, 330}, {725, 5}}) {
        EXPECT_EQ(ToPositiveAngle(angle), positive);
    }
    EXPECT_EQ(BetweeenAngle(350, 10), 20);
    EXPECT_TRUE(IsAngleBetween(0, 350, 10));
    EXPECT_FALSE(IsAngleBetween(180, 350, 10));
    EXPECT_FALSE(IsAngleBetween(10, 10, 20));
    // 12.5 / 5 is 2.5, which rounds to the even 2, hence 10.
    EXPECT_EQ(RoundToNearest(12.5f, 5), 10);
    EXPECT_NEAR(AngleY({3, 0, 0}, {7, 3, 7}), 45, 1e-4);
    EXPECT_TRUE(IsSame(CalcPostionOnCircle(2, 90, 5, 6), {5, 8, 0}, 1e-5f));
    EXPECT_TRUE(IsSame(2, 2.5f, 0.5f));
    EXPECT_FALSE(IsSame({1, 2, 3}, {1, 2, 4}, 0.5f));
}

TEST(MathUtil, Jumps) {
    EXPECT_EQ(CalcJumpDistance(2, 10, 10), 4);
    // The points follow x = 2t and y = 10t - 4t²: t = 0.5 gives (1, 4) and t = 1 gives (2, 6),
    // each added to the start.
    EXPECT_THAT(GetJumpTrajectory(2, 10, 8, 3, {0, 0, 1}), ElementsAre(Vec3(0, 0, 1), Vec3(1, 4, 1), Vec3(2, 6, 1)));
}

TEST(MathUtil, Statistics) {
    const float values[] = {4, 1, 3, 2};
    // With an even count the lower of the two middle values is taken, not their mean of 2.5.
    EXPECT_EQ(Median(values), 2);
    EXPECT_FLOAT_EQ(Variance(values), 5.f / 3);
    // The second argument replaces the mean: the squares 16 + 1 + 9 + 4 over n - 1 = 3 make 10.
    EXPECT_FLOAT_EQ(StdDev(values, 0), std::sqrt(10.f));
    EXPECT_THROW(Median({}), std::out_of_range);

    for (double x = -8; x <= 2; x += 0.25) {
        // The erfc term is the standard normal distribution function, so its inverse must return
        // x, even far into the lower tail.
        EXPECT_NEAR(NormsInv(std::erfc(-x / std::sqrt(2)) / 2, 0, 1), x, 1e-5);
    }
    EXPECT_EQ(NormsInv(0, 3, 1), -INFINITY);
    EXPECT_EQ(NormsInv(0.3f, 3, 0), 3);
    EXPECT_THROW(NormsInv(1.5f, 0, 1), std::out_of_range);
}

}  // namespace
