/*
 * Races in the league with drivers of different strength, then gathers points up to a fixed score
 * and comes back after the league has ended. The title must then lead through the reward pages and
 * the restart to the next league's page. A last race shows that the stage belongs to league 2.
 */
#include "model/PlimboUtil.h"
#include "model/records/DUserMe.h"
#include "season/Season.h"
#include "server/balance/Races.h"

namespace {

constexpr int EnoughForTheTop = 120;  // points: the others race on while the player is away

TEST(ASeason, OfTheLeagueEndsInThePrizeAndTheNextLeague) {
    Season player({.cleared = 15, .gems = 1000});
    player.OpenLeague();
    // An empty second value drives to the end, and 20 gives up the third race.
    for (const auto& [driver, givesUpAfter] :
         {std::pair(Drivers::Fastest, std::optional<double>()), {Drivers::Novice, {}}, {Drivers::Fastest, 20}}) {
        SCOPED_TRACE(driver.name);
        // Read before the race, which adds to the same field.
        const int points = G.ME->racScore;
        const int place = player.RaceInTheLeague(driver, givesUpAfter);
        player.Until(place <= 3 ? "opened gameClearRace5" : "opened gameFailRace5");
        // Places count from 1 and the table from 0, so first place takes entry 0.
        EXPECT_EQ(G.ME->racScore, points + Balance::RACE_SCORES.at(place - 1));
        RunSeconds(1);
        EXPECT_EQ(Visit::TextOf("Verdict/Text"), PlimboUtil::GetPlaceName(place));
        player.TapThroughTo("btnRetry");
        player.Until("opened gameRaceRank");
    }

    player.TakeTheFastestCar();
    while (G.ME->racScore < EnoughForTheTop) {
        player.RaceInTheLeague();
        player.TapThroughTo("btnRetry");
        player.Until("opened gameRaceRank");
    }
    player.Restart(3.2, Visit::StopAt::title);
    player.Tap("btnStart");
    player.Until("opened leagueReward");
    player.Tap("btnOk");
    player.Until("opened leagueRewardB");
    player.Tap("btnClose");
    player.Until("opened leagueRestart");
    player.Tap("btnGo");
    player.Until("opened gameRaceRank");
    EXPECT_EQ(Visit::TextOf("Awning/Title"), GSApi::local().GetLeagueTitle(2));
    player.RaceInTheLeague();
    EXPECT_EQ(G.LOBBY_RAC->stage->leagueId, 2);
    EXPECT_THAT(Visit::Complaints(), testing::IsEmpty());
}

}  // namespace
