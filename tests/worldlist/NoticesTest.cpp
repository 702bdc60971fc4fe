/*
 * Checks two chapter notices within a running program: one that leads on to the map, and one that
 * only tells its owner of the wish to close.
 */
#include "panels/modes/world/notices/ChapterNotices.h"
#include "panels/modes/world/notices/PanelUpdateSoon.h"
#include "support/run/Visit.h"
#include "ui/PopupControl.h"

namespace {

TEST(UpdateSoon, TakesNoTapUntilItsButtonsAreInAndThenLeadsToTheMap) {
    Visit visit;
    visit.GoHome();
    const auto panel = PopupControl::OpenPopup<PanelUpdateSoon>(TYPE_POPUP::UpdateSoon);
    panel->Init();
    visit.Until("opened UpdateSoon");
    EXPECT_TRUE(PopupControl::IsBlockOpened());
    // Taps are blocked while the buttons move in. The tween's factor of 1 shows that the block
    // lasts until they have arrived.
    ASSERT_TRUE(visit.WaitFor([] { return !PopupControl::IsBlockOpened(); }));
    EXPECT_EQ(panel->buttonTweens.front()->factor, 1);

    visit.Tap("btnHome");
    visit.Until("lobby ready");
    visit.Tap("BtnStageWorld");  // only the map has it
    visit.Until("opened stageWorld");
}

TEST(AdvOpen, NamesBothChaptersAndLeavesClosingToItsOwner) {
    Visit visit;
    const auto panel =
        PopupControl::CreatePopup(TYPE_POPUP::none, "Scene/Panels/Lobby/PanelAdvOpen", true).As<PanelAdvOpen>();
    int wishes = 0;
    // Init takes the number of the chapter that opens: 2 announces that chapter 1 is cleared and
    // gives the name of chapter 2.
    panel->Init(2, [&] { ++wishes; });
    RunSeconds(1);
    EXPECT_EQ(panel->lblTitle->text(), "Chapter 1 cleared!");
    EXPECT_EQ(panel->lblChapterName->text(), "Sandal Sands");

    visit.Tap("btnClose");
    RunSeconds(1);
    EXPECT_EQ(wishes, 1);
    // The tap has only called back, so the panel must still exist; the owner then closes it.
    ASSERT_TRUE(panel);
    panel->CloseOnly();
    EXPECT_TRUE(visit.ComesToRest());
}

}  // namespace
