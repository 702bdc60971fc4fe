/*
 * Checks the chapter list of the world map through a running program: where it opens, how it steps
 * and centres, and when a tap on a card chooses a chapter. Most tests open it from the lobby and
 * let it settle before they look at the single card that has the focus. The unlock act opens its
 * panel directly instead, and the dots of the navigation are checked as plain arithmetic.
 */
#include "model/G.h"
#include "model/events/EventWatch.h"
#include "panels/modes/world/list/ItemStageWorld.h"
#include "panels/modes/world/list/PanelStageWorld.h"
#include "panels/modes/world/list/StageWorldList.h"
#include "server/balance/Basics.h"
#include "support/run/Visit.h"
#include "ui/PopupControl.h"

namespace {

/// The list as an account sees it that stands in chapter 5.
class WorldList : public testing::Test {
protected:
    void Open() {
        visit.Tap("BtnStageWorld");
        visit.Until("opened stageWorld");
        // The panel is taken from the top of the popups, so this must wait for the event that says
        // it has opened.
        list = PopupControl::GetTopPopup().As<PanelStageWorld>()->stageWorldList;
        Settle();
    }
    void Settle() { RunSeconds(1.5); }
    // Exactly one card may have the focus. The expectation does not stop the test, so at() is
    // used: it throws if there is no such card.
    ItemStageWorld& Focused() {
        std::vector<Ref<ItemStageWorld>> cards = list->object().GetAllBelow<ItemStageWorld>();
        std::erase_if(cards, [](const Ref<ItemStageWorld>& card) { return !card->hasFocus(); });
        EXPECT_EQ(cards.size(), 1u);
        return *cards.at(0);
    }

    Visit visit{{.cleared = 42}};
    Ref<StageWorldList> list;
};

TEST_F(WorldList, OpensOnTheCurrentChapterAndLocksTheNext) {
    Open();
    // One card more than there are chapters: the last announces what is not ready yet.
    EXPECT_EQ(list->itemDataList.size(), Balance::LAST_CHAPTER + 1u);
    EXPECT_EQ(Focused().nameLabel->text(), "Chapter 5");
    EXPECT_EQ(Focused().lblChapterName->text(), "Honk City");
    // Two of the 42 cleared stages belong to chapter 5, and each brings one to three stars, hence
    // 1 to 6.
    EXPECT_THAT(Focused().starNumLabel->text(), testing::MatchesRegex("[1-6] / 30"));
    EXPECT_TRUE(Focused().curChapterMarkWhenFocus->activeSelf());

    visit.Tap("btnNext");
    Settle();
    EXPECT_TRUE(Focused().lockObj->activeSelf());
    EXPECT_NE(Focused().textureMap->color, engine::White);
    EXPECT_THAT(Focused().conditionText->text(), testing::HasSubstr("[F3E52C]5[-]"));
    // A click on the locked card must leave the current chapter as it was.
    Focused().OnClick_Card();
    Settle();
    EXPECT_EQ(G.chapterId, 5);

    visit.Escape();
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_THAT(Visit::Complaints(), testing::IsEmpty());
}

TEST_F(WorldList, TheStepButtonsReachBothEndsHoweverFastTheyArePressed) {
    Open();
    constexpr int End = Balance::LAST_CHAPTER;
    for (const auto& [button, last] : {std::pair(list->btnNext, End), std::pair(list->btnPrev, 0)}) {
        // No settling between the presses, so they arrive while the list is still moving. The
        // button hides itself at the end of the list, which ends the loop; 200 is only a limit
        // against a hang.
        for (int presses = 0; button->object().activeSelf() && presses < 200; ++presses)
            visit.Tap(button->object().name);
        Settle();
        // The ids start at 0, so the id equal to the number of chapters is the extra card, the
        // only one marked as not ready.
        EXPECT_EQ(list->curFocusDataID, last);
        EXPECT_EQ(Focused().notReady->activeSelf(), last == End);
        EXPECT_TRUE(list->dragPanel->activeSelf());
    }
}

TEST_F(WorldList, ACardAtTheSideIsCentredFirstAndChosenOnceAfterThat) {
    Open();
    int chosen = 0;
    EventWatch::Get().onEvent.Add(
        {&visit, [&](const EventBase& event) { chosen += event.type == PlimboEventType::CLICK_STAGE_CHAPTER; }});
    // The point lies near the left edge, on the card of chapter 4. The first touch only moves it
    // to the middle.
    visit.Take("touch 40 520");
    Settle();
    EXPECT_EQ(list->curFocusChapterID, 4);
    EXPECT_EQ(chosen, 0);

    // The card is now in the middle. Three quick taps on it must count as one choice.
    for (int taps = 0; taps < 3; ++taps) visit.Take("touch 270 520");
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_EQ(chosen, 1);
    EXPECT_EQ(G.chapterId, 4);
    EXPECT_THAT(Visit::Complaints(), testing::IsEmpty());
}

TEST_F(WorldList, ACardThatComesBackFromOutOfSightHasTheFocusAgain) {
    Open();
    // The two moves cancel out, but on the way the focused card leaves the sight and comes back,
    // and it must then be marked again.
    for (const float way : {-3000.f, 3000.f}) list->scrollView->MoveRelative({way, 0});
    list->CenterOn(list->curFocusDataID);
    EXPECT_EQ(Focused().GetChapterID(), 5);
}

TEST_F(WorldList, AHiddenListIsReadyForItsUnlockActWhichEndsOnce) {
    const auto panel = PopupControl::OpenPopup<PanelStageWorld>(TYPE_POPUP::stageWorld);
    // The panel hides itself only after some frames, so the test waits for that before it shows
    // the panel for the act.
    panel->InitWithHide();
    panel->HideCloseButton();
    ASSERT_TRUE(visit.WaitFor([&] { return !panel->object().activeSelf(); }));

    int ends = 0;
    panel->Show();
    panel->PlayFocusedChapterUnlockAct([&] { ++ends; });
    // The act is still running after 1.2 seconds and is over 3 seconds later, with a single
    // report. The close button stays hidden throughout.
    RunSeconds(1.2);
    EXPECT_EQ(ends, 0);
    RunSeconds(3);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(panel->btnClose->object().activeSelf());
}

TEST(ChapterDots, OnlyTheVeryEndsTakeTheOuterDots) {
    // Twenty-one cards share ten dots, 0 to 9. Cards 1 and 19 are next to the ends but get the
    // dots 1 and 8, so the outer ones are left to cards 0 and 20.
    for (const auto& [index, dot] : {std::pair(0, 0), {1, 1}, {3, 1}, {4, 2}, {9, 4}, {16, 8}, {19, 8}, {20, 9}}) {
        EXPECT_EQ(FocusStageNavigation::DotOf(index, 21), dot) << index;
    }
    EXPECT_EQ(FocusStageNavigation::DotOf(2, 10), 2);  // exactly three tenths
}

}  // namespace
