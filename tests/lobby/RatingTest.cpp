#include "lobby/openers/PanelReviewInduction.h"
#include "services/store/RateControl.h"
#include "storage/EncryptedPrefs.h"
#include "support/run/Visit.h"
#include "ui/PopupControl.h"

namespace {

using Zelkin::RateCondition;
using Zelkin::RateControl;
using Zelkin::RatePromptRepeatType;
using Zelkin::RatePromptType;

TEST(ReviewPanel, AsksOnceAChapter) {
    Visit visit({}, Visit::StopAt::title);
    PanelReviewInduction::AddOpenedChapter(14);
    for (int stage = 1; stage <= 30; ++stage) {
        EXPECT_EQ(PanelReviewInduction::CanOpen(stage), stage <= 10 || stage > 20) << stage;
    }
}

TEST(ReviewPanel, OnlyAMiddlingAnswerLeavesTheQuestionOpen) {
    const struct {
        std::vector<std::string> taps;
        bool asksAgain, showsTheStore;
    } cases[] = {
        {{"btnClose"}, true, false}, {{"btnStar2"}, false, false},
        {{"btnStar3"}, true, false}, {{"btnStar5", "btnClose"}, true, false},
        {{"btnStar4"}, false, true}, {{"btnStar1", "btnStar5"}, false, true},
    };
    Visit visit({}, Visit::StopAt::title);
    for (const auto& [taps, asksAgain, showsTheStore] : cases) {
        SCOPED_TRACE(testing::PrintToString(taps));
        Zelkin::EncryptedPrefs::DeleteKey("_REVIEW_CONFIRMED");
        int ends = 0;
        PopupControl::OpenPopup<PanelReviewInduction>(TYPE_POPUP::ReviewInduction)->Init([&] { ++ends; });
        visit.Until("opened ReviewInduction");
        for (const std::string& button : taps) visit.Tap(button);
        RunSeconds(2);

        EXPECT_EQ(ends, 1);
        EXPECT_EQ(PanelReviewInduction::CanOpen(25), asksAgain);
        EXPECT_EQ(visit.Heard("card opened Page"), showsTheStore);
        if (showsTheStore) visit.Escape(), RunSeconds(1);
    }
}

struct Rating : testing::Test {
    bool Check(std::vector<Zelkin::RatePromptRule> rules, RatePromptRepeatType repeat = RatePromptRepeatType::Rated) {
        return RateControl::instance().ShouldPrompt(RatePromptType::ConditionPassed, repeat, rules);
    }

    Visit visit{{}, Visit::StopAt::title};
};

TEST_F(Rating, ACountBeginsAnewOnlyWhenItHasLedToAPrompt) {
    RateControl::instance().Init(1);
    const std::vector<Zelkin::RatePromptRule> rules{{RateCondition::LaunchTime, 3600}, {RateCondition::Count, 2}};
    for (int check = 0; check < 3; ++check) EXPECT_FALSE(Check(rules));

    visit.Restart(2, Visit::StopAt::title);
    RateControl::instance().Init(1);
    for (bool isDue : {true, false, true}) EXPECT_EQ(Check(rules), isDue);

    RateControl::instance().Init(2);
    EXPECT_EQ(RateControl::instance().timeSinceFirstLaunch(), 0);
}

TEST_F(Rating, WhoWasAskedIsAskedAgainOnlyUntilTheyRate) {
    EXPECT_FALSE(Check({{RateCondition::Time, 1}}));  // never asked: no time has passed since
    Zelkin::EncryptedPrefs::SetInt(RateControl::ASKED, 1);
    Zelkin::EncryptedPrefs::SetInt(RateControl::LAST_ASKED_TIME, 1000);
    EXPECT_FALSE(Check({}, RatePromptRepeatType::Once));
    for (bool isDue : {true, false}) EXPECT_EQ(Check({{RateCondition::Time, 60}}), isDue);

    Zelkin::EncryptedPrefs::SetInt(RateControl::RATED, 1);
    EXPECT_FALSE(Check({}));
    RateControl::instance().Init(7);
    EXPECT_TRUE(Check({}, RatePromptRepeatType::Once));
}

}  // namespace
