/*
 * Wins a tournament of four rounds on tracks chosen for the fastest car, collects the cup, and
 * then gives up one more race. After the cup and after the loss, the ready page must show its
 * clock within the wait. The extra race is reached through the ad button while the clock shows.
 */
#include "season/Season.h"

namespace {

TEST(ASeason, OfTournamentsWinsACupAndGivesUpADuel) {
    Season player;
    player.TakeTheFastestCar();
    // There it beats every ghost by more than a second.
    player.EditAccount([](UAccountData& account) { account.tournamentNextStages = {30002, 30005, 30006, 30008}; });
    player.OpenTournament();
    for (int round = 1; round <= 4; ++round) {
        SCOPED_TRACE(round);
        ASSERT_EQ(player.RaceInTheTournament(), 1);
        player.Until("opened gameClearRace2");
        if (round == 4) break;
        player.TapThroughTo("btnRetry");
        player.Until("opened gameReadyRace2");
    }
    player.TapThroughTo("Card/btnNext");  // the cup
    player.TapThroughTo("Buttons/btnClose");
    player.Until("closed clearRewardRace2");
    player.TapThroughTo("btnRetry");
    player.Until("opened gameReadyRace2");
    EXPECT_TRUE(player.WaitFor([&] { return player.Shows("Clock/Time"); }, 2));

    player.Tap("Next/btnAd");
    // Giving up after 10 seconds ranks behind the one ghost, hence place 2.
    EXPECT_EQ(player.RaceInTheTournament(Drivers::Fastest, 10), 2);
    player.Until("opened gameFailRace2");
    player.TapThroughTo("btnRetry");
    player.Until("opened gameReadyRace2");
    EXPECT_TRUE(player.WaitFor([&] { return player.Shows("Clock/Time"); }, 2));
    player.Escape();
    EXPECT_TRUE(player.ComesToRest());
    EXPECT_THAT(Visit::Complaints(), testing::IsEmpty());
}

}  // namespace
