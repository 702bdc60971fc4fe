/*
 * Tests two movers by themselves, on bare objects without a lobby: one follows a path of five
 * points, the other makes a single leap. The fixture's callbacks record each arrival and count the
 * ends, so the tests can check what was reported as well as where the model is. Time passes only
 * through RunSeconds and RunFrames, which lets a test stop in the middle of a move.
 */
#include "OnTheMap.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Mover : testing::Test {
    // Two blocks east, then two north.
    const std::vector<Vec3> path{{0, 0, 0}, {1, 0, 0}, {2, 0, 0}, {2, 0, 1}, {2, 0, 2}};

    void StandOn(int point) { mover->Init(model, point, path); }
    void Drive(std::vector<int> points, float seconds, bool immediately = false) {
        std::vector<Vec3> positions;
        // Points count from 1, so point 3 is path[2], the corner.
        for (const int point : points) positions.push_back(path[point - 1]);
        const auto onArrive = [this](int point) { arrivals.push_back(point); };
        mover->Move(points, positions, immediately, seconds, onArrive, [this] { ++ends; });
    }

    Ref<Object> model = Object::Create("Model");
    Ref<StageMapCharacterMover> mover = Object::Create("Mover")->Add<StageMapCharacterMover>();
    std::vector<int> arrivals;
    int ends = 0;
};

}  // namespace

TEST_F(Mover, LooksAlongThePathWhereverItIsStood) {
    // At the corner the model already looks along the next stretch, north; at point 5, where none
    // follows, it keeps the way of the last one.
    for (const auto& [point, way] : {std::pair{1, engine::Right}, {3, engine::Forward}, {5, engine::Forward}}) {
        StandOn(point);
        EXPECT_THAT(model->position(), IsAt(path[point - 1]));
        EXPECT_THAT(Nose(*model), IsAt(way)) << point;
    }
}

TEST_F(Mover, KeepsAnEvenSpeedRoundTheCornerAndReportsEveryPoint) {
    StandOn(1);
    Drive({2, 3, 4, 5}, 4);
    // Four blocks in 4 seconds make one block a second: after 1.5 seconds the model is midway
    // between points 2 and 3, after 2.5 half a block past the corner.
    RunSeconds(1.5);
    EXPECT_THAT(model->position(), IsAt(Vec3(1.5f, 0, 0)));
    RunSeconds(1);
    EXPECT_THAT(model->position(), IsAt(Vec3(2, 0, 0.5f)));
    EXPECT_THAT(Nose(*model), IsAt(engine::Forward));
    EXPECT_EQ(ends, 0);

    RunSeconds(2);
    EXPECT_EQ(model->position(), path.back());
    EXPECT_THAT(arrivals, ElementsAre(2, 3, 4, 5));
    EXPECT_EQ(ends, 1);
}

TEST_F(Mover, ReportsOnlyTheLastOfThePointsThatOneFramePasses) {
    for (const bool immediately : {false, true}) {
        arrivals.clear();
        StandOn(1);
        Drive({2, 3, 4, 5}, 0.001f, immediately);
        // An immediate move must be complete when Move returns, so no frame is run for it. The
        // count of ends is not reset between the rounds, hence 2 below.
        RunFrames(immediately ? 0 : 2);
        EXPECT_EQ(model->position(), path.back());
        EXPECT_THAT(arrivals, ElementsAre(5));
    }
    EXPECT_EQ(ends, 2);
}

TEST_F(Mover, EndsASingleStepLookingTheWayThatItWent) {
    for (const auto& [point, way] : {std::pair{3, engine::Right}, {1, -engine::Right}}) {
        StandOn(2);
        Drive({point}, 0.12f);
        RunSeconds(0.2);
        EXPECT_THAT(Nose(*model), IsAt(way)) << point;
    }
}

TEST_F(Mover, AMoveToWhereItStandsTakesAMomentAndANewMoveReplacesIt) {
    StandOn(2);
    // The 5 seconds asked for do not apply when there is no way to go: the end comes between 0.15
    // and 0.25 seconds, without an arrival.
    Drive({2}, 5);
    RunSeconds(0.15);
    EXPECT_EQ(ends, 0);
    RunSeconds(0.1);
    EXPECT_EQ(ends, 1);
    EXPECT_THAT(arrivals, IsEmpty());

    Drive({2}, 5);
    // Replaces the move above before it can end, so that one's callback is dropped and the count
    // rises from 1 to 2, not to 3.
    Drive({3}, 1);
    RunSeconds(2);
    EXPECT_EQ(ends, 2);
}

TEST(Leaps, AJumpPeaksHalfWayAndLandsOnItsTarget) {
    const Ref<Object> stone = Object::Create("Stone"), target = Object::Create("Target");
    target->SetPosition({4, -1, 2});
    int ends = 0;
    stone->Add<JumpActor>()->Jump(target, 1, 10, [&] { ++ends; });
    RunSeconds(5);
    // In x and z this is the middle of the way. The height of 1 is measured from the start, not
    // from the line down to the lower target.
    EXPECT_THAT(stone->position(), IsAt(Vec3(2, 1, 1)));
    RunSeconds(5.1);
    EXPECT_EQ(stone->position(), target->position());
    EXPECT_EQ(ends, 1);
}
