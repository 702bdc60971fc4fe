#include "OnTheIsland.h"
#include "driver/shortcut/Shortcut.h"
#include "panels/modes/world/crazy/CrazyWorldList.h"
#include "panels/modes/world/crazy/ItemCrazyWorld.h"
#include "panels/modes/world/crazy/PanelCrazyWorld.h"
#include "ui/PopupControl.h"

using testing::HasSubstr;
using testing::IsEmpty;
using enum PlimboEventType;

namespace {

class CrazyWorld : public testing::Test {
protected:
    void Open() {
        GoToCrazyIsland(visit);
        visit.Tap("BtnCrazyWorld");
        visit.Until("opened crazyWorld");
        panel = PopupControl::GetTopPopup().As<PanelCrazyWorld>();
        RunSeconds(1.5);
    }
    ItemCrazyWorld& Focus(int chapter) {
        panel->crazyWorldList->CenterOnDirectly(chapter - 1);
        RunSeconds(1.5);
        for (const auto& card : panel->crazyWorldList->object().GetAllBelow<ItemCrazyWorld>()) {
            if (card->hasFocus()) return *card;
        }
        throw std::runtime_error("no card has the focus");
    }

    Visit visit{CrazyPlayer};
    Ref<PanelCrazyWorld> panel;
};

TEST_F(CrazyWorld, TellsWhatAChapterTakesAndMarksWhatIsDone) {
    G.LOBBY_CRA->states[1] = CrazyChapterState::Clear;
    G.LOBBY_CRA->states[2] = CrazyChapterState::Play;
    G.LOBBY_CRA->states[3] = CrazyChapterState::Lock;
    Open();
    EXPECT_EQ(panel->crazyWorldList->itemDataList.size(), 11u);
    EXPECT_EQ(panel->crazyWorldList->curFocusChapterID, 1);
    const struct {
        int chapter;
        const char* name;
        bool isLocked, isCleared;
    } cases[] = {
        {3, "The Spin Cycle", true, false}, {2, "Hiccup Hill", false, false}, {1, "Wobble Block", false, true}};
    for (const auto& [chapter, name, isLocked, isCleared] : cases) {
        const ItemCrazyWorld& card = Focus(chapter);
        EXPECT_EQ(card.nameLabel->text(), name);
        EXPECT_EQ(card.lockObj->activeSelf(), isLocked);
        EXPECT_EQ(card.condition->activeSelf(), isLocked);
        EXPECT_EQ(card.noLabel->object().activeSelf(), !isLocked) << "also on a card that has shown a locked one";
        EXPECT_EQ(card.clearObj->activeSelf(), isCleared);
        if (isLocked) {
            EXPECT_THAT(card.lblCondition->text(), HasSubstr("[F3E52C]80[-]"));
        }
    }
    EXPECT_TRUE(Focus(11).notReady->activeSelf());
    EXPECT_THAT(Visit::Complaints(), IsEmpty());
}

TEST_F(CrazyWorld, OnlyAnOpenChapterInTheMiddleIsChosenAndItsIslandFollows) {
    G.LOBBY_CRA->states[3] = CrazyChapterState::Lock;
    Open();
    const Heard heard;
    Focus(3).OnClick_Card();
    Focus(11).OnClick_Card();
    RunSeconds(1);
    EXPECT_EQ(heard.Count(CLICK_CRAZY_CHAPTER), 0);

    Focus(2).OnClick_Card();
    EXPECT_TRUE(PopupControl::IsBlockOpened());
    visit.Until("closed crazyWorld");
    EXPECT_EQ(heard.Count(CLICK_CRAZY_CHAPTER), 1);
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_EQ(G.LOBBY_CRA->id, 2);
    EXPECT_EQ(Visit::TextOf("ChapterName/Text"), "Hiccup Hill");
    EXPECT_THAT(Visit::Complaints(), IsEmpty());
}

TEST_F(CrazyWorld, CannotBeLeftWhileItsIslandIsBuilt) {
    Open();
    const Heard heard;
    Focus(2).OnClick_Card();
    const auto pester = [&] {
        Shortcut::PressBack();
        return heard.Count(CREATE_CRAZY_MAP) > 0;
    };
    ASSERT_TRUE(visit.WaitFor(pester, 20));
    EXPECT_EQ(heard.Count(CLOSE_PANEL_CRAZY_WORLD), 1);
    EXPECT_TRUE(ComesToRest(visit));
    EXPECT_EQ(G.LOBBY_CRA->id, 2);
    EXPECT_TRUE(Car().activeInHierarchy());
    EXPECT_THAT(Car().position(), IsAt(Spot(1)));
    EXPECT_THAT(Visit::Complaints(), IsEmpty());
}

}  // namespace
