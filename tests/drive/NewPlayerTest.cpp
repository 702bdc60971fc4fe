// The adventure's loop as somebody plays it who starts the program for the first time: the driver has the wheel, and
// everything else is a tap on what the screen offers.
#include "driver/Pilot.h"
#include "engine/render/Camera.h"
#include "lobby/stagemap/map/StageMapHolderManager.h"
#include "model/G.h"
#include "model/records/DMoney.h"
#include "model/records/DUserMe.h"
#include "support/run/Visit.h"
#include "ui/PopupControl.h"

namespace {

using testing::IsEmpty;

constexpr double Patience = 150;  // seconds between two runs

class Newcomer : public Visit {
public:
    Newcomer() : Visit(FirstTime()) {
        Tap("btnXX_Y");  // agrees to the terms
        Until("opened login");
        Tap("btnStart");
    }

    using Visit::Visit;

    /// Goes wherever the coach points, and else leaves every panel by the first of these buttons that it has.
    void TapOnUntil(const std::string& event, const std::vector<std::string>& buttons) {
        for (double waited = 0; !WaitFor([&] { return Heard(event); }, 1); ++waited) {
            if (waited > Patience) throw std::runtime_error(fmt::format("no '{}': stuck at {}", event, Whereabouts()));
            if (IsInputHeld() || TapIfThere("btnStep") || TapIfThere("btnNext")) continue;
            if (PopupControl::Empty()) TapTheNextStage();
            for (const std::string& button : buttons) {
                if (TapIfThere(button)) break;
            }
        }
    }

    void DriveToTheFinish() {
        Pilot pilot(Route::Load(G.stageId));
        pilot.Seat(Drivers::Exact, 1);
        if (!WaitFor([&] { return pilot.Steer(), Heard("cleared"); }, 200)) throw std::runtime_error("no finish");
    }

private:
    void TapTheNextStage() {
        const std::vector<Ref<Object>> holders = StageMapHolderManager::GetHolderList();
        if (holders.empty()) return;
        const Vec3 at = engine::Camera::Main()->WorldToScreen(holders.at(G.ME->finalClearedStageId % 10)->position());
        Take(fmt::format("touch {} {}", at.x, at.y));
    }

    static std::string Whereabouts() {
        const Ref<BasePanel> top = PopupControl::GetTopPopup();
        return fmt::format("{}{}", top ? top->object().name : "no panel", IsInputHeld() ? ", blocked" : "");
    }
};

// The two ways on from a result: its "Next", or back to the map and a tap on the stage.
const std::vector<std::string> ByNext = {"btnNextStage", "btnStart", "btnClose", "btnSkip"};
const std::vector<std::string> ByTheMap = {"btnStart", "btnClose", "btnSkip"};

TEST(NewPlayer, IsLedFromTheTitleThroughTheBossIntoChapterTwoAndFindsItAllAgain) {
    Newcomer player;
    for (int stage = 1; stage <= 10; ++stage) {
        player.TapOnUntil("scene GameLoading", stage % 2 == 0 ? ByNext : ByTheMap);
        ASSERT_EQ(G.stageId, stage);
        if (stage == 5) {
            EXPECT_EQ(G.ME->GetItemCount(TYPE_REWARD::booster1), 2) << "of the three that stage 4 gave";
        }
        player.DriveToTheFinish();
    }
    player.TapOnUntil("opened advChapterClearReward", ByNext);
    player.TapOnUntil("opened gameReadyStage", ByNext);
    EXPECT_EQ(G.stageId, 11);
    EXPECT_EQ(G.chapterId, 2);
    player.Escape();
    EXPECT_TRUE(player.ComesToRest());
    EXPECT_THAT(Visit::Complaints(), IsEmpty());

    const auto possessions = [] {
        return std::tuple(G.ME->finalClearedStageId, G.chapterId, G.ME->carCount, G.ME->petCount, G.ME->car()->pid,
                          G.ME->pet()->pid, G.MONEY->coin, G.MONEY->cube);
    };
    const auto before = possessions();
    EXPECT_EQ(G.ME->finalClearedStageId, 10);
    EXPECT_EQ(G.ME->car()->pid, 16) << "the coach's draw";
    player.Restart(0, Visit::StopAt::title);
    player.Tap("btnStart");
    player.Until("lobby shown");
    EXPECT_EQ(possessions(), before);
}

TEST(NewPlayer, FailsTakesTheVideosBonusAndTriesAgain) {
    const auto boosters = [] {
        using enum TYPE_REWARD;
        return G.ME->GetItemCount(booster1) + G.ME->GetItemCount(booster2) + G.ME->GetItemCount(booster3);
    };
    Newcomer player({.cleared = 8});
    player.SetStep(0.1);
    player.TapOnUntil("go", ByTheMap);
    player.Until("opened gameRollbackConfirm", 200);  // nobody steers
    player.Escape();

    const int before = boosters();
    player.Until("opened gameFailStage");
    player.TapOnUntil("card opened Video", {"btnAd"});
    player.TapOnUntil("opened gameReadyStage", {"Buttons/btnClose", "btnRetry"});
    EXPECT_EQ(boosters(), before + 1);

    player.SetStep(1.0 / 30);
    player.TapOnUntil("scene GameLoading", ByTheMap);
    EXPECT_EQ(G.stageId, 9);
    player.DriveToTheFinish();
    EXPECT_EQ(G.ME->finalClearedStageId, 9);
    EXPECT_THAT(Visit::Complaints(), IsEmpty());
}

}  // namespace
