// No tap can break a ceremony. In each of its frames a copy of the game is disturbed, and must come to the same end.
#include "core/text/Format.h"
#include "model/G.h"
#include "model/records/DUserMe.h"
#include "play/Game.h"
#include "result/Ending.h"
#include "result/RaceResult.h"
#include "ui/PopupControl.h"

#include <sys/wait.h>
#include <unistd.h>

namespace {

NAMED_ENUM(Gesture, tap, doubleTap, escape);

void Make(Gesture gesture) {
    // Every gesture takes one frame. A double tap calls this once more for its second touch, which
    // therefore falls in the frame after the first.
    gesture == Gesture::escape ? Ending::Strike(engine::Key::escape) : Ending::TouchTheMiddle();
    RunFrames();
    if (gesture == Gesture::doubleTap) Make(Gesture::tap);
}

/// The copy prints its failures itself.
bool PassesInACopy(const std::function<void()>& test) {
    // Text still in the buffers would be copied by the fork and printed by both processes.
    std::fflush(nullptr);
    const pid_t copy = fork();
    if (copy == 0) {
        // An exception becomes a failure here, so the copy cannot run on into the rest of the
        // tests. _exit then skips the cleanup at exit, which is the parent's business.
        EXPECT_NO_THROW(test());
        std::fflush(nullptr);
        _exit(testing::Test::HasFailure());
    }
    // The 1 stays if waitpid brings nothing. That covers a failed fork too: copy is then -1, and
    // so is the answer of waitpid when there is no child. A copy that crashes gives a status other
    // than 0.
    int status = 1;
    return waitpid(copy, &status, 0) == copy && status == 0;
}

class InAnyFrame : public testing::TestWithParam<Gesture> {
protected:
    // The ceremony itself is watched without any disturbance, and a copy is forked off before each
    // of its frames. What a gesture does stays in that copy, so each frame is tried from an
    // untouched state.
    static void Sweep(Ceremony& ending, const std::function<void()>& expectTheEnd) {
        // The rewards are already in the account when the ceremony starts. It only shows them, so
        // a gesture that changes these sums has granted something twice or taken it back.
        const Wealth granted = WealthNow();
        const auto disturb = [&] {
            Make(GetParam());
            ending.SetStep(2);  // every wait is over in a frame, and every step takes its turn
            ending.WatchToTheEnd();
            RunFrames(4);  // for what a stopped play might still have in store
            expectTheEnd();
            EXPECT_EQ(WealthNow(), granted);
            EXPECT_EQ(PopupControl::GetTopPopup(), ending.panel);
            EXPECT_FALSE(PopupControl::IsBlockOpened() || ending.panel->resultAct->btnSkip->isRunning());
            EXPECT_THAT(Visit::Complaints(), testing::IsEmpty());
        };
        int frame = 0;
        for (; !ending.panel->isActEnd(); ++frame, ending.WatchAFrame()) {
            ASSERT_TRUE(PassesInACopy(disturb)) << "in frame " << frame;
            // Stops a ceremony that never ends. The lower bound after the loop catches the
            // opposite, one that is over before there was anything to disturb.
            ASSERT_LT(frame, 400);
        }
        EXPECT_GT(frame, 15);
    }
};

// With all that a clear can bring: the stamp, a mission, a crazy chapter and a chapter's reward.
TEST_P(InAnyFrame, OfAClear) {
    // Changes the reply before the panel is made from it, so that the panel finds a crazy chapter
    // to announce.
    const auto openCrazy = [](Dict& reply) {
        G.ME->finalClearedStageId = 30;
        reply.Set("crazy", 2);
    };
    Ending ending({.stage = 10, .onReply = openCrazy});
    ending.SetStep(0.25);  // finer ones would add only frames in which nothing but time passes

    // Counts how often the notice is switched on. It is added before the sweep, so every copy goes
    // on from the count of its own frame, and the end must find exactly 1.
    struct Notices : Component {
        void OnEnabled() override { ++count; }
        int count = 0;
    };
    const auto notices = ending.panel.As<PanelGameClearAdv>()->panelCrazyOpen->object().Add<Notices>();

    Sweep(ending, [&] {
        EXPECT_EQ(ending.TextOf("Tally/totalScore"), ToText(Game.result->score(), "N0"));
        EXPECT_EQ(ending.TextOf("Tally/Coins/Tile/lblNumber"), ToText(Ending::CoinsOnTheRoad));
        EXPECT_EQ(ending.TextOf("Tally/mission/Tile/missionReward/Text"),
                  ToText(Ending::Rewards("rewardMission").at(0).amount, "N0"));
        for (int i = 0; i < 3; ++i) {
            const std::string prize = fmt::format("Board/Body/Slots/Prize{}/Open", i + 1);
            EXPECT_TRUE(ending.Shows(prize) && ending.Shows(fmt::format("Stars/Star{}/Lit", i + 1))) << i;
            // The expected amounts come from the server's reply. Fewer than three rewards make
            // at() throw, which the copy reports as a failure.
            EXPECT_EQ(ending.TextOf(prize + "/Amount"), ToText(Ending::Rewards("rewardGame").at(i).amount));
        }
        for (const char* part : {"Stage", "Stamp", "rewardAd/btnAd", "Buttons/btnNextStage", "btnClose"}) {
            EXPECT_TRUE(ending.Shows(part)) << part;
        }
        // The tally has given way to the board by now, yet its labels could still be read above,
        // as TextOf does not ask whether a part is active.
        EXPECT_FALSE(ending.Shows("Tally"));
        EXPECT_EQ(notices->count, 1);
        EXPECT_EQ(ending.Heard("opened advChapterClearReward"), 1);
        EXPECT_EQ(ending.Count(PlimboEventType::TAKE_SHARE_IMAGE), 1);
    });
}

TEST_P(InAnyFrame, OfAFailure) {
    Ending ending({.fails = true});
    ending.SetStep(0.1);
    // Noted before the first frame: wherever a gesture cuts the car's movement short, it must end
    // up in this place.
    const Vec3 carPlace = ending.Part("CarStand").localPosition();
    Sweep(ending, [&] {
        EXPECT_EQ(ending.TextOf("Board/Body/Coins/lblNumber"), ToText(Ending::CoinsOnTheRoad));
        EXPECT_EQ(ending.Part("CarStand").localPosition(), carPlace);
        for (const char* part : {"Board/Body/Coins", "rewardAd/Offer", "Buttons/btnRetry", "btnClose"}) {
            EXPECT_TRUE(ending.Shows(part)) << part;
        }
        EXPECT_NE(ending.TextOf("rewardAd/Offer/lblAdRewardAmount"), "");
    });
}

// The player has risen in the league's table, which adds a page.
TEST_P(InAnyFrame, OfAPlaceOnThePodium) {
    const auto rise = [](Dict& reply) {
        // Places count from the top, so from 40 to 37 is a rise.
        reply.Set("rankO", 40);
        reply.Set("rankN", 37);
    };
    RaceResult result({.place = 2, .onReply = rise});
    result.SetStep(0.1);
    Sweep(result, [&] {
        EXPECT_EQ(result.TextOf("Race/League/Tile/lblNumber"), "7");
        EXPECT_EQ(result.TextOf("Table/Place"), "37");
        for (const char* part : {"First/Car", "Second/Car", "Third/Car", "Verdict", "Board/Body/Slots/Prize3/Open",
                                 "rewardAd/btnAd", "Buttons/btnRetry", "btnClose"}) {
            EXPECT_TRUE(result.Shows(part)) << part;
        }
        EXPECT_TRUE(result.Part("First/Landing").activeSelf());
        EXPECT_FALSE(result.Shows("Race") || result.Shows("Table"));
        EXPECT_EQ(result.Count(PlimboEventType::TAKE_SHARE_IMAGE), 1);
    });
}

TEST_P(InAnyFrame, OfALostLeagueRace) {
    RaceResult result({.place = 5});
    result.SetStep(0.1);
    Sweep(result, [&] {
        EXPECT_EQ(result.TextOf("Race/Points/Tile/lblNumber"), "-2");
        for (const char* part : {"Verdict", "Race/Row1/Slide", "rewardAd/Offer", "Buttons/btnRetry", "btnClose"}) {
            EXPECT_TRUE(result.Shows(part)) << part;
        }
        // The row slides in, and a gesture on the way must not leave it beside its place.
        EXPECT_EQ(result.Part("Race/Row1/Slide").localPosition(), Vec3(0));
    });
}

TEST_P(InAnyFrame, OfATournamentStep) {
    RaceResult result({.tournamentStep = 1});
    result.SetStep(0.1);
    Sweep(result, [&] {
        EXPECT_EQ(result.TextOf("Race/Coins/Tile/lblNumber"), "17");
        EXPECT_FALSE(result.Shows("Race") || result.Shows("Tree") || result.Shows("Rival"));
        EXPECT_TRUE(result.Shows("Verdict") && result.Shows("Board/Body/Slots/Prize3/Open"));
        // The tree is hidden at the end, but the player's mark must have climbed all the same.
        EXPECT_GT(result.Part("Tree/Bracket/Me").localPosition().y, 0);
    });
}

// The last argument names each case after its gesture, as in OfAClear/doubleTap.
INSTANTIATE_TEST_SUITE_P(, InAnyFrame, testing::Values(Gesture::tap, Gesture::doubleTap, Gesture::escape),
                         [](const auto& each) { return engine::EnumName(each.param); });

}  // namespace
