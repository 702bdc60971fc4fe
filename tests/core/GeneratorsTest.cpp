// The seeded generators, what `PRNG` draws from them, and scattered points.
#include "core/numbers/MathUtil.h"
#include "core/random/EngineRandom.h"
#include "core/random/MersenneTwister.h"
#include "core/random/PRNG.h"
#include "core/random/PoissonDiskSampler.h"
#include "core/random/SystemRandom.h"
#include "core/random/Xor128.h"
#include "core/random/XorshiftPlus.h"
#include "core/space/CircleData.h"
#include "support/Testing.h"

#include <set>

namespace Zelkin {
namespace {

using engine::Vec2;
using testing::ElementsAre;
using testing::SizeIs;

// Draws straight from the caller's generator, which is only bound as an rvalue and not copied.
std::vector<float> Take(int count, IRandomNumberGenerator&& generator) {
    std::vector<float> values(count);
    std::ranges::generate(values, [&] { return generator.Next(); });
    return values;
}

template <class Generator>
std::vector<float> TakeAfterSeeding(auto seed) {
    // Seeds a generator that already has its default state, so comparing with one built from the
    // same seed shows that both ways lead to the same sequence.
    Generator generator;
    generator.Seed(seed);
    return Take(5, std::move(generator));
}

// Scales by 2^32 in double and rounds to float only at the end. The highest outputs round up to
// exactly 1, so code that draws from a generator must cope with 1.
float Of32Bits(std::uint32_t output) {
    return static_cast<float>(output / 4294967296.0);
}

TEST(Generators, TheTwisterGivesThePublishedSequence) {
    // 5489 is also the default seed of std::mt19937, whose ten-thousandth output is the value
    // checked as the last one here.
    const std::vector<float> values = Take(10'000, MersenneTwister(5489));
    EXPECT_EQ(values.front(), Of32Bits(3499211612));
    EXPECT_EQ(values.back(), Of32Bits(4123659995));
    EXPECT_EQ(MersenneTwister().Next(), Of32Bits(1791095845));
}

TEST(Generators, Xor128GivesThePublishedSequence) {
    Xor128 generator;
    EXPECT_THAT((std::array{generator.x, generator.y, generator.z, generator.w}),
                ElementsAre(0xD2A0016A, 0x82C0C9C1, 0xE232AA40, 0x19A6753B));

    // The state is set directly, as the published sequence starts from these four words and not
    // from a seed.
    generator.x = 123456789, generator.y = 362436069, generator.z = 521288629, generator.w = 88675123;
    for (const std::uint32_t output : {3701687786u, 458299110u, 2500872618u, 3633119408u, 516391518u}) {
        EXPECT_EQ(generator.Next(), Of32Bits(output));
        // `w` holds the latest output before it is scaled.
        EXPECT_EQ(generator.w, output);
    }
    // A state of all zeros can only produce zeros, so a reset generator is of no use until it is
    // given a new state.
    generator.Reset();
    EXPECT_THAT(Take(3, std::move(generator)), ElementsAre(0, 0, 0));
}

TEST(Generators, XorshiftPlusFollowsItsAlgorithmAndMultipliesItsSeeds) {
    XorshiftPlus generator(3);
    EXPECT_FLOAT_EQ(generator.Next(), 4563933004799 * 0x1p-64);
    // Starts at 1 because one value was drawn above, making a thousand draws in all. The sum below
    // wraps at 64 bits and takes in both halves of the state.
    for (int i = 1; i < 1000; ++i) generator.Next();
    EXPECT_EQ(generator.A + generator.B, 16543027645240371296u);

    generator = XorshiftPlus(0);
    generator.Seed(2);
    // `Seed` multiplies the state it finds instead of replacing it: 181353 and 7, doubled twice,
    // give 725412 and 28. Seeding again with the same number therefore does not restart the
    // sequence.
    generator.Seed(2);
    EXPECT_THAT((std::array{generator.A, generator.B}), ElementsAre(725412, 28));
}

TEST(Generators, ATextSeedsByItsDigest) {
    constexpr std::uint32_t abc = 0x363E99A9;  // its SHA-1 begins A9 99 3E 36
    // The first four digest bytes, read lowest first, must serve exactly like that number given as
    // a seed.
    EXPECT_EQ(TakeAfterSeeding<MersenneTwister>("abc"), Take(5, MersenneTwister(abc)));
    EXPECT_EQ(TakeAfterSeeding<XorshiftPlus>("abc"), Take(5, XorshiftPlus(abc)));
    EXPECT_EQ(TakeAfterSeeding<SystemRandom>("abc"), Take(5, SystemRandom(abc)));
    EXPECT_EQ(Take(5, SystemRandom("abc")), Take(5, SystemRandom(abc)));
    EXPECT_NE(Take(5, SystemRandom("abd")), Take(5, SystemRandom(abc)));

    const std::vector<float> fromTheEngine = TakeAfterSeeding<EngineRandom>("abc");
    // The temporary is made only for its effect: it seeds the engine's global generator, from
    // which the next line reads. The values to compare had to be taken before this.
    EngineRandom{abc};
    for (const float value : fromTheEngine) EXPECT_EQ(engine::Random::Global().Float(), value);
}

TEST(Generators, Xor128SeedsByTheCodeUnitsOfAText) {
    // The code units are combined by exclusive or, so their order does not count and "ab" would
    // seed the same sequence.
    EXPECT_EQ(TakeAfterSeeding<Xor128>("ba"), Take(5, Xor128('a' ^ 'b')));
    // The car lies outside the basic plane and counts as its two UTF-16 surrogates, not as one
    // code point or as UTF-8 bytes.
    EXPECT_EQ(TakeAfterSeeding<Xor128>("한🚗"), Take(5, Xor128(0xD55C ^ 0xD83D ^ 0xDE97)));
    std::set<std::vector<float>> sequences;
    // An empty text has no units to combine, and its seed must vary from call to call. The check
    // asks for just four different sequences in ten, leaving room for repeats.
    for (int i = 0; i < 10; ++i) sequences.insert(TakeAfterSeeding<Xor128>(""));
    EXPECT_GT(sequences.size(), 3u);
}

/// Gives these values, and fails when it is asked for more.
struct Loaded : IRandomNumberGenerator {
    explicit Loaded(std::vector<float> values) : values(std::move(values)) {}
    void Seed(std::uint32_t) override {}
    float Next() override { return values.at(draws++); }

    std::vector<float> values;
    size_t draws = 0;
};

PRNG<Loaded> Drawing(std::vector<float> values) {
    // The loaded generator is moved into the `PRNG`, which owns it from then on.
    return PRNG(Loaded(std::move(values)));
}

TEST(PRNG, ARangeHoldsBothEndsAndNeverMore) {
    // The ends may come in either order. From 3 to 7 there are five whole numbers, each with a
    // fifth of the draws: 0.19 * 5 = 0.95 gives 3 and 0.21 * 5 = 1.05 gives 4. A draw of 1 would
    // give 8 and is held at 7.
    for (const auto& [value, whole] : {std::pair(0.f, 3), {0.19f, 3}, {0.21f, 4}, {0.99f, 7}, {1, 7}}) {
        EXPECT_EQ(Drawing({value}).Range(7, 3), whole);
        EXPECT_FLOAT_EQ(Drawing({value}).Range(7.f, 3.f), 3 + 4 * value);
    }
    EXPECT_EQ(Drawing({0.99f}).Range(-5, -1), -1);
    // This span holds 2^32 numbers, more than an int can count, so the width needs a wider type.
    EXPECT_EQ(Drawing({1}).Range(INT_MIN, INT_MAX), INT_MAX);
    EXPECT_EQ(Drawing({1}).Choice(std::array{4, 5, 6}), 6);
    EXPECT_EQ(Drawing({0, 0.57f, 0.68f, 1}).RandomString(4), "a0`?");

    EXPECT_EQ(Drawing({0.5f}).Range(1, 3, 10, 12), 3);
    EXPECT_EQ(Drawing({0.7f}).Range(1, 3, 10, 12), 11);
    // The ranges are laid end to end, each 2 long: 0.75 of 4 is 3, which is 1 past the first range
    // and so 1 into the second.
    EXPECT_EQ(Drawing({0.75f}).Range(1.f, 3.f, 10.f, 12.f), 11);
}

TEST(PRNG, WhatIsCertainDrawsNothing) {
    // With nothing loaded, any draw throws, so these calls pass only if the answer is settled
    // without one. That keeps a seeded sequence in step whenever a choice is certain.
    PRNG<Loaded> none = Drawing({});
    EXPECT_EQ(none.Range(3, 3), 3);
    EXPECT_EQ(none.Range(0.f), 0);
    EXPECT_FALSE(none.RandomBool(0));
    EXPECT_EQ(none.RandomPN(-1), -1);
    EXPECT_EQ(none.RandomString(-1), "");
}

TEST(PRNG, ChoosesByChanceAndByWeight) {
    EXPECT_EQ(Drawing({0.49f}).RandomPN(), -1);
    EXPECT_EQ(Drawing({0.5f}).RandomPN(), 1);
    // With a chance given, a draw up to and including it gives 1. Without one, as above, it is the
    // lower half that gives -1.
    EXPECT_EQ(Drawing({0.3f}).RandomPN(0.3f), 1);
    EXPECT_FALSE(Drawing({0.31f}).RandomBool(0.3f));
    for (const auto& [value, index] : {std::pair(0.f, 1), {0.45f, 1}, {0.46f, 3}, {1, 3}}) {
        // The draw becomes a whole number from 0 to 10: 0.45 * 11 gives 4, still within the first
        // weight of 5, while 0.46 * 11 gives 5 and moves on to index 3. Weights of zero or less
        // are passed over, even when the draw is 0 or 1.
        EXPECT_EQ(Drawing({value}).Choice(std::array{0, 5, -1, 5, 0}, 10), index);
    }
    EXPECT_THROW(Drawing({0}).Choice({}), std::out_of_range);
    // Without a single positive weight there is nothing to choose, whatever total is passed.
    EXPECT_THROW(Drawing({0}).Choice(std::array{0, -2}, 4), std::out_of_range);
}

TEST(PRNG, TriangularValuesLeanTowardsTheMode) {
    for (const float share : {0.f, 0.1f, 0.2f, 0.5f, 0.9f, 1.f}) {
        // A mode left out is the middle of the range, here 15.
        EXPECT_FLOAT_EQ(Drawing({share}).Triangular(10, 20), MathUtil::Triangular(share, 10, 20, 15));
        EXPECT_FLOAT_EQ(Drawing({share}).Triangular(10, 20, 12), MathUtil::Triangular(share, 10, 20, 12));
        // A range without width must give its only value, not a division by zero.
        EXPECT_EQ(Drawing({share}).Triangular(4, 4, 4), 4);
    }
}

TEST(PRNG, NormalValuesComeInPairsAndAreFinite) {
    PRNG<Loaded> pair = Drawing({1 / 12.f, 1 - std::exp(-2.f)});  // 30 degrees, radius 2
    // 2 * cos 30° = 1.732, which times 10 and added to 100 gives 117.32.
    EXPECT_NEAR(pair.Gauss(100, 10), 117.32, 0.01);
    // Uses the second half of the pair, 2 * sin 30° = 1, scaled by this call's own deviation. No
    // further draw is loaded, so it must have been kept.
    EXPECT_NEAR(pair.Gauss(0, 3), 3, 0.01);
    // A draw of 1 would lead to the logarithm of zero and an infinite value, so it has to be
    // limited first.
    EXPECT_LT(Drawing({0, 1}).Gauss(0, 1), 6);

    Xor128 kept;
    // With a reference as its type the `PRNG` draws from `kept` itself, which is why the state of
    // `kept` has moved on at the end.
    PRNG<IRandomNumberGenerator&> borrowing(kept);
    std::vector<float> sample(4000);
    std::ranges::generate(sample, [&] { return borrowing.Gauss(5, 2); });
    EXPECT_NEAR(MathUtil::Mean(sample), 5, 0.1);
    EXPECT_NEAR(MathUtil::StdDev(sample), 2, 0.1);
    EXPECT_NE(kept.w, Xor128().w);
}

float DistanceToNearest(Vec2 place, const std::vector<Vec2>& points) {
    float nearest = INFINITY;
    for (const Vec2& point : points) {
        // Leaves out points equal to the place, so that a sample is not measured against itself.
        // If no other point remains, the result is infinity.
        if (point != place) nearest = std::min(nearest, glm::distance(point, place));
    }
    return nearest;
}

TEST(PoissonDiskSampler, FillsItsAreaWithoutCrowdsOrHoles) {
    const Vec2 low(-7, 2), high(5, 9);
    const std::vector<Vec2> points = PoissonDiskSampler::SampleRectangle(low, high, 0.8f);
    for (const Vec2& point : points) {
        // Clamping changes nothing only if the point already lies within the rectangle.
        EXPECT_EQ(point, glm::clamp(point, low, high));
        EXPECT_GE(DistanceToNearest(point, points), 0.8f);
    }
    // Steps through places one unit apart: each needs a sample within 1.2, one and a half times
    // the spacing, or there is a hole.
    for (float x = low.x; x <= high.x; ++x) {
        for (float y = low.y; y <= high.y; ++y) EXPECT_LT(DistanceToNearest({x, y}, points), 1.2f);
    }

    CircleData circle;
    circle.SetX(-3);
    circle.SetRadius(4);
    // Only x was set, so the centre keeps its y of 0, which the distance check below uses.
    const std::vector<Vec2> round = PoissonDiskSampler::SampleCircle({circle.x(), circle.y()}, circle.radius(), 1);
    EXPECT_GT(round.size(), 30u);
    for (const Vec2& point : round) EXPECT_LE(glm::distance(point, Vec2(-3, 0)), 4);
}

TEST(PoissonDiskSampler, GivesOnePointAtLeastOrRefuses) {
    using namespace PoissonDiskSampler;
    // No attempts at neighbours are allowed, yet the first point is still given.
    EXPECT_THAT(SampleRectangle({0, 0}, {9, 9}, 1, 0), SizeIs(1));
    // The diagonal of a 3 by 4 rectangle is 5, so no second point can keep 5.1 away from the
    // first.
    EXPECT_THAT(SampleRectangle({0, 0}, {3, 4}, 5.1f), SizeIs(1));
    EXPECT_THAT(SampleCircle({2, 2}, 0, 1), ElementsAre(Vec2(2, 2)));
    EXPECT_THROW(SampleRectangle({0, 0}, {9, 9}, 0), std::invalid_argument);
    EXPECT_THROW(SampleCircle({0, 0}, -1, 1), std::invalid_argument);
}

}  // namespace
}  // namespace Zelkin
