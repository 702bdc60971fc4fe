#include "engine/math/Math.h"
#include "engine/math/Random.h"
#include "support/Testing.h"

#include <climits>

using namespace engine;

namespace {

MATCHER_P2(IsWithin, tolerance, expected, "") {
    return glm::distance(arg, expected) <= tolerance;
}

TEST(Math, SpaceIsLeftHandedAndAnglesApplyRollThenPitchThenYaw) {
    EXPECT_THAT(FromEuler({0, 90, 0}) * Forward, IsWithin(1e-6f, Right));
    EXPECT_THAT(FromEuler({90, 0, 0}) * Forward, IsWithin(1e-6f, -Up));
    EXPECT_THAT(FromEuler({90, 90, 90}) * Right, IsWithin(1e-6f, Right));
    EXPECT_THAT(FromEuler({30, 90, 0}) * Forward, IsWithin(1e-3f, Vec3(0.866f, -0.5f, 0)));
    EXPECT_THAT(ToEuler(LookRotation(-Right)), IsWithin(5e-4f, Vec3(0, 270, 0)));
    EXPECT_THAT(LookRotation(-Up) * Forward, IsWithin(1e-6f, -Up));
}

TEST(Math, QuarterTurnsReadBackExactlyHoweverManyWereMade) {
    Quat rotation;
    for (int turn = 1; turn <= 100; ++turn) {
        rotation = rotation * FromEuler({0, 90, 0});
        EXPECT_THAT(ToEuler(rotation), IsWithin(5e-4f, Vec3(0, turn % 4 * 90, 0))) << turn;
    }
}

TEST(Math, EveryRotationSurvivesTheWayThroughItsAngles) {
    for (int x = -180; x <= 180; x += 45) {
        for (int y = -180; y <= 180; y += 60) {
            for (int z : {0, 20, 270}) {
                Quat rotation = FromEuler({x, y, z});
                Vec3 angles = ToEuler(rotation);
                EXPECT_NEAR(std::abs(glm::dot(FromEuler(angles), rotation)), 1, 1e-6f);
                for (int axis = 0; axis < 3; ++axis) EXPECT_TRUE(angles[axis] >= 0 && angles[axis] < 360);
            }
        }
    }
}

TEST(Math, RoundingTakesHalvesToEvenAndNeverOverflows) {
    const std::pair<double, int> cases[] = {{0.5, 0}, {1.5, 2}, {-2.5, -2}, {1e30, INT_MAX}, {NAN, 0}};
    for (auto [number, rounded] : cases) EXPECT_EQ(RoundToInt(number), rounded);
    EXPECT_EQ(Normalized(Vec3(0)), Vec3(0));
}

TEST(Random, DrawsAllOfItsRangeAndTheSameAgainFromTheSameSeed) {
    Random a(1), b(1);
    std::set<int> drawn;
    for (int draw = 0; draw < 200; ++draw) {
        int number = a.Int(-2, 3);
        EXPECT_EQ(number, b.Int(-2, 3));
        drawn.insert(number);
    }
    EXPECT_THAT(drawn, testing::ElementsAre(-2, -1, 0, 1, 2));
    EXPECT_EQ(a.Int(4, 4), 4);
    EXPECT_LT(a.Int(INT_MIN, INT_MAX), INT_MAX);
}

}  // namespace
