// What the four results of races show, and where they lead.
#include "engine/platform/services/Ads.h"
#include "model/G.h"
#include "model/records/DRaceLobby.h"
#include "model/records/DUserMe.h"
#include "panels/modes/result/race/LeagueResults.h"
#include "panels/modes/result/race/TournamentResults.h"
#include "play/Game.h"
#include "result/RaceResult.h"
#include "ui/PopupControl.h"

namespace {

using testing::ElementsAre, testing::IsEmpty;

/// "place name time" of each row, with a star before the player's own.
std::vector<std::string> Rows(const RaceResult& result) {
    std::vector<std::string> rows;
    for (const auto& row : result.panel.As<PanelGameResultRace>()->rank->raceRankItemList) {
        // With fewer racers than rows, the spare rows are inactive.
        if (!row->object().activeSelf()) continue;
        // The name comes from the uid and the star from the widget, so a star on the wrong row
        // shows up as "*2 ghost".
        const std::string name = row->data->uid == G.ME->uid ? "me" : "ghost";
        rows.push_back((row->widMine->activeSelf() ? "*" : "") + row->lbRank->text() + " " + name + " " +
                       row->lbTimeRecord->text());
    }
    return rows;
}

void OpenAndWatch(RaceResult& result) {
    // Coarse steps are enough here, as only the end is looked at.
    result.SetStep(0.2);
    result.WatchToTheEnd();
    EXPECT_THAT(Visit::Complaints(), IsEmpty());
}

/// How many phases a player taps through.
int PhasesOf(RaceResult& result) {
    result.SetStep(0.2);
    int phases = 0;
    for (; !result.panel->isActEnd(); ++phases) {
        // Waits until the phase is over before it taps, so each tap leads on to the next one and
        // none merely hurries the current one. A phase that hangs makes AwaitPhase throw.
        result.AwaitPhase();
        Ceremony::TouchTheMiddle();
        RunFrames();
    }
    return phases;
}

TEST(ALeagueRace, ListsThePlayerAmongTheGhostsAndLightsTheirStepOfThePodium) {
    for (const int place : {1, 3}) {
        RestartSession();
        RaceResult result({.place = place});
        OpenAndWatch(result);
        const std::vector<std::string> rows = Rows(result);
        ASSERT_EQ(rows.size(), 5);
        for (int i = 1; i <= 5; ++i) {
            // For place 3 the third row must start with "*3 me " and the others with "1 ghost ",
            // "2 ghost " and so on.
            const std::string start = i == place ? fmt::format("*{} me ", i) : fmt::format("{} ghost ", i);
            EXPECT_THAT(rows[i - 1], testing::StartsWith(start));
        }
        EXPECT_TRUE(
            std::ranges::is_sorted(rows, {}, [](const std::string& row) { return row.substr(row.size() - 8); }));
        EXPECT_EQ(result.TextOf("Verdict/Text"), place == 1 ? "1st" : "3rd");

        const auto panel = result.panel.As<PanelGameClearRace5>();
        for (int i = 1; i <= 3; ++i) {
            // Only the player's own step may be lit, and only there may the player's car stand.
            EXPECT_EQ(panel->podiumLightList[i - 1]->activeSelf(), i == place);
            EXPECT_EQ(panel->characterViewList[i - 1]->GetMID() == G.ME->carMid, i == place);
        }
    }
}

TEST(ALeagueRace, PutsWhoDidNotArriveLastWithoutATime) {
    RaceResult result({.place = 5, .hasFinished = false});
    OpenAndWatch(result);
    // Sorted by time alone, 00:00.00 would come first; who has not finished must be last all the
    // same.
    EXPECT_EQ(Rows(result).back(), "*5 me 00:00.00");

    result.Part("Race/Row1/Slide/Other").Get<engine::Button>()->OnClick();
    EXPECT_TRUE(result.Until([] { return PopupControl::GetTopPopup()->popupType == TYPE_POPUP::friendInfo; }));
    EXPECT_THAT(Visit::Complaints(), IsEmpty());
}

TEST(APodium, StandsWithFewerRacersThanPlaces) {
    // With one rival there are two racers for three steps. The third step still stands, but
    // without a car or a landing.
    RaceResult result({.place = 1, .rivals = 1});
    OpenAndWatch(result);
    EXPECT_EQ(Rows(result).size(), 2);
    EXPECT_TRUE(result.Shows("First/Car") && result.Shows("Second/Car") &&
                result.Part("Third/Step").activeInHierarchy());
    EXPECT_FALSE(result.Shows("Third/Car") || result.Part("Third/Landing").activeSelf());
}

TEST(ARace, CanEndWithoutAnyGhostAndWithAPlaceThatIsNone) {
    // Step 0 is a league race, step 1 a tournament. Places 0 and 9 are both outside the podium and
    // the table, and without ghosts the only row must still say 1.
    for (const int step : {0, 1}) {
        for (const int place : {0, 9}) {
            RestartSession();
            const auto loseThem = [place](Dict&) {
                // Taken away in the hook, so the panel is made without ghosts and with the odd
                // place.
                G.LOBBY_RAC->stage->ghostUsers.clear();
                Game.result->rank = place;
            };
            RaceResult result({.tournamentStep = step, .onReply = loseThem});
            OpenAndWatch(result);
            EXPECT_THAT(Rows(result), ElementsAre(testing::StartsWith("*1 me ")));
            EXPECT_TRUE(result.Shows("Buttons/btnRetry"));
        }
    }
}

TEST(TheLeaguesTable, HasAPageOnlyWhenThePlayerHasRisen) {
    struct Case {
        int before, after, phases;
    };
    // From 7 to 5 is a rise and brings a third phase. Staying at 3 or falling to 4 leaves two.
    for (const auto& [before, after, phases] : {Case{7, 5, 3}, Case{3, 3, 2}, Case{3, 4, 2}}) {
        RestartSession();
        const auto rank = [=](Dict& reply) {
            reply.Set("rankO", before);
            reply.Set("rankN", after);
        };
        RaceResult result({.onReply = rank});
        EXPECT_EQ(PhasesOf(result), phases) << before << " to " << after;
    }
}

TEST(TheLeaguesPoints, CountFromThoseBeforeTheRaceAndStartAnewWithAWeek) {
    for (const int resetPeriod : {0, 1}) {
        RestartSession();
        const auto answer = [=](Dict& reply) {
            // The points go from 120 to 127, so the race has brought 7. When resetPeriod is 1 a
            // new week has begun: the old 120 no longer counts, the label starts at 127 and the
            // gain reads 0.
            G.ME->rankPointBeforeRace = 120;
            G.ME->racScore = 127;
            reply.Set("resetPeriod", resetPeriod);
        };
        RaceResult result({.place = 4, .onReply = answer});
        // Stops when the panel has opened, before the points start to count. The first reading is
        // therefore where they start from, and the one after OpenAndWatch is where they end.
        ASSERT_TRUE(result.Until([&] { return result.panel->isTweenCompleted(); }));
        EXPECT_EQ(result.TextOf("Race/League/Tile/lblNumber"), resetPeriod ? "127" : "120");
        OpenAndWatch(result);
        EXPECT_EQ(result.TextOf("Race/League/Tile/lblNumber"), "127");
        EXPECT_EQ(result.TextOf("Race/Points/Tile/lblNumber"), resetPeriod ? "0" : "7");
        EXPECT_EQ(result.Part("Race/NewWeek").activeSelf(), resetPeriod == 1);
    }
}

TEST(ATournament, SaysWhatComesNextAndHandsOverTheCupAfterTheFinal) {
    struct Case {
        int step, message, next;
    };
    // Message and next are the places of the active items in widMent and widNextRound, with -1 for
    // none. After step 3, for example, message 0 and item 2 of the next round are shown.
    for (const auto& [step, message, next] : {Case{1, 0, 0}, Case{3, 0, 2}, Case{4, 1, 3}, Case{5, -1, -1}}) {
        RestartSession();
        const auto change = [step = step](Dict& reply) {
            // The shortcut is given at most step 4, so step 5 comes about only through the changed
            // reply.
            if (step > 4) reply.Set("tournament", Dict{{"step", step}});
        };
        RaceResult result({.tournamentStep = std::min(step, 4), .onReply = change});
        OpenAndWatch(result);
        const auto shown = [](const std::vector<Ref<Object>>& items) {
            const auto found = std::ranges::find_if(items, [](const auto& item) { return item->activeSelf(); });
            return found == items.end() ? -1 : found - items.begin();
        };
        const auto panel = result.panel.As<PanelGameClearRace2>();
        EXPECT_EQ(shown(panel->widMent), message) << step;
        EXPECT_EQ(shown(panel->widNextRound), next) << step;
        // The cup is handed over in a popup of its own, which needs a moment to come up after the
        // ceremony. It may come only from step 4 on.
        RunSeconds(1);
        EXPECT_EQ(PopupControl::GetTopPopup()->popupType == TYPE_POPUP::clearRewardRace2, step >= 4) << step;
    }
}

/// What the lobby is told when the scene changes.
struct Message : Component {
    // Runs when the old scene is taken down, while the flags for the lobby are still set as the
    // button left them.
    void OnDestroyed() override {
        *text = fmt::format("{}{}{}", engine::EnumName(G.lobbyBeginType), G.openReadyPopupRace2 ? " duel" : "",
                            G.openReadyPopupRace5 ? " league" : "");
    }
    // Shared with the test, because the text must outlive this component. It stays "stayed" if the
    // scene never changes.
    std::shared_ptr<std::string> text = std::make_shared<std::string>("stayed");
};

TEST(ARace, LeadsBackToTheRacesWithoutAnAd) {
    struct Case {
        RaceEnding race;
        const char* button;
        const char* message;
    };
    const Case cases[] = {
        {{.place = 5}, "btnClose", "Race"},
        {{.place = 5}, "btnRetry", "Race league"},
        {{.place = 2, .tournamentStep = 1}, "btnRetry", "Race duel"},
        {{.place = 1, .tournamentStep = 1}, "btnClose", "Race"},
    };
    for (const auto& [race, button, message] : cases) {
        RestartSession();
        RaceResult result(race);
        ASSERT_TRUE(result.Until([&] { return result.panel->isTweenCompleted(); }));
        // In the first phase escape must only move the ceremony on. If it closed the panel, the
        // reference would be empty two frames later.
        Ceremony::Strike(engine::Key::escape);
        RunFrames(2);
        ASSERT_TRUE(result.panel) << "the ceremony was only moved on";

        OpenAndWatch(result);
        AdInterstitialUtil::Show(AdInterstitialUtil::AdInterstitialLocation::clear, {});  // so that one is due
        // An ad would now hold up the change of scene, and two frames after the press the text
        // would still be "stayed".
        engine::AdNetwork::Get().showing.delay = 5;
        const auto text = result.panel->object().Add<Message>()->text;
        result.Press(button);
        RunFrames(2);
        EXPECT_EQ(*text, message) << button;
    }
}

}  // namespace
