/*
 * Checks helpers for directions, rotations, vector text, scene objects and colours. Two families
 * turn a yaw into one of four directions, one from Euler angles and one from rotations, and they
 * treat the space between quarters differently. The text tests cover the short forms in which
 * vectors and rotations are written and read back. The object tests build small hierarchies so
 * that world and local space give different results.
 */
#include "core/numbers/MathUtil.h"
#include "core/space/ColorExtensions.h"
#include "core/space/QuaternionExtensions.h"
#include "core/space/TransformExtensions.h"
#include "core/text/VectorText.h"
#include "core/text/stringExtensions.h"
#include "engine/assets/Templates.h"
#include "engine/physics/Collider.h"
#include "support/Testing.h"

namespace {

using engine::FromEuler;
using engine::ToEuler;

// Angles that pass through a quaternion come back with small rounding errors, so exact equality
// would fail.
MATCHER_P(IsNear, expected, "") {
    return glm::distance(arg, expected) < 0.001f;
}

TEST(Directions, AVectorTruncatesAndARotationRounds) {
    // Each row holds the yaw, the index from the vector and the index from the rotation. The
    // vector's yaw is rounded to whole degrees and then cut to a quarter: 89.6 becomes 90, index
    // 1, but 179.4 becomes 179, still 1. The rotation goes to the nearest quarter with halves to
    // even: 45 gives 0, while 135 and 225 both give 2. 315 rounds up to a full turn, index 0.
    const std::tuple<float, int, int> cases[] = {{44, 0, 0},     {45, 0, 0},  {46, 0, 1},     {89.6f, 1, 1},
                                                 {134.4f, 1, 1}, {135, 1, 2}, {179.4f, 1, 2}, {225, 2, 2},
                                                 {314, 3, 3},    {315, 3, 0}, {359.6f, 0, 0}, {-90, 3, 3}};
    for (auto [yaw, ofVector, ofRotation] : cases) {
        EXPECT_EQ(Vector3Extensions::ToDirIndex({0, yaw, 0}), ofVector) << yaw;
        EXPECT_EQ(QuaternionExtensions::ToDirIndex(FromEuler({0, yaw, 0})), ofRotation) << yaw;
    }
    // A yaw far below zero gives a negative index, so callers can't count on 0 to 3.
    EXPECT_EQ(Vector3Extensions::ToDirIndex({0, -1000, 0}), -3);
    // Half to even turns -90.5 into -90, a full quarter, hence 270. Rounding it to -91 would fall
    // into the quarter below.
    EXPECT_EQ(Vector3Extensions::To90Y({0, -90.5f, 0}), 270);
    // 140 is cut down to 90 here, but the rotation below goes to the nearer 180. Both drop the
    // pitch of 10.
    EXPECT_THAT(ToEuler(Vector3Extensions::To90({10, 140, 0})), IsNear(Vec3(0, 90, 0)));
    EXPECT_THAT(ToEuler(QuaternionExtensions::To90(FromEuler({10, 140, 0}))), IsNear(Vec3(0, 180, 0)));
    EXPECT_THAT(ToEuler(QuaternionExtensions::ToRound(FromEuler({10.4f, 20.6f, 0}))), IsNear(Vec3(10, 21, 0)));
}

TEST(Directions, AGridStepGivesBackItsIndex) {
    const Vec3 from{5, 0, 3};
    for (int direction = 0; direction < 4; ++direction) {
        EXPECT_EQ(Vector3Extensions::ToDirIndex(from, Zelkin::MathUtil::MoveByDirectionIndex(direction, from, 2)),
                  direction);
    }
    // Two equal points give 2, the same index as a real step in direction 2, whereas a diagonal
    // offset gives -1.
    EXPECT_EQ(Vector3Extensions::ToDirIndex(from, from), 2);
    EXPECT_EQ(Vector3Extensions::ToDirIndex(from, from + 1.f), -1);
    // With two rotations, a quarter turn about x counts as 1 too, so this form doesn't look at yaw
    // alone.
    EXPECT_EQ(QuaternionExtensions::ToDirIndex(FromEuler({90, 0, 0}), Quat()), 1);
}

TEST(Directions, ModelsFaceTheOtherWay) {
    Quat converted = Vector3Extensions::ToQuaternion({10, 30, 0}, COORDINATE_SYSTEM::toZelkin);
    // The conversion negates the pitch and adds half a turn to the yaw; converting back restores
    // the original angles.
    EXPECT_THAT(ToEuler(converted), IsNear(Vec3(350, 210, 0)));
    EXPECT_THAT(ToEuler(QuaternionExtensions::ToQuaternion(converted, COORDINATE_SYSTEM::toNormal)),
                IsNear(Vec3(10, 30, 0)));
    // Only y is replaced; the x and z angles of 5 and 7 are kept.
    EXPECT_THAT(Vector3Extensions::LookRotationY({0, 0, 1}, {5, 40, 7}, {0, 0, 2}), IsNear(Vec3(5, 180, 7)));
}

TEST(VectorText, Forms) {
    using namespace Vector3Extensions;
    EXPECT_EQ(ToStringCode({1.f / 3, -0.f, 1e7f}), "0.3333333,0,1E+07");
    // A small negative number that rounds to zero must lose its sign and not be written as -0.
    EXPECT_EQ(ToStringCode({1.504f, -0.001f, 2}, 2), "1.5,0,2");
    // Halves round to even first, giving 0, 2 and -2, and then the offsets 1, 0 and 0 are added.
    EXPECT_EQ(ToStringCodeRound({0.5f, 1.5f, -2.5f}, 1, 0, 0), "1,2,-2");
    // The compact form rounds to thousandths and leaves zeros empty. When nothing remains, the
    // commas go too.
    EXPECT_EQ(ToStringCodeCompact({0, 0.0004f, 0}), "");
    EXPECT_EQ(ToStringCodeCompact({1.5f, 0, -2}), "1.5,,-2");
    EXPECT_EQ(ToStringCodeCompact({90, 0.0014f, 0}), "90.00001,0.001,");
    EXPECT_EQ(VectorText::Compact({0, 0}, ";", false), "0;0");
}

TEST(VectorText, RotationsComeBackAsTheyWereWritten) {
    // Pure quarter turns about y shorten to a single digit and no turn to an empty text. Below,
    // -90 equals 270 and so becomes 3.
    for (const char* text : {"", "1", "2", "3", "10,45,"}) {
        EXPECT_EQ(QuaternionExtensions::ToStringCodeCompact(stringExtensions::ToQuaternion(text)), text);
    }
    EXPECT_EQ(QuaternionExtensions::ToStringCodeCompact(FromEuler({0, -90, 0})), "3");
}

TEST(ObjectHelpers, OneAxisChangesInItsOwnSpace) {
    using namespace TransformExtensions;
    using Operation = void (*)(Object&, float);
    struct Family {
        // The getter supplies both the pose before the change and the result, so it must read the
        // same space the operations write.
        Vec3 (Object::*pose)() const;
        bool adds;
        std::array<Operation, 3> operations;  // for x, y and z
    };
    const Family families[] = {
        {&Object::euler, false, {SetRotationX, SetRotationY, SetRotationZ}},
        {&Object::position, false, {SetPositionX, SetPositionY, SetPositionZ}},
        {&Object::position, true, {AddPositionX, AddPositionY, AddPositionZ}},
        {&Object::localPosition, false, {SetLocalPositionX, SetLocalPositionY, SetLocalPositionZ}},
        {&Object::localPosition, true, {AddLocalPositionX, AddLocalPositionY, AddLocalPositionZ}},
        {&Object::localScale, false, {SetLocalScaleX, SetLocalScaleY, SetLocalScaleZ}},
        {&Object::localScale, true, {AddLocalScaleX, AddLocalScaleY, AddLocalScaleZ}},
    };
    for (const Family& family : families) {
        for (int axis = 0; axis < 3; ++axis) {
            Ref<Object> road = Object::Create("Road"), car = Object::Create("Car", road);
            // The parent's offset puts the car at (11, 22, 33) in the world, so an operation that
            // used the wrong space would miss the expected value.
            road->SetPosition({10, 20, 30});
            car->SetLocalPosition({1, 2, 3});
            car->SetLocalEuler({10, 20, 30});
            car->SetLocalScale({2, 3, 4});
            Vec3 expected = (*car.*family.pose)();
            // The other two axes keep their old values, so a change that spills over to them fails
            // as well.
            expected[axis] = family.adds ? expected[axis] + 5 : 5;
            family.operations[axis](*car, 5);
            EXPECT_THAT((*car.*family.pose)(), IsNear(expected)) << &family - families << ", axis " << axis;
        }
    }
}

TEST(ObjectHelpers, TheSpheresCentreWinsAndIsNotTurned) {
    Ref<Object> coin = Object::Create("Coin");
    coin->SetPosition({1, 2, 3});
    coin->SetEuler({90, 0, 0});
    EXPECT_EQ(TransformExtensions::GetCenterPosition(*coin), Vec3(1, 2, 3));
    coin->Add<engine::BoxCollider>()->SetCenter({0, 2, 0});
    // The box's offset is added along the world axes. If the quarter turn about x applied, the
    // offset would point along z instead of y.
    EXPECT_EQ(TransformExtensions::GetCenterPosition(*coin), Vec3(1, 4, 3));
    coin->Add<engine::SphereCollider>()->SetCenter({0, 0.5f, 0});
    // The box is still attached, so the sphere takes precedence although it came second.
    EXPECT_EQ(TransformExtensions::GetCenterPosition(*coin), Vec3(1, 2.5f, 3));
}

TEST(ObjectHelpers, ClipNamesComeInTheTemplatesOrder) {
    // Open before Close is not alphabetical, which shows that the names aren't sorted.
    PutContent("templates/Door.yaml", "components: {ClipPlayer: {clips: {Open: {length: 1}, Close: {length: 1}}}}");
    EXPECT_THAT(TransformExtensions::GetAnimationNames(*engine::Templates::Load("Door")),
                testing::ElementsAre("Open", "Close"));
    EXPECT_THAT(TransformExtensions::GetAnimationNames(*Object::Create("Wall")), testing::IsEmpty());
}

TEST(ObjectHelpers, LayersAndTogglesReachInactiveParts) {
    Ref<Object> pet = Object::Create("Pet"), tail = Object::Create("Tail", pet);
    SceneObjectExtensions::ToggleActive(*pet);
    SceneObjectExtensions::ToggleActive(*tail);
    // Both objects are inactive by now, so the walk over the children must include inactive ones.
    SceneObjectExtensions::SetLayer(*pet, 5);
    EXPECT_FALSE(tail->activeSelf());
    EXPECT_EQ(tail->layer, 5);
}

TEST(ColourHelpers, MoveTowardsWhiteOrBlack) {
    using namespace ColorExtensions;
    const Color colour{0.25f, 0.5f, 1, 0.5f};
    // Each channel covers half its way to 1, so 0.25 becomes 0.625; alpha stays as it is.
    EXPECT_EQ(Adjust(colour, 0.5f), (Color{0.625f, 0.75f, 1, 0.5f}));
    EXPECT_EQ(Darken(colour, 0.5f), (Color{0.125f, 0.25f, 0.5f, 0.5f}));
    EXPECT_EQ(Lighten(colour, 3), engine::White.WithAlpha(0.5f));
    // Amounts are limited to 0 to 1: a negative one changes nothing, and 3 above reaches plain
    // white. A change as small as 0.0005 is ignored.
    EXPECT_EQ(Darken(colour, -1), colour);
    EXPECT_EQ(Adjust(colour, 0.0005f), colour);
}

}  // namespace
