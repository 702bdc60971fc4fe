// The packaged ghosts, and the driver's eye for those that go wrong.
#include "core/numbers/MathUtil.h"
#include "driver/GhostProof.h"
#include "server/Ghosts.h"
#include "server/balance/Races.h"
#include "support/Testing.h"

using namespace testing;

namespace {

TEST(GhostProof, NamesTheGhostThatIsLateAndTheOneThatFalls) {
    const Route route = Route::Load(31005);
    std::vector<Recording> ghosts = GhostProof::Packaged(route.id);
    ASSERT_GE(ghosts.size(), 3u);
    ghosts.resize(3);
    ghosts[1].seconds += 0.5f;
    for (const char* jump : {"@a|", "@b|"}) {  // the two halves of a leap over a wide gap
        std::string& text = ghosts[2].ghost;
        const size_t first = text.find(jump);
        text.erase(first, text.find('@', first + 1) - first);
    }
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
    EXPECT_GT(shareOnThePodium(1), 0.75);
    EXPECT_LT(shareOnThePodium(9), 0.5);
    EXPECT_GT(shareOnThePodium(9), 0.1) << "no league may be hopeless";
}

}  // namespace
