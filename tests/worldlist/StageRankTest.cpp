/*
 * Checks the stage ranking widget: which rows it shows for a list of ranks, how its buttons take
 * turns, and how its slide is skipped. The fixture fills the friends' list, and the rankings
 * handed to Init name friends, the player or a stranger. Rows are then read back from the layouts
 * that are active.
 */
#include "engine/assets/Templates.h"
#include "model/G.h"
#include "model/records/DFriend.h"
#include "model/records/DUserMe.h"
#include "panels/modes/world/ranking/AdvStageRank.h"
#include "support/run/Visit.h"
#include "ui/PopupControl.h"

namespace {

class StageRanking : public testing::Test {
protected:
    // "Stranger" is left out on purpose: a ranked user who is no friend must not get a row.
    StageRanking() {
        G.ME->name = "Me";
        for (const char* name : {"Ann", "Bo", "Cy", "Di"}) G.FRIENDS->users.push_back(MakeChecked<DUserFriend>(name));
    }

    /// These names in the order of their ranks.
    static List Ranks(const std::vector<std::string>& names) {
        // Ranks count from 1 in the order of the names. A name doubles as the uid except for "Me",
        // which needs the player's real one to be recognised.
        List ranks;
        for (int rank = 1; const std::string& name : names) {
            ranks.Add(Dict{
                {"uid", name == "Me" ? G.ME->uid : name}, {"nick", name}, {"adv_rank", rank++}, {"adv_score", 1500}});
        }
        return ranks;
    }
    /// "layout: rank name" for each row that shows.
    std::vector<std::string> Rows() const {
        std::vector<std::string> rows;
        for (const Ref<ItemAdvStageRank>& row : widget->rankItemList) {
            // A row holds several layouts and shows the one that fits, so both the row and the
            // layout must be active to count.
            for (const ItemAdvStageRank::Contents& layout : row->contentsList) {
                if (!row->object().activeSelf() || !layout.root->activeSelf()) continue;
                rows.push_back(
                    fmt::format("{}: {} {}", layout.root->name, layout.rankLabel->text(), layout.nameLabel->text()));
            }
        }
        return rows;
    }

    // Members are made in this order, so the visit exists before the widget asks for the interface
    // root.
    Visit visit;
    Ref<AdvStageRank> widget = engine::Templates::Load("Scene/Widgets/AdvStageRank")
                                   ->Instantiate(PopupControl::FindRootUI())
                                   ->Get<AdvStageRank>();
};

TEST_F(StageRanking, ShowsTheBestFriendsAndARankedPlayer) {
    // Friends keep their rank among all users: Bo stays third behind the stranger. At most two
    // friends show, and the player is placed between them by rank or, when ranked outside the
    // list, as "Below". With no friend shown the player stands alone as "Top". A rank of 0 gives
    // the player no row, and an empty list gives none at all, whatever the rank.
    const struct {
        std::vector<std::string> ranks;
        int myRank;
        std::vector<std::string> rows;
    } cases[] = {
        {{"Ann", "Stranger", "Bo", "Cy", "Di"}, 9, {"Other: 1 Ann", "Other: 3 Bo", "Below: 9 Me"}},
        {{"Ann", "Me", "Bo", "Cy"}, 2, {"Other: 1 Ann", "Top: 2 Me", "Other: 3 Bo"}},
        {{"Ann"}, 0, {"Other: 1 Ann"}},
        {{"Stranger"}, 3, {"Top: 3 Me"}},
        {{}, 1, {}},
    };
    for (const auto& [ranks, myRank, rows] : cases) {
        widget->Init(Ranks(ranks), Dict{{"adv_rank", myRank}});
        EXPECT_EQ(Rows(), rows);
        EXPECT_EQ(widget->title->activeSelf(), !ranks.empty());
    }
    // Init also writes the scores from the ranking into the friends' own records.
    EXPECT_EQ(G.FRIENDS->GetUser("Bo", true)->advScore, 1500);
    EXPECT_EQ(widget->rankItemList[1]->contentsList[1].scoreLabel->text(), "1,500");
}

TEST_F(StageRanking, ItsButtonsComeWithItsRowsAndTakeTurns) {
    const auto buttons = [&] {
        return std::pair(widget->btnOpen->object().activeSelf(), widget->btnClose->object().activeSelf());
    };
    widget->Init(nullptr, nullptr);
    EXPECT_EQ(buttons(), std::pair(false, false));

    widget->Init(Ranks({"Ann"}), nullptr);
    // The listeners are called directly instead of through a tap. The second that follows lets the
    // move finish, and its factor tells which end it reached.
    widget->btnOpen->onClick.Notify();
    RunSeconds(1);
    EXPECT_EQ(buttons(), std::pair(false, true));
    EXPECT_EQ(widget->moveTween->factor, 1);
    widget->btnClose->onClick.Notify();
    RunSeconds(1);
    EXPECT_EQ(buttons(), std::pair(true, false));
    EXPECT_EQ(widget->moveTween->factor, 0);
}

TEST_F(StageRanking, ASkippedSlideDoesNotReportLater) {
    widget->tweenForAct->to = Vec3(100, 0, 0);
    int played = 0, skipped = 0;
    widget->PlayAct([&] { ++played; });
    RunFrames(2);
    // Skipping puts the widget at its goal and reports through its own callback. The second that
    // follows would reveal a late report from the slide that was cut short.
    widget->SkipAct([&] { ++skipped; });
    RunSeconds(1);
    EXPECT_EQ(std::pair(played, skipped), std::pair(0, 1));
    EXPECT_EQ(widget->object().localPosition().x, 100);
}

}  // namespace
