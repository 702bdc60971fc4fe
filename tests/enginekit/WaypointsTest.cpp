// Paths of waypoints, and what moves along them.
#include "KitTesting.h"
#include "engine/render/Camera.h"
#include "enginekit/waypoints/BezierApproximation.h"
#include "enginekit/waypoints/PathRenderers.h"
#include "enginekit/waypoints/PhysicsBody2DMover.h"

namespace {

namespace Ways = Zelkin::Waypoints;

// Each test lays out a small scene from text, lets a walker move for some simulated seconds, and
// compares where it stands. Speeds are mostly 1, so seconds can be read as units of path.
// Positions are compared with a tolerance of 0.06, which allows for the steps of single frames.
// The same expectations often run against both mover classes, so a change in one has to keep the
// other in step.
MATCHER_P(IsAbout, point, "") {
    *result_listener << fmt::format("({}, {}, {})", arg.x, arg.y, arg.z);
    return glm::distance(arg, point) < 0.06f;
}

// Three corners of a square, one unit apart; the walker takes a second for each.
struct Waypoints : KitTest {
    void Lay(const std::string& pathFields, const std::string& moverFields = "", const std::string& onB = "",
             const std::string& moverClass = "WaypointsMover") {
        // The arguments fill the placeholders in the order of the text, not of the parameters:
        // path fields, components of B, mover class, mover fields. Doubled braces come out as
        // single ones.
        const Ref<Object> scene = Make(fmt::format(R"(
children:
  Way:
    components:
      Line:
      Zelkin.Waypoints.Path: {{waypoints: [A, B, C], bezierPoints: [[0.3, -0.3, 0], [0.3, 0.3, 0], [-0.3, 0.3, 0]], {}}}
      Zelkin.Waypoints.PathRenderer:
    children: {{A: {{}}, B: {{position: [1, 0, 0], components: {{{}}}}}, C: {{position: [1, 1, 0]}}}}
  Walker:
    components: {{Body2D: , Zelkin.Waypoints.{}: {{path: Way, speed: 1, {}}}}})",
                                                   pathFields, onB, moverClass, moverFields));
        path = scene->GetBelow<Ways::Path>();
        // Looked up by the base type, so the physics mover is found as well. Laying a second scene
        // points both references at the new objects.
        mover = scene->GetBelow<Ways::WaypointsMover>();
    }

    // Runs the time first and then reads the position. Times add up from call to call, since
    // nothing starts the walk again.
    Vec3 After(double seconds) { return RunSeconds(seconds), mover->object().position(); }

    Ref<Ways::Path> path;
    Ref<Ways::WaypointsMover> mover;
};

TEST_F(Waypoints, AreDrawnWithEachPointOnce) {
    // An open path has 3 points, a closed one repeats its start as a fourth. Curves have 25 lines
    // a part: 2 * 25 + 1 = 51 open, 3 * 25 + 1 = 76 closed. A count of 0 lines still draws one
    // line a part.
    for (const auto& [fields, count] : {std::pair("", 3u),
                                        {"isClosed: true", 4},
                                        {"isCurved: true", 51},
                                        {"isCurved: true, isClosed: true", 76},
                                        {"isCurved: true, linesCount: 0", 3}}) {
        Lay(fields);
        const Ref<engine::Line> line = path->object().Get<engine::Line>();
        // Stops the test on a wrong count, so that the last point is not read from an empty list.
        ASSERT_EQ(line->positions.size(), count) << fields;
        EXPECT_EQ(line->positions.back(), path->isClosed ? Vec3(0) : Vec3(1, 1, 0)) << fields;

        engine::Canvas canvas;
        line->Paint(*Object::Create("Camera")->Add<engine::Camera>(), canvas);
        EXPECT_EQ(canvas.quads.size(), count - 1) << fields;
    }
}

TEST_F(Waypoints, EachLoopTypeTakesItsOwnWay) {
    const Vec3 a(0), b(1, 0, 0), c(1, 1, 0);
    const auto half = [](Vec3 from, Vec3 to) { return (from + to) / 2.f; };
    // The closing side is the diagonal, 1.41 long, so half a unit along it is not its middle.
    const Vec3 backToA = c + glm::normalize(a - c) * 0.5f;
    struct Case {
        const char *path, *mover;
        std::vector<Vec3> everySecond;  // from the first half second on
        int finishes = 0;
    };
    for (const std::string moverClass : {"WaypointsMover", "PhysicsBody2DMover"}) {
        // Samples fall at 0.5, 1.5, 2.5 seconds and so on. A loop over the open path leaps from C
        // to A at 2 seconds. The closed round is 3.41 long, so at 3.5 a ping-pong has turned at A
        // and is 0.09 back along the diagonal, at about (0.06, 0.06).
        for (const Case& each : std::vector<Case>{
                 {"", "loopType: Loop", {half(a, b), half(b, c), half(a, b), half(b, c)}},
                 {"", "loopType: PingPong", {half(a, b), half(b, c), half(b, c), half(a, b), half(a, b), half(b, c)}},
                 {"", "loopType: Once, startWaypoint: B", {half(b, c), c, c}, 1},
                 {"isClosed: true", "loopType: Once", {half(a, b), half(b, c), backToA, a, a}, 1},
                 {"isClosed: true", "loopType: PingPong", {half(a, b), half(b, c), backToA, Vec3(0.06, 0.06, 0)}}}) {
            SCOPED_TRACE(moverClass + ", " + each.path + ", " + each.mover);
            Lay(each.path, each.mover, "", moverClass);
            int finishes = 0;
            mover->onFinished.Add([&](Ways::WaypointsMover&) { ++finishes; });
            for (size_t i = 0; i < each.everySecond.size(); ++i) {
                EXPECT_THAT(After(i == 0 ? 0.5 : 1), IsAbout(each.everySecond[i])) << i;
            }
            EXPECT_EQ(finishes, each.finishes);
            // The listener refers to this turn's counter, so the walker goes before the next case
            // begins.
            mover->object().Destroy();
        }
    }
}

TEST_F(Waypoints, PausesAndChangesOfSpeedMakeNoJump) {
    for (const char* moverClass : {"WaypointsMover", "PhysicsBody2DMover"}) {
        SCOPED_TRACE(moverClass);
        Lay("", "", "Zelkin.Waypoints.DelayWaypoint: {duration: 2}", moverClass);
        After(0.5);
        mover->Pause();
        EXPECT_THAT(After(3), IsAbout(Vec3(0.5, 0, 0)));
        mover->SetSpeed(2);
        mover->Resume();
        // A tenth of a second at the new speed of 2 adds 0.2 to the 0.5 already walked. The pause
        // and the old speed must not count.
        EXPECT_THAT(After(0.1), IsAbout(Vec3(0.7, 0, 0)));
        // B is reached after 0.15 seconds, so most of the two seconds' wait is still ahead.
        EXPECT_THAT(After(1), IsAbout(Vec3(1, 0, 0)));

        mover->Pause();  // the wait ends meanwhile
        EXPECT_THAT(After(3), IsAbout(Vec3(1, 0, 0)));
        mover->Resume();
        // The wait ran down during the pause, so the mover leaves at once and covers 0.25 * 2 =
        // 0.5.
        EXPECT_THAT(After(0.25), IsAbout(Vec3(1, 0.5, 0)));
    }
}

TEST_F(Waypoints, ACurveIsTheSameBothWaysAndEndsInAnError) {
    Lay("isCurved: true", "loopType: PingPong");
    const float length = path->GetLength(*mover, 0, 1, true);
    // The second point is B's handle (0.3, 0.3) mirrored through B: (1, 0) - (0.3, 0.3) = (0.7,
    // -0.3).
    const Vec3 dip(0.3, -0.3, 0), rise(0.7, -0.3, 0);
    EXPECT_NEAR(Ways::BezierApproximation::GetLength(Vec3(0), dip, engine::Right, rise, path->linesCount), length,
                1e-3);
    EXPECT_GT(length, 1.1f);
    EXPECT_THAT(After(length / 2), IsAbout(Vec3(0.5, -0.225, 0)));
    // Both curves have the same length. In all 3.5 lengths are walked: two out, one back to B, and
    // half of the first curve again, now leftwards.
    EXPECT_THAT(After(length * 3), IsAbout(Vec3(0.5, -0.225, 0)));
    EXPECT_LT(mover->direction.x, 0);
    EXPECT_THROW(path->GetPoint(*mover, 1.1f), std::out_of_range);
}

TEST_F(Waypoints, HandlesMirrorEachOtherInTheWaypointsOwnSpace) {
    Lay("isCurved: true");
    const Ref<Object> b = path->waypoints[1];
    b->SetEuler({0, 0, 90});
    path->SetHandle1(1, {1, 0.5f, 0});
    // The handle lies 0.5 above B in the world. B is turned by 90 degrees, so in its own space
    // that is 0.5 along x. The second handle is the mirror image, 0.5 below.
    EXPECT_THAT(path->bezierPoints[1], IsAbout(Vec3(0.5f, 0, 0)));
    EXPECT_THAT(path->GetHandle1(1), IsAbout(Vec3(1, 0.5f, 0)));
    EXPECT_THAT(path->GetHandle2(1), IsAbout(Vec3(1, -0.5f, 0)));
    EXPECT_EQ(path->GetIndex(b), 1);
    // An object that is no waypoint gets 0, the same as the first waypoint.
    EXPECT_EQ(path->GetIndex(&mover->object()), 0);
}

TEST_F(Waypoints, ARandomOneLiesSomewhereElseInItsEllipseEveryTime) {
    Lay("", "",
        "Line: , Zelkin.Waypoints.RandomWaypoint: {radiusX: 2, radiusY: 0.1, rotation: 90}, "
        "Zelkin.Waypoints.RandomWaypointRenderer: ");
    float farthest = 0;
    for (int draw = 0; draw < 100; ++draw) {
        const Vec3 offset = path->CapturePosition(*mover, 1) - Vec3(1, 0, 0);
        // Turned by 90 degrees, the ellipse has its radius of 2 along y and 0.1 along x. Dividing
        // by them makes it a unit circle; the small excess allows for rounding.
        EXPECT_LE(glm::length(Vec2(offset.x / 0.1f, offset.y / 2)), 1.001f);
        // The handle asked for with a mover shifts by the offset just drawn for it, so the curve
        // keeps its shape at the point.
        EXPECT_THAT(path->GetHandle1(*mover, 1), IsAbout(path->GetHandle1(1) + offset));
        farthest = std::max(farthest, offset.y);
    }
    EXPECT_GT(farthest, 1.5f);
    EXPECT_THAT(path->waypoints[1]->Get<engine::Line>()->positions.at(25), IsAbout(Vec3(1, 2, 0)));
}

TEST_F(Waypoints, AMoverTurnsOrMirrorsItself) {
    for (const char* moverClass : {"WaypointsMover", "PhysicsBody2DMover"}) {
        Lay("", "alignToDirection: true, rotationOffset: 10", "", moverClass);
        After(1.9);
        // The walker goes up from B to C, which is 90 degrees, and the offset adds 10.
        EXPECT_NEAR(mover->object().euler().z, 100, 1) << moverClass;
    }
    Lay("", "loopType: PingPong, useFlipX: true");
    // The way back from C began at 2 seconds, so at 3.5 the walker moves left from B to A. A
    // second later it has turned and moves right.
    After(3.5);
    EXPECT_EQ(mover->object().localScale().x, -1);
    After(1);
    EXPECT_EQ(mover->object().localScale().x, 1);
}

TEST_F(Waypoints, ShortPartsArePassedInOneFrameAndPointsDoNotHang) {
    Lay("isClosed: true", "loopType: Once, destroyWhenFinished: true");
    // One frame covers 4 units, more than the whole round of 3.41, so the walker finishes and is
    // destroyed within it. The reference then tests as null.
    mover->SetSpeed(240);
    RunFrames(1);
    EXPECT_FALSE(mover);

    Lay("");
    // Parts without length use up no distance, so a loop over them must not go on until the
    // distance is spent.
    for (const Ref<Object>& waypoint : path->waypoints) waypoint->SetPosition(Vec3(2));
    mover->Go(path, 1);
    EXPECT_EQ(After(0.2), Vec3(2));
    path->waypoints.resize(1);
    mover->Go(path);
    EXPECT_EQ(After(0.2), Vec3(2));
}

TEST_F(Waypoints, ALoopWaitsAtItsStartAfterTheLeapBack) {
    Lay("");
    path->waypoints[0]->Add<Ways::DelayWaypoint>()->duration = 1;
    // The leap from C comes at 2 seconds and the wait at A lasts until 3. Half a second of walking
    // follows in the next check.
    EXPECT_EQ(After(2.5), Vec3(0));
    EXPECT_THAT(After(1), IsAbout(Vec3(0.5, 0, 0)));
}

TEST_F(Waypoints, ARunEndsOnceHoweverFarItOvershoots) {
    Lay("isClosed: true", "loopType: Once");
    int finishes = 0;
    mover->onFinished.Add([&](Ways::WaypointsMover&) { ++finishes; });
    mover->SetSpeed(1000);
    // That is 100 units, some 29 rounds, and still a single finish.
    After(0.1);
    EXPECT_EQ(finishes, 1);
}

TEST_F(Waypoints, AListenerMaySendAFinishedMoverOnItsWayAgain) {
    Lay("", "loopType: Once");
    // The new run starts inside the event, so the mover must not overwrite it once its listeners
    // have returned.
    mover->onFinished.Add([&](Ways::WaypointsMover& finished) { finished.Go(path); });
    EXPECT_THAT(After(2.5), IsAbout(Vec3(0.5, 0, 0)));
}

TEST_F(Waypoints, AMoverThatWasInactiveGoesOn) {
    Lay("", "", "Zelkin.Waypoints.DelayWaypoint: {duration: 1}");
    After(1.5);
    mover->object().SetActive(false);
    mover->object().SetActive(true);
    // The half-spent wait begins anew: 1 second at B and 0.5 of walking fill the 1.5. Had it gone
    // on, the walker would be at C.
    EXPECT_THAT(After(1.5), IsAbout(Vec3(1, 0.5, 0)));

    Lay("");
    mover->object().SetActive(false);
    mover->SetSpeed(60'000);  // more waypoints to catch up on than a stack would hold
    After(1);
    mover->object().SetActive(true);
    RunFrames();
    // C, the farthest point, is 1.41 from the start, so the walker is still on its path.
    EXPECT_LE(glm::length(mover->object().position()), 1.5f);
}

TEST_F(Waypoints, ABodyIsLeftAloneByAMoverThatIsSwitchedOff) {
    Lay("", "alignToDirection: true, pathData: {randomPoints: [true, false]}", "", "PhysicsBody2DMover");
    EXPECT_THAT(mover->pathData.randomPoints, testing::ElementsAre(true, false));
    const Vec3 inTheCorner = After(1.1);
    const float angle = mover->object().euler().z;
    mover->SetEnabled(false);
    // Compared exactly: whatever motion the mover gave the body has to end when it is switched
    // off.
    EXPECT_EQ(After(0.5), inTheCorner);
    EXPECT_NEAR(mover->object().euler().z, angle, 0.01);
    mover->object().Get<engine::Body2D>()->velocity = {2, 0};
    EXPECT_THAT(After(0.5), IsAbout(inTheCorner + engine::Right));
}

}  // namespace
