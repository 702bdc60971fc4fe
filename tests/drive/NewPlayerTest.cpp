// The whole first chapter in one sitting, as somebody who starts the program for the first time plays it.
#include "driver/Pilot.h"
#include "driver/shortcut/Shortcut.h"
#include "engine/time/TimeSource.h"
#include "entry/Playing.h"
#include "model/G.h"
#include "model/records/DUserMe.h"

namespace {

using NewPlayer = Playing;

TEST_F(NewPlayer, DrivesFromTheTitleThroughTheBossWithTheKeyboardAlone) {
    engine::Time::Use(std::make_unique<engine::VirtualTime>(1.0 / 30));
    Start("Title");
    Until("opened login");
    Shortcut::PressJump();

    for (int stage = 1; stage <= 10; ++stage) {
        Until("scene GameLoading");
        ASSERT_EQ(G.stageId, stage);
        Pilot pilot(Route::Load(stage));
        pilot.Seat(Drivers::Exact, 1);
        for (int frame = 0; frame < 6000 && !Heard("opened gameClearShow"); ++frame) pilot.Steer(), RunFrames();
        ASSERT_EQ(G.ME->finalClearedStageId, stage);
    }
    EXPECT_THAT(TakeComplaints(), testing::Each(testing::StartsWith("ADD_REWARD::")));
}

}  // namespace
