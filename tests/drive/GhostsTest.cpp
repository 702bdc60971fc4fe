// The packaged ghosts, and the driver's eye for those that go wrong.
#include "core/numbers/MathUtil.h"
#include "driver/GhostProof.h"
#include "server/Ghosts.h"
#include "server/balance/Races.h"
#include "support/Testing.h"

using namespace testing;

namespace {

TEST(GhostProof, NamesTheGhostThatIsLateAndTheOneThatLeavesTheRoad) {
    const Route route = Route::Load(30004);
    std::vector<Recording> ghosts = GhostProof::Packaged(route.id);
    ASSERT_GE(ghosts.size(), 3u);
    ghosts.resize(3);
    ghosts[1].seconds += 0.5f;
    // Its last turn but one leads the other way.
    std::string& text = ghosts[2].ghost;
    const size_t turn = text.rfind("@e|", text.rfind("@e|") - 1) + 3;
    const size_t speed = text.find('|', turn) + 1, heading = text.find('|', speed) + 1;
    text[heading] = text[heading] == '0' ? '2' : '0';
    EXPECT_THAT(GhostProof::Faults(route, ghosts, 60),
                UnorderedElementsAre(AllOf(HasSubstr(fmt::format("{:.2f} s", ghosts[1].seconds)), HasSubstr("arrives")),
                                     HasSubstr("leaves the road")));
}

// The player's usual time on each track is that of the casual driver's recordings, which are the third five of twenty.
TEST(Ghosts, TheTopThreeAreEasierToReachInTheFirstLeagueThanInTheNinth) {
    constexpr int Casual = 10, RunsOfEach = 5, Races = 20;
    Zelkin::MathUtil::Seed(1);
    const auto shareOnThePodium = [&](int league) {
        int podiums = 0;
        for (const int track : Balance::RACE_STAGES) {
            const std::vector<ghosts> runs = Ghosts::OfStage(track);
            EXPECT_EQ(runs.size(), 20u) << track;
            int sum = 0;
            for (int run = 0; run < RunsOfEach; ++run) sum += runs.at(Casual + run).time;
            for (int race = 0; race < Races; ++race) {
                const int mine = runs[Casual + race % RunsOfEach].time;
                const auto rivals = GhostRules::ChooseForLeague(runs, sum / RunsOfEach, league);
                podiums += std::ranges::count_if(rivals, [&](const ghosts& each) { return each.time < mine; }) < 3;
            }
        }
        return podiums / double(Races * Balance::RACE_STAGES.size());
    };
    const double first = shareOnThePodium(1), fifth = shareOnThePodium(5), ninth = shareOnThePodium(9);
    RecordProperty("podiums", fmt::format("{:.2f} {:.2f} {:.2f}", first, fifth, ninth));
    EXPECT_GT(first, 0.8);
    EXPECT_GT(first, fifth + 0.1);
    EXPECT_GT(fifth, ninth + 0.1);
    EXPECT_GT(ninth, 0.1) << "no league may be hopeless";
}

}  // namespace
