/*
 * Checks the easing curves by value: their ends, their smoothness, and the numbers and names by
 * which they are known.
 */
#include "engine/animation/Ease.h"
#include "support/Testing.h"

using namespace engine;

TEST(Ease, EveryCurveHasExactEndsAndNoJumps) {
    for (const auto& [name, number] : EnumMembers<Ease>()) {
        auto ease = static_cast<Ease>(number);
        // Compared exactly, since a plain 0.1 + (0.7 - 0.1) in floats may miss the end by a
        // rounding error.
        EXPECT_EQ(Mix(0.1f, 0.7f, Eased(ease, 0)), 0.1f) << name;
        EXPECT_EQ(Mix(0.1f, 0.7f, Eased(ease, 1)), 0.7f) << name;
        for (int i = 0; i < 1000; ++i) ASSERT_NEAR(Eased(ease, i / 1e3f), Eased(ease, (i + 1) / 1e3f), 0.05) << name;
    }
}

TEST(Ease, NumbersNameTheUsualCurves) {
    // 32 has no member: its name is the bare number, and it runs evenly like 0.
    const std::tuple<int, const char*, float> atAQuarter[] = {
        {0, "unset", 0.25f},         {3, "outSine", 0.38268f},
        {7, "inOutQuad", 0.125f},    {8, "inCubic", 0.015625f},
        {15, "outQuint", 0.76270f},  {18, "outExpo", 0.82322f},
        {20, "inCirc", 0.03175f},    {24, "outElastic", 0.91161f},
        {26, "inBack", -0.06414f},   {28, "inOutBack", -0.09968f},
        {30, "outBounce", 0.47266f}, {31, "inOutBounce", 0.11719f},
        {32, "32", 0.25f},
    };
    for (auto [number, name, share] : atAQuarter) {
        EXPECT_EQ(EnumName(static_cast<Ease>(number)), name);
        EXPECT_NEAR(Eased(static_cast<Ease>(number), 0.25f), share, 1e-4) << name;
    }
}
