#include "Rewards.h"
#include "model/DRequestParam.h"
#include "panels/rewards/quests/AchievementList.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"

namespace {

DQuest Rung(int id, int type, int limit, TYPE_QUEST_STATUS status) {
    DQuest quest(id, status);
    quest.questType = type;
    quest.limit = limit;
    return quest;
}

TEST(QuestLadders, EachShowsItsNextRungAndWhatCanBeClaimedComesFirst) {
    using enum TYPE_QUEST_STATUS;
    const std::vector<DQuest> quests{Rung(1, 1, 20, close), Rung(2, 1, 10, close), Rung(3, 2, 100, open),
                                     Rung(4, 2, 10, close), Rung(5, 2, 50, open),  Rung(6, 3, 9, clear),
                                     Rung(7, 3, 5, clear)};
    std::vector<int> ids;
    for (const DQuest& quest : AchievementList::RungsToShow(quests)) ids.push_back(quest.id);
    EXPECT_THAT(ids, testing::ElementsAre(7, 5, 1));
}

class Quests : public testing::Test {
protected:
    void SetUp() override {
        GSApi::local().Edit([](PlayerData& player) { player.uQuestData.IncrScore(QuestType::advClear, 21); });
    }

    void Open() {
        visit.GoHome();
        visit.Tap("BtnAchievement");
        visit.Until("opened achievement");
        RunSeconds(0.5);
    }
    static Ref<ItemAchievementList> TopRow() {
        return std::ranges::max(engine::Scene::FindComponents<ItemAchievementList>(), {},
                                [](const auto& row) { return row->object().position().y; });
    }

    Visit visit;
};

TEST_F(Quests, EveryRungThatWasReachedGivesWhatItsRowShowsOnce) {
    Wealth expected = Owned();
    Open();
    int claims = 0;
    for (; Shows("btnReward"); ++claims) {
        const DReward promised = TopRow()->widReward->info;
        const Vec2 button(TopRow()->btnReward->object().position() * 960.0f);
        visit.Tap("btnReward");
        PesterUntil(visit, "opened achievementReward", {button}, claims);
        EXPECT_EQ(expected + RewardOnTheCard(), expected + promised);
        PesterUntil(visit, "closed achievementReward", {button, ClaimButton}, claims);
        expected = expected + promised;
        ASSERT_EQ(Owned(), expected);
    }
    EXPECT_EQ(claims, 4);

    visit.Restart();
    EXPECT_EQ(Owned(), expected);
    Open();
    EXPECT_FALSE(Shows("btnReward"));
    EXPECT_THAT(Visit::Complaints(), testing::IsEmpty());
}

TEST_F(Quests, ARefusedClaimClosesThePanel) {
    Open();
    DRequestParam rp;
    rp.Add("quest", TopRow()->GetDataID());
    GSApi::impl().ClaimQuestRewards(rp, {}, {});
    const Wealth before = Owned();
    visit.Tap("btnReward");
    visit.Until("closed achievement");
    EXPECT_EQ(Owned(), before);
}

TEST_F(Quests, ABarIsFullAtALimitOfNothing) {
    Open();
    DQuest quest = Rung(1, 1, 0, TYPE_QUEST_STATUS::open);
    quest.score = 0;
    TopRow()->SetData(std::make_shared<ItemAchievementList::Entry>(1, quest));
    EXPECT_EQ(TopRow()->pbar->value(), 1);
}

}  // namespace
