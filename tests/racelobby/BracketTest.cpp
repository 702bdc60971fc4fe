// The bracket as the panel draws it, against what the server's tournament has really done.
#include "model/DRequestParam.h"
#include "panels/modes/race/tournament/Bracket.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "server/rules/races/TournamentRules.h"
#include "support/run/Visit.h"

#include <set>

namespace {

Dict Tournament(int shuffle, int step = 1, std::vector<int> results = std::vector<int>(15)) {
    List users;
    for (int member = 0; member < 15; ++member) users.Add(Dict{{"uid", std::to_string(member)}});
    return {{"shuffle", shuffle}, {"step", step}, {"users", users}, {"results", engine::ToValue(results)}};
}

std::string Names(const Bracket::Racers& racers) {
    std::string names;
    for (const auto& [user, result] : racers) names += (names.empty() ? "" : " ") + user.uid;
    return names;
}

}  // namespace

TEST(ABracket, SeatsThePlayerBesideTheFirstMember) {
    const std::pair<int, const char*> cases[] = {
        {0, "me 0 1 2 3 4 5 6 7 8 9 10 11 12 13 14"},
        {6, "1 2 3 4 5 6 me 0 7 8 9 10 11 12 13 14"},
        {15, "1 2 3 4 5 6 7 8 9 10 11 12 13 14 0 me"},
    };
    for (const auto& [shuffle, names] : cases) {
        const Bracket bracket(Tournament(shuffle), DUser("me"));
        EXPECT_EQ(Names(bracket.At(1)), names);
        EXPECT_EQ(bracket.Opponent().uid, "0");
    }
}

TEST(ABracket, SendsOnWhoeverWasKnockedOutLater) {
    // Of the first four, 1 fell at once, 2 in the second round, 4 at once and 3 in the third.
    const std::vector<int> results{-1, -1, -2, -3, -1, 0, -1, 0, -1, -1, 0, -2, -1, -1, 0};
    const Bracket bracket(Tournament(14, 4, results), DUser("me"));
    EXPECT_EQ(Names(bracket.At(2)), "2 3 5 7 10 11 14 me");
}

TEST(ABracket, AgreesWithTheServerInEveryRound) {
    Visit visit({.cleared = 15}, Visit::StopAt::title);
    for (int tournament = 0; tournament < 100; ++tournament) {
        GSApi::local().Edit([](PlayerData& player) { TournamentRules::Reset(player.uAccountData); });
        for (int step = 1; step <= 4; ++step) {
            Dict reply;
            GSApi::impl().PrepareRace2Mode([&](const Dict& answer) { reply = answer["tournament"].AsDict(); }, {});
            const Bracket bracket(reply, DUser("me"));
            for (int round = 1; round <= step; ++round) {
                const Bracket::Racers racers = bracket.At(round);
                ASSERT_EQ(racers.size(), 32u >> round);
                EXPECT_EQ(std::ranges::count(racers, "me", [](const auto& each) { return each.user.uid; }), 1);
                for (const auto& racer : racers) EXPECT_TRUE(racer.lasted(round)) << "step " << step;
            }
            GSApi::local().Edit([&](PlayerData& player) {
                EXPECT_EQ(bracket.Opponent().uid, std::to_string(TournamentRules::Opponent(player.uAccountData)->uid));
            });
            DRequestParam rp;
            rp.Add("rank", 1);
            GSApi::impl().ReportRace2ModeResult(rp, {}, {});
        }
    }
}
