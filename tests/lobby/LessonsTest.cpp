// The coach in the lobby: by its holes alone, a new player gets from one stage into the next.
#include "engine/ui/Touches.h"
#include "flow/tutorial/TG.h"
#include "model/G.h"
#include "support/run/Visit.h"
#include "ui/PopupControl.h"

namespace {

/// The hole lies over that object, and the lesson takes the tap that was meant for it.
void TapThroughTheHole(Visit& visit, const std::string& target) {
    RunSeconds(1);
    const auto hole = engine::Touches::Locate("btnStep");
    ASSERT_TRUE(hole) << target;
    if (const auto meant = engine::Touches::Locate(target)) {
        EXPECT_LT(glm::distance(*hole, *meant), 20) << target;
    }
    visit.Tap("btnStep");
}

struct Lesson : testing::TestWithParam<int> {};

TEST_P(Lesson, LeadsFromTheMapIntoTheNextStage) {
    const int cleared = GetParam();
    Visit visit({.cleared = cleared, .isCoached = true});
    TapThroughTheHole(visit, "");
    visit.Until("opened gameReadyStage");
    TapThroughTheHole(visit, "btnStart");
    visit.Until("go");
    EXPECT_EQ(G.stageId, cleared + 1);
    EXPECT_THAT(Visit::Complaints(), testing::IsEmpty());
}
INSTANTIATE_TEST_SUITE_P(FirstStages, Lesson, testing::Values(1, 2));

}  // namespace
