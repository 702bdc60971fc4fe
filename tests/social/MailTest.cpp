/*
 * Opens the mailbox on hand-made replies and checks its rows, their countdowns, the reading of a
 * mail, and the badge on the mailbox button. OpenWith puts HandMadeServer in charge before the
 * panel opens, so the first request already gets the given mails; the same reply then serves for
 * reading one, unless a test takes it away. Rows collects the texts in the order they are seen on
 * the screen.
 */
#include "Company.h"
#include "model/G.h"
#include "model/records/DBadge.h"
#include "panels/social/mail/MessageButton.h"
#include "panels/social/mail/PanelMessage.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct TheMailbox : testing::Test {
    static constexpr int Hour = 3600;

    // The id doubles as the message text, so a test can recognise a row by it.
    static Dict Mail(const char* id, const char* type, int seconds) {
        const Dict coins{{"rt", 1}, {"rp", 0}, {"ra", 50}};
        return {{"id", id}, {"type", type}, {"msg", id}, {"nick", "Momo"}, {"rem", seconds}, {"reward", coins}};
    }

    void OpenWith(List mails) {
        server = &HandMadeServer::TakeOver();
        server->reply = Dict{{"items", mails}};
        panel = PopupControl::OpenPopup<PanelMessage>(TYPE_POPUP::message);
        visit.Until("opened message");
        RunSeconds(0.3);
    }

    /// From the top.
    std::vector<std::string> Rows(Ref<engine::Label> ItemMessageList::*label = &ItemMessageList::lbMessage) const {
        auto rows = panel->messageList->itemList;
        // The list's own order need not be the order on the screen, so rows are sorted by falling
        // y.
        std::ranges::sort(rows, {}, [](const auto& row) { return -row->object().localPosition().y; });
        std::vector<std::string> texts;
        for (const auto& row : rows) texts.push_back(((*row.As<ItemMessageList>()).*label)->text());
        return texts;
    }

    Visit visit;
    HandMadeServer* server = nullptr;
    Ref<PanelMessage> panel;
};

}  // namespace

TEST_F(TheMailbox, LeavesByItselfWithTheServerOnTheDevice) {
    engine::Scene::FindComponent<MessageButton>()->btn->OnClick();
    visit.Until("closed message");
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_THAT(Visit::Complaints(), IsEmpty());
}

TEST_F(TheMailbox, SaysWhenItIsEmpty) {
    OpenWith({});
    EXPECT_TRUE(Shows(panel->emptyMsgNotice));
    EXPECT_FALSE(Visit::IsInputHeld());
}

TEST_F(TheMailbox, RoundsTheDaysUpAndDropsWhatExpires) {
    OpenWith({Mail("soon", "X", 4), Mail("today", "X", 20 * Hour), Mail("later", "X", 25 * Hour)});
    EXPECT_FALSE(Shows(panel->emptyMsgNotice));
    // Time left is rounded up to whole days: 4 seconds and 20 hours both give 1, and 25 hours give
    // 2.
    EXPECT_THAT(Rows(&ItemMessageList::lbRemainTime), ElementsAre("1 day left", "1 day left", "2 days left"));

    panel->Hide();  // as under a page
    panel->Show();
    // Part of the 4 seconds of "soon" went by while the panel opened, so four more are enough to
    // end it.
    RunSeconds(4);
    EXPECT_THAT(Rows(), ElementsAre("today", "later"));
}

TEST_F(TheMailbox, KeepsEveryRowUntilTheReadMailsPanelHasClosed) {
    OpenWith({Mail("gift", "X", Hour), Mail("soon", "X", 4), Mail("plea", "R", Hour)});
    visit.Tap("Action");
    visit.Until("opened messageReward");
    EXPECT_EQ(server->asked.GetAsString("mail"), "gift");
    // Five seconds outlast the 4 of "soon", yet its row must stay while the reward panel is open.
    RunSeconds(5);
    EXPECT_EQ(Rows().size(), 3u);

    visit.Escape();
    visit.Until("closed messageReward");
    RunSeconds(0.2);
    // The mail just read and the one that ran out leave together. The type "R" row shows a
    // sentence with its sender's name in place of its message.
    EXPECT_THAT(Rows(), ElementsAre("Momo is asking for a key."));

    visit.Tap("Action");
    visit.Until("opened keySendConfirm");
    // Leaving the confirmation by escape is enough to remove the plea's row.
    visit.Escape();
    visit.Until("closed keySendConfirm");
    EXPECT_THAT(Rows(), IsEmpty());
    EXPECT_THAT(Visit::Complaints(), IsEmpty());
}

TEST_F(TheMailbox, ClosesWhenAReadIsRefused) {
    OpenWith({Mail("gift", "X", Hour)});
    // The list is loaded by now, so the refusal meets the read and not the opening.
    server->reply.reset();
    visit.Tap("Action");
    visit.Until("closed message");
    EXPECT_TRUE(visit.ComesToRest());
}

TEST_F(TheMailbox, HasABadgeThatFollowsTheCountOnEveryIsland) {
    const MessageButton& button = *engine::Scene::FindComponent<MessageButton>();
    EXPECT_FALSE(button.newMsgNotice->activeSelf());
    visit.GoHome();
    for (int gifts : {12, 0}) {
        G.BADGE->gift = gifts;
        RunSeconds(1.1);
        EXPECT_EQ(button.newMsgNotice->activeSelf(), gifts > 0);
        // At 0 the badge is hidden but its label is left alone, so "12" is right in both rounds.
        EXPECT_EQ(button.lblNewMsgNum->text(), "12");
    }
}
