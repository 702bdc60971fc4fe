/*
 * Checks number formatting, big integer arithmetic, a kind-checked number wrapper, a text coder,
 * the sine table and the easing curves. Expected values are exact where rounding or overflow has a
 * rule, and carry a tolerance where a table or curve approximates. The easing tests depend on the
 * sine table too, since part of the curves are built on sines.
 */
#include "core/numbers/Base27.h"
#include "core/numbers/EasingUtil.h"
#include "core/numbers/NumericExtensions.h"
#include "core/numbers/NumericType.h"
#include "core/numbers/SinLookup.h"
#include "support/Testing.h"

namespace Zelkin {
namespace {

using namespace NumericExtension;
using namespace EasingUtil;
using engine::Vec3;

BigInteger TenTo(unsigned exponent) {
    return BigInteger::Pow(10, exponent);
}

TEST(Numbers, MappedRangesRoundToEven) {
    // 12.5 goes down to the even 12, while 37.5 below goes up to the even 38.
    EXPECT_EQ(MapRange(1, 0, 8, 0, 100), 12);
    EXPECT_EQ(MapRange(3, 0, 8, 0, 100), 38);
    // Input outside the source range is extrapolated, not clamped: 30 lies two widths above 10,
    // giving 1 + 2.
    EXPECT_EQ(MapRange(30.f, 10.f, 20.f, 1.f, 2.f), 3);
}

TEST(BigNumbers, SuffixTexts) {
    // From a million on, the text counts in thousands of the suffix's lower neighbour, and
    // rounding can move it up a suffix: 999,999,500 becomes 1,000B. From 10^15 the suffixes are
    // letter pairs that advance every three zeros, so 10^93 is 26 steps past aa, which is ba. The
    // last pair is cz.
    const std::pair<BigInteger, const char*> cases[] = {
        {999'999, "999,999"},    {-5'000'000, "-5,000,000"}, {1'000'000, "1,000M"},  {12'345'678, "12,346M"},
        {999'999'500, "1,000B"}, {TenTo(15), "1,000aa"},     {TenTo(93), "1,000ba"}, {TenTo(248), "100,000cz"}};
    for (const auto& [number, text] : cases) EXPECT_EQ(FormatNumber(number), text);
    EXPECT_THROW(FormatNumber(TenTo(249)), std::out_of_range);
    // Negative numbers keep their digits and get no suffix.
    EXPECT_EQ(FormatNumber(-12'345'678), "-12,345,678");
}

TEST(BigNumbers, DivideBeyondTheRangeOfADouble) {
    // Neither operand fits a double, but the quotient -30 / 4 does, so the division can't start by
    // casting both.
    EXPECT_EQ(DivideAndReturnDouble(TenTo(400) * -3, TenTo(399) * 4), -7.5);
    EXPECT_EQ(DivideAndReturnDouble(TenTo(700), -1), -INFINITY);
    // The result underflows to zero but keeps its sign, which a comparison with 0 would not show.
    EXPECT_TRUE(std::signbit(DivideAndReturnDouble(-1, TenTo(700))));
    EXPECT_TRUE(SafeCastToDouble(TenTo(308)));
    EXPECT_FALSE(SafeCastToDouble(TenTo(308) * -2));
    EXPECT_THROW(TenTo(1) / 0, std::domain_error);
}

TEST(BigNumbers, BitsAndInverses) {
    // Zero counts as one bit. Negative numbers take whole bytes in two's complement: -128 still
    // fits 8 bits, -129 needs 16.
    for (auto [number, bits] : {std::pair{0, 1}, {255, 8}, {256, 9}, {-1, 8}, {-128, 8}, {-129, 16}}) {
        EXPECT_EQ(BitCount(number), bits) << number;
    }
    // 17 is prime, so each number from 1 to 16 has an inverse. A negative number gives 0 instead.
    for (int number = 1; number < 17; ++number) EXPECT_EQ((ModInverse(number, 17) * number % 17).ToString(), "1");
    EXPECT_EQ(ModInverse(-3, 11).ToString(), "0");
}

TEST(NumericType, ComparesWithinOneKind) {
    EXPECT_TRUE(NumericType(1) < NumericType(2));
    EXPECT_TRUE(NumericType<>(2.5) >= NumericType<>(2.5));
    EXPECT_FALSE(NumericType(1).Equals(NumericType(1.f)));
    // The operators throw when the kinds differ, whereas Equals just answers false.
    EXPECT_THROW((void)(NumericType<>(1) == NumericType<>(1.0)), InvalidCastException);
    EXPECT_THROW(NumericType<>("1"), NumericTypeExpectedException);
}

TEST(Base27, WritesAndReadsAnyNumber) {
    const Base27 coder("abc");
    EXPECT_EQ(coder.Encode(0), "a");
    // The alphabet's length is the base and a letter's place its digit: 5 = 1 * 3 + 2, so b then
    // c.
    EXPECT_EQ(coder.Encode(5), "bc");
    EXPECT_EQ(coder.Decode(coder.Encode(INT64_MAX)), INT64_MAX);
    // One more letter multiplies the largest 64-bit number by three, so decoding must notice the
    // overflow.
    EXPECT_THROW(coder.Decode(coder.Encode(INT64_MAX) + "a"), engine::FormatError);
    EXPECT_THROW(coder.Decode("x"), engine::FormatError);
    EXPECT_THROW(coder.Encode(-1), std::out_of_range);
}

TEST(SinLookup, FollowsTheSineAndNeverReadsOutside) {
    for (float deg = -720; deg < 720; deg += 3.75f) {
        EXPECT_NEAR(SinLookup::Sin(deg), std::sin(glm::radians(deg)), 3e-6) << deg;
        EXPECT_NEAR(SinLookup::Cos(deg), std::cos(glm::radians(deg)), 3e-6) << deg;
    }
    EXPECT_EQ(SinLookup::Sin(30), 0.499999f);
    // The angle goes to the nearest table entry: 44.996 reads the entry for 45 degrees, cut to six
    // places.
    EXPECT_EQ(SinLookup::Sin(44.996f), 0.707106f);
    EXPECT_EQ(SinLookup::Tan(90), INFINITY);
    EXPECT_NEAR(SinLookup::TanWithRadian(-1), std::tan(-1), 1e-3);
    for (float outside : {-810.f, NAN, INFINITY}) EXPECT_TRUE(std::isnan(SinLookup::Sin(outside)));
    // The global SinLookup wraps -810 to 270 degrees, where the one above gives NaN.
    EXPECT_EQ(::SinLookup::Sin(-810), -1);
    // A zero duration makes the time ratio 0 / 0, and the NaN passes through the lookup.
    EXPECT_TRUE(std::isnan(SineIn(0, 0, 1, 0)));
}

TEST(Easing, EveryCurveHasItsShape) {
    struct Family {
        Curve in, out, inOut, outIn;
        std::array<float, 4> early, late;  // after 30% and 80% of the time
    };
    // Each row lists in, out, inOut and outIn for a change of 1. QuadIn, for example, gives 0.3² =
    // 0.09 and 0.8² = 0.64. Back and elastic curves leave the range 0 to 1 on purpose, so results
    // must not be clamped.
    const Family families[] = {
        {SineIn, SineOut, SineInOut, SineOutIn, {0.1090, 0.4540, 0.2061, 0.4045}, {0.6910, 0.9511, 0.9045, 0.7061}},
        {QuadIn, QuadOut, QuadInOut, QuadOutIn, {0.0900, 0.5100, 0.1800, 0.4200}, {0.6400, 0.9600, 0.9200, 0.6800}},
        {CubicIn, CubicOut, CubicInOut, CubicOutIn, {0.0270, 0.6570, 0.1080, 0.4680}, {0.5120, 0.9920, 0.9680, 0.6080}},
        {QuartIn, QuartOut, QuartInOut, QuartOutIn, {0.0081, 0.7599, 0.0648, 0.4872}, {0.4096, 0.9984, 0.9872, 0.5648}},
        {QuintIn, QuintOut, QuintInOut, QuintOutIn, {0.0024, 0.8319, 0.0389, 0.4949}, {0.3277, 0.9997, 0.9949, 0.5389}},
        {ExpoIn, ExpoOut, ExpoInOut, ExpoOutIn, {0.0078, 0.8750, 0.0312, 0.4922}, {0.2500, 0.9961, 0.9922, 0.5312}},
        {CircIn, CircOut, CircInOut, CircOutIn, {0.0461, 0.7141, 0.1000, 0.4583}, {0.4000, 0.9798, 0.9583, 0.6000}},
        {BackIn, BackOut, BackInOut, BackOutIn, {-0.0802, 0.9071, -0.0788, 0.5497}, {0.2942, 1.0465, 1.0926, 0.4855}},
        {BounceIn,
         BounceOut,
         BounceInOut,
         BounceOutIn,
         {0.0694, 0.6806, 0.0450, 0.3862},
         {0.6975, 0.9400, 0.8862, 0.5450}},
        {ElasticIn,
         ElasticOut,
         ElasticInOut,
         ElasticOutIn,
         {-0.0039, 0.8750, 0.0239, 0.4922},
         {-0.1250, 1.0020, 1.0039, 0.4844}},
    };
    for (const Family& family : families) {
        const Curve curves[] = {family.in, family.out, family.inOut, family.outIn};
        for (int i = 0; i < 4; ++i) {
            SCOPED_TRACE(fmt::format("family {}, curve {}", &family - families, i));
            // The tolerance is wider at the ends because an exponential curve starts 2^-10, about
            // 0.00098, off its mark.
            EXPECT_NEAR(curves[i](0, 5, 1, 10), 5, 0.001);
            EXPECT_NEAR(curves[i](3, 5, 1, 10), 5 + family.early[i], 0.0001);
            // A change of -1 mirrors the curve, so the late value is subtracted from the start.
            EXPECT_NEAR(curves[i](8, 5, -1, 10), 5 - family.late[i], 0.0001);
            EXPECT_NEAR(curves[i](10, 5, 1, 10), 6, 0.001);
        }
    }
    // At time zero the curve already stands at 1024 * 2^-10 = 1, not at the start value.
    EXPECT_EQ(ExpoIn(0, 0, 1024, 1), 1);
    EXPECT_EQ(ElasticInOut(2, 1, 3, 2), 4);
    EXPECT_EQ(SineOut(2, 1, 3, 2), 4);
}

TEST(Easing, SpringsAndPaths) {
    // The spring moves in millisecond steps, each closing 500 / 1000 of the remaining gap: 0.5,
    // then 0.75. In the next case the step would be 5, so it is capped and lands on the target.
    EXPECT_FLOAT_EQ(SpringLerp(500, 0.002f), 0.75f);
    EXPECT_EQ(SpringLerp(2, 4, 5000, 0.001f), 4);
    EXPECT_EQ(SpringLerp(500, -1), 0);
    EXPECT_EQ(SpringLerp(Vec3(0), Vec3(4, 8, 0), 500, 0.002f), Vec3(3, 6, 0));
    const engine::Quat turned = SpringLerp(engine::Quat(), engine::FromEuler({0, 80, 0}), 500, 0.002f);
    EXPECT_NEAR(engine::ToEuler(turned).y, 60, 1e-3);
    EXPECT_EQ(Punch(2, 0, 5, 2), 1);
    EXPECT_NEAR(Punch(0.075f, 0, 1, 1), 1 + std::exp2(-0.75f), 1e-5);
    // The arguments are start, end, then control points. At 0.5 the weights are 1/4, 1/4 and 1/2;
    // in the cubic case the z value is 27 - 9 = 18.
    EXPECT_EQ(Bezier2({4, 0, 0}, {0, 4, 0}, {0, 0, 4}, 0.5f), Vec3(1, 1, 2));
    EXPECT_EQ(Bezier3({64, 0, 0}, {0, 64, 0}, {0, 0, 64}, {0, 0, -64}, 0.25f), Vec3(27, 1, 18));
}

}  // namespace
}  // namespace Zelkin
