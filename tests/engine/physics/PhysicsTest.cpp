/*
 * Builds small scenes out of boxes, slopes, spheres and character controllers and checks how they
 * move, collide, answer rays and report triggers. The ground helpers put the tops of their blocks
 * at a given height, and a car's position is at its feet, so expected positions can be worked out
 * by hand. The trigger tests hang listeners on their shapes, which all write into one list in the
 * fixture; running a frame fills it and Pass empties it.
 */
#include "engine/math/Random.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Physics.h"
#include "engine/physics/TriggerListener.h"
#include "support/Testing.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Larger than the 1e-4 tolerance on heights, so a car that really sank by this much in a move
// would fail.
constexpr float Sink = 0.00017f;
constexpr float Skin = 0.01f;
constexpr Collisions Nothing{}, Ground{.below = true};

template <class Shape = BoxCollider>
Ref<Shape> Put(std::string name, Vec3 position) {
    Ref<Object> object = Object::Create(std::move(name));
    object->SetPosition(position);
    return object->Add<Shape>();
}

/// Blocks from z = `first` to `last`, with their tops at `height`.
void Road(int first, int last, float height = 0) {
    // Quarter turns leave a cube in the same space but change its own axes, so neighbours meet
    // with differently turned faces.
    for (int z = first; z <= last; ++z) Put("Block", {0, height - 0.5f, z})->object().SetEuler({0, 90 * z, 0});
}

/// One block whose top rises by `rise` from `height`.
void Slope(int z, float height, float rise) {
    Ref<BoxCollider> box = Put("Slope", {0, height + rise / 2, z});
    box->SetRotation(LookRotation({0, rise, 1}));
    // The length is that of the slanted edge, so the block still spans one unit of z: a rise of 1
    // needs 1.414.
    box->SetSize({1, 0.2f, std::hypot(1.f, rise)});
    // Shifts the box by half its thickness of 0.2 against its own normal, which puts the top face,
    // not the middle, through the object's position.
    box->SetCenter(box->rotation() * Up * -0.1f);
}

struct Car {
    explicit Car(Vec3 feet = {0, Skin, 0}) : controller(Put<CharacterController>("Car", feet)) {
        controller->SetHeight(0.6f);
        controller->SetCenter(Up * 0.3f);
    }
    Collisions Move(Vec3 way) { return controller->Move(way); }
    Vec3 at() const { return controller->object().position(); }

    Ref<CharacterController> controller;
};

struct Ear : Component, TriggerListener {
    void OnTriggerEnter(Collider& other) override {
        // Noted before the callback runs, so the line stands even if that throws or destroys
        // something.
        Note("enter", other);
        onEnter();
    }
    void OnTriggerStay(Collider& other) override { Note("stay", other); }
    void OnTriggerExit(Collider& other) override { Note("exit", other); }
    void Note(const char* what, Collider& other) {
        lines->push_back(fmt::format("{} {} {}", object().name, what, other.object().name));
    }

    std::vector<std::string>* lines;
    Action onEnter;
};

struct Trigger : testing::Test {
    template <class Shape = BoxCollider>
    Ref<Shape> Listening(std::string name, Vec3 position, Action onEnter = {}) {
        Ref<Shape> shape = Put<Shape>(std::move(name), position);
        shape->SetTrigger(!std::same_as<Shape, CharacterController>);
        Ref<Ear> ear = shape->object().template Add<Ear>();
        ear->lines = &lines;
        ear->onEnter = onEnter;
        return shape;
    }
    std::vector<std::string> Pass() {
        RunFrames();
        return std::exchange(lines, {});
    }

    std::vector<std::string> lines;
};

}  // namespace

TEST(Controller, CrossesTwoHundredSeamsWithoutABump) {
    Road(0, 201);
    for (float step : {0.037f, 0.1f, 0.5f}) {
        Car car;
        while (car.at().z < 200) {
            float before = car.at().z;
            ASSERT_EQ(car.Move({0, -Sink, step}), Ground) << before;
            ASSERT_NEAR(car.at().z - before, step, 1e-4);
            ASSERT_NEAR(car.at().y, Skin, 1e-4);
        }
        // This car stands near z = 200, where the next one would run into it.
        car.controller->object().DestroyNow();
    }
}

TEST(Controller, KeepsItsSpeedUpAndDownSlopes) {
    for (float rise : {1.f, 0.5f, 0.25f}) {
        for (float step : {0.013f, 0.1f, 0.31f}) {
            RestartSession();
            Road(0, 1);
            for (int i = 0; i < 3; ++i) Slope(2 + i, rise * i, rise);
            Road(5, 6, 3 * rise);
            for (int i = 0; i < 3; ++i) Slope(7 + i, rise * (3 - i), -rise);
            Road(10, 13);

            Car car;
            while (car.at().z < 12) {
                Vec3 before = car.at();
                // Uphill only Sink is asked for, so the climb is the controller's work. Downhill
                // the ground falls by step times rise, and 1.5 times the step covers the steepest
                // rise of 1.
                Collisions hit = car.Move({0, before.z < 6 ? -Sink : -1.5f * step, step});
                ASSERT_EQ(hit, Ground) << "rise " << rise << ", step " << step << ", at " << before.z;
                ASSERT_NEAR(car.at().z - before.z, step, 1e-4);
                ASSERT_LT(car.at().y, 3 * rise + 2 * Skin);
            }
            EXPECT_NEAR(car.at().y, Skin, 1e-3);
        }
    }
}

TEST(Controller, RestsOnASlopeAndSlipsOffASteepOne) {
    Slope(0, 0, 1);
    Slope(5, 0, 3);
    Car resting({0, 1, 0}), slipping({0, 2.5f, 5});
    for (int frame = 0; frame < 30; ++frame) {
        resting.Move(Up * -0.05f);
        EXPECT_FALSE(slipping.Move(Up * -0.05f).below);
    }
    EXPECT_TRUE(resting.controller->isGrounded());
    EXPECT_EQ(resting.at().z, 0);
    EXPECT_LT(slipping.at().z, 4.9f);
}

TEST(Controller, StopsAtAWallHoweverFastAndSlidesAlongIt) {
    Road(0, 3);
    Put("Wall", {0, 0.5f, 3})->SetSize({1, 1, 0.02f});
    Car car;
    constexpr Collisions pressed{.sides = true, .below = true};
    // The wall is only 0.02 thick, so a move of 50 would pass it if just the end position were
    // tested.
    for (float step : {50.f, Sink, 0.1f}) {
        EXPECT_EQ(car.Move({0, -Sink, step}), pressed);
        EXPECT_NEAR(car.at().z, 2.99f - 0.25f - Skin, 1e-4);
    }
    EXPECT_EQ(car.Move({0.2f, -Sink, 0.2f}), pressed);
    EXPECT_NEAR(car.at().x, 0.2f, 1e-4);
    EXPECT_EQ(car.Move({-0.1f, -Sink, 0}), Ground);
    EXPECT_EQ(car.Move(Up * 0.1f), Nothing);
}

TEST(Controller, JumpsToTheCeilingAndIsNeverPulledDown) {
    Road(0, 0);
    Put("Ceiling", {0, 1.5f, 0});
    Car car;
    EXPECT_EQ(car.Move(Up * 0.001f), Nothing);
    EXPECT_EQ(car.Move(Up * 2.f), Collisions{.above = true});
    // The ceiling's underside is at 1, less the height of 0.6 and the gap.
    EXPECT_NEAR(car.at().y, 0.4f - Skin, 1e-4);
    EXPECT_EQ(car.Move(Up * -9.f), Ground);
    EXPECT_EQ(car.Move(Forward * 2.f), Nothing);
    EXPECT_NEAR(car.at().y, Skin, 1e-4);
}

TEST(Controller, AcceptsAPositionFromOutside) {
    Road(0, 9);
    Car car;
    Object& object = car.controller->object();
    car.Move(Up * -Sink);
    object.SetPosition({0.1f, Skin, 5});
    EXPECT_TRUE(car.controller->isGrounded());
    object.SetPosition({0, 3, 5});
    EXPECT_FALSE(car.controller->isGrounded());

    // Feet as deep as 0.3 in the floor must come out to the usual gap within the one move that
    // also makes its 0.1 step.
    for (float height : {0.f, -0.1f, -0.3f}) {
        object.SetPosition({0, height, 5});
        EXPECT_EQ(car.Move({0, -Sink, 0.1f}), Ground);
        EXPECT_LT(glm::distance(car.at(), Vec3(0, Skin, 5.1f)), 1e-4) << height;
    }
}

TEST(Controller, RefusesAMoveThatIsNoNumber) {
    Road(0, 1);
    Car car;
    for (float bad : {std::nanf(""), Physics::Unlimited}) car.Move({0, -Sink, bad});
    EXPECT_EQ(TakeComplaints().size(), 2u);
    EXPECT_EQ(car.Move({0, -Sink, 0.5f}), Ground);
    EXPECT_NEAR(car.at().z, 0.5f, 1e-4);
}

TEST(Controller, RidesAFloorWhoseParentMoves) {
    Ref<Object> lift = Object::Create("Lift");
    Put("Floor", Up * -0.5f)->object().SetParent(lift);
    Car car;
    for (int frame = 1; frame <= 100; ++frame) {
        // The lift rises 0.03 a frame, three times the gap, so the floor enters the car's feet
        // before each move, which has to bring the car up.
        lift->SetPosition(Vec3(0.1f, 0.03f, 0) * float(frame));
        // The car matches the lift's 0.1 sideways itself; otherwise the floor, half a unit to each
        // side, would soon slide out from under it.
        ASSERT_EQ(car.Move({0.1f, -Sink, 0}), Ground);
    }
    EXPECT_NEAR(car.at().y, 3 + Skin, 1e-3);
}

TEST(Controller, PassesTriggersGhostsAndItsOwnParts) {
    Car car, ghost({0, Skin, 2}), other({0, Skin, 6});
    car.controller->object().layer = Layers::Index("Car");
    ghost.controller->object().layer = Layers::Index("CarGhost3");
    Put("Bumper", {0, 0, 0.5f})->object().SetParent(&car.controller->object());
    Put("Sign", {0, 0, 3})->SetTrigger(true);
    // The way to z = 4 leads through its own bumper, the ghost at 2 and the trigger at 3; the next
    // 4 units meet the car at 6.
    EXPECT_EQ(car.Move(Forward * 4.f), Nothing);
    EXPECT_TRUE(car.Move(Forward * 4.f).sides);
}

TEST(Volume, TheGapOfACapsuleIsThatOfItsNearestSphere) {
    Random random(1);
    for (int trial = 0; trial < 300; ++trial) {
        Volume box{Vec3(0), glm::mat3_cast(LookRotation(random.OnUnitSphere())), {0.2f, 0.5f, 0.9f}};
        Volume capsule{.center = random.OnUnitSphere() * 2.1f, .extents = Up, .radius = 0.3f};
        float nearest = 9;
        for (int i = -100; i <= 100; ++i) {
            // The spheres are 0.01 apart, so one lies within 0.005 of the capsule's nearest point;
            // the tolerance covers that remainder.
            Volume sphere{.center = capsule.center + Up * (i / 100.f), .radius = 0.3f};
            nearest = std::min(nearest, GapBetween(sphere, box).distance);
        }
        ASSERT_NEAR(GapBetween(capsule, box).distance, nearest, 1e-3);
    }
}

TEST(Raycast, FindsTheNearestSolidOfItsLayers) {
    Road(0, 1);
    Put("Around", {0, 5, 0});
    Put("Sign", {0, 3, 0})->SetTrigger(true);
    Put<SphereCollider>("Ball", {0, 1, 0})->object().layer = 3;
    Ray down{{0, 5, 0}, -Up};

    // The ray starts inside one box and passes the trigger, and neither counts. The ball's top is
    // at 1.5, hence the distance 3.5.
    auto hit = Physics::Raycast(down);
    EXPECT_EQ(hit.value().object().name, "Ball");
    EXPECT_FLOAT_EQ(hit->distance, 3.5f);
    EXPECT_EQ(hit->normal, Up);
    EXPECT_FALSE(Physics::Raycast(down, 3.4f));
    EXPECT_EQ(Physics::Raycast(down, 5, ~Layers::Mask(3)).value().point, Vec3(0));
    EXPECT_TRUE(Physics::Raycast({{0.4f, 0.1f, 0.5f}, -Up}, 0.3f)) << "down a seam";
    EXPECT_FALSE(Physics::Raycast({{0, 0.1f, 1}, Up}));
}

TEST(Raycast, SeesSlopesCapsulesAndWhatIsHugeFlatFarOrJustMoved) {
    Slope(0, 0, 1);
    auto slope = Physics::Raycast({{0, 2, 0.25f}, -Up}, 5);
    EXPECT_NEAR(slope.value().point.y, 0.75f, 1e-5);
    EXPECT_NEAR(Angle(slope->normal, Up), 45, 0.01);

    Car car({9, 0, 0});
    EXPECT_NEAR(Physics::Raycast({{9, 0.3f, -2}}).value().distance, 1.75f, 1e-5);
    EXPECT_FALSE(Physics::Raycast({{9, 0.3f, 0}, Up}));

    Ref<BoxCollider> card = Put("Card", {0, 9, 5000});
    card->Fit({Vec3(0), {500, 1, 0}});
    EXPECT_TRUE(Physics::Raycast({{400, 9, 0}}));
    EXPECT_TRUE(Physics::Raycast({{400, 9, 4999.5f}}, 1));
    // Changes must reach the next ray without a frame in between. The card now lies around y = 12,
    // so the last ray misses it only because it is disabled.
    card->SetCenter(Up * 3.f);
    EXPECT_FALSE(Physics::Raycast({{400, 9, 0}}));
    card->SetEnabled(false);
    EXPECT_FALSE(Physics::Raycast({{400, 12, 0}}));
}

TEST_F(Trigger, BothSidesHearEnterStayAndExitBetweenMoves) {
    Listening("sign", {0, 0, 2});
    Ref<CharacterController> car = Listening<CharacterController>("car", Vec3(0));
    EXPECT_THAT(Pass(), IsEmpty());
    car->Move(Forward * 2.f);
    EXPECT_THAT(lines, IsEmpty());
    EXPECT_THAT(Pass(), ElementsAre("sign enter car", "car enter sign"));
    for (int frame = 0; frame < 2; ++frame) EXPECT_THAT(Pass(), ElementsAre("sign stay car", "car stay sign"));
    car->Move(Forward * 2.f);
    EXPECT_THAT(Pass(), ElementsAre("sign exit car", "car exit sign"));
    EXPECT_THAT(Pass(), IsEmpty());
}

TEST_F(Trigger, TurnedTriggersMeetByShapeNotByBounds) {
    Listening("a", Vec3(0));
    Listening("neighbour", -Right);
    Ref<BoxCollider> b = Listening("b", {1, 0, 1});
    // At 45 degrees the bounds reach 0.707 from the centre and overlap those of a, but a's corner
    // at (0.5, 0.5) is 1 away, measured as |x| + |z|, so the shapes stay apart. Scaling by 1.5
    // brings the reach to 1.06, and they meet.
    b->object().SetEuler({0, 45, 0});
    EXPECT_THAT(Pass(), IsEmpty());
    b->object().SetScale(Vec3(1.5f));
    EXPECT_THAT(Pass(), ElementsAre("a enter b", "b enter a"));
}

TEST_F(Trigger, AShapeChangedInsideAReportCountsFromTheNextPass) {
    Ref<SphereCollider> magnet;
    // Radius 5 takes in the box at x = 4, yet the pass under way goes on with the old shape, so
    // that box enters only a pass later.
    magnet = Listening<SphereCollider>("magnet", Vec3(0), [&] { magnet->SetRadius(5); });
    Put("near", Vec3(0));
    Put("far", Right * 4.f);
    EXPECT_THAT(Pass(), ElementsAre("magnet enter near"));
    EXPECT_THAT(Pass(), ElementsAre("magnet stay near", "magnet enter far"));
}

TEST_F(Trigger, WhatIsSwitchedOffOrDestroyedInsideAReportIsForgotten) {
    Ref<BoxCollider> coin, doomed;
    // Runs while the car's overlap with doomed is still unreported, so no line about doomed may
    // follow. The coin's own pair is still told to the car, but no exit comes after it.
    coin = Listening("coin", -Right * 0.6f, [&] {
        coin->object().SetActive(false);
        if (doomed) doomed->object().DestroyNow();
    });
    doomed = Listening("doomed", Right * 0.6f);
    Listening<CharacterController>("car", Vec3(0), [] { throw std::runtime_error("clumsy"); });

    for (int round = 0; round < 2; ++round) {
        EXPECT_THAT(Pass(), ElementsAre("coin enter car", "car enter coin"));
        EXPECT_THAT(TakeComplaints(), ElementsAre(testing::HasSubstr("clumsy")));
        EXPECT_THAT(Pass(), IsEmpty());
        // Switched on again, the coin enters anew instead of staying, since the pair was
        // forgotten.
        coin->object().SetActive(true);
    }
}
