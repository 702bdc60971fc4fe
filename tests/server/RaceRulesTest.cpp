// The draws behind the races, and the league's simulation, without the server round them.
#include "server/balance/Basics.h"
#include "server/balance/Races.h"
#include "server/rules/races/GhostRules.h"
#include "server/rules/races/LeagueRules.h"
#include "server/rules/races/LeagueSimulation.h"
#include "server/rules/races/RaceDraws.h"
#include "server/rules/races/TournamentRules.h"
#include "support/Testing.h"

#include <climits>
#include <set>

using testing::ElementsAre;

namespace {

struct Racing : testing::Test {
    /// With the ids and times 1 to `count`, the slowest first.
    static std::vector<ghosts> Runs(int count) {
        std::vector<ghosts> runs;
        for (int time = count; time >= 1; --time) runs.push_back({.id = time, .time = time});
        return runs;
    }

    int TotalScore() const {
        int total = 0;
        for (const CRaceUser& member : account.raceUsers) total += member.racScore;
        return total;
    }

    const GameTables tables = GameTables::LoadFB();
    PlayerData player{UAccountData::Create({}, 0)};
    UAccountData& account = player.uAccountData;
    ServerRequest request{tables, player, 1'800'000'000};
};

}  // namespace

TEST_F(Racing, MembersDifferUntilTheListRunsOut) {
    const int listed = tables.GT->FakeUsersLength();
    const std::vector<CRaceUser> members = RaceDraws::Members(tables, listed + 3);
    std::set<int> uids;
    for (const CRaceUser& member : std::span(members).first(listed)) {
        uids.insert(member.uid);
        EXPECT_TRUE(member.stage >= 42 && member.stage <= 160 && member.stars >= member.stage &&
                    member.stars <= 3 * member.stage);
        EXPECT_TRUE(member.car <= 64 && tables.CAR_STATS.at(member.car).grade < 5 &&
                    tables.PET_STATS.at(member.pet).grade < 5);
        EXPECT_EQ(CRaceUser::FromJson(member.ToJson()).ToJson(), member.ToJson());
    }
    EXPECT_EQ(std::ssize(uids), listed);
}

TEST_F(Racing, EveryStageComesOnceBeforeAnyComesAgain) {
    for (int stage = 30001; stage <= 30006; ++stage) EXPECT_EQ(LeagueRules::ChoiceLeagueStage(account, 0), stage);
    EXPECT_EQ(LeagueRules::ChoiceLeagueStage(account, 31004), 31004);
    std::vector<int> round(24);
    for (int& stage : round) stage = LeagueRules::ChoiceLeagueStage(account, 7);
    EXPECT_THAT(round, testing::UnorderedElementsAreArray(Balance::RACE_STAGES));
    EXPECT_FALSE(std::ranges::is_sorted(round));
}

TEST_F(Racing, AStageKeepsFiveTimesAndThenTheirMean) {
    account.raceTimes = {"3000:9", "3000:9", "30001:nonsense"};
    EXPECT_EQ(GhostRules::GetRaceTimeAverage(account, 30001), -1);
    for (int time : {2, 3}) GhostRules::AddRaceTime(account, 30001, time);
    EXPECT_EQ(GhostRules::GetRaceTimeAverage(account, 30001), 2);
    for (int time : {10, 10, 25, 7}) GhostRules::AddRaceTime(account, 30001, time);
    EXPECT_THAT(account.raceTimes, ElementsAre("3000:9", "30001:nonsense", "30001:10", "30001:7"));
}

TEST_F(Racing, HigherLeaguesHaveMoreFasterGhostsAndTheNearestMakeUpForMissingOnes) {
    const struct {
        int league, average, faster;
    } cases[] = {
        {1, 50, 1}, {5, 50, 2}, {9, 50, 3}, {9, 2, 1}, {9, 1, 0}, {1, 500, 4},
    };
    for (auto [league, average, faster] : cases) {
        for (int round = 0; round < 30; ++round) {
            const std::vector<ghosts> chosen = GhostRules::ChooseForLeague(Runs(100), average, league);
            std::set<int> times;
            for (const ghosts& run : chosen) times.insert(run.time);
            ASSERT_EQ(times.size(), 4u);
            EXPECT_EQ(std::ranges::count_if(times, [&](int time) { return time < average; }), faster);
            EXPECT_TRUE(average > 2 || chosen[2].time <= average + 19);
            EXPECT_TRUE(average <= 100 || std::min({chosen[1].time, chosen[2].time, chosen[3].time}) >= 80);
        }
    }
    for (int average : {-1, 0, 2, INT_MAX}) {
        for (size_t count : {0, 3, 4}) EXPECT_EQ(GhostRules::ChooseForLeague(Runs(count), average, 5).size(), count);
    }
}

TEST_F(Racing, TheFasterGhostComesMoreOftenTowardsTheFinal) {
    for (auto [step, share] : {std::pair{1, 400}, {4, 600}}) {
        int faster = 0;
        for (int duel = 0; duel < 1000; ++duel) {
            const int time = GhostRules::ChooseForTournament(Runs(9), 5, step)->time;
            EXPECT_NE(time, 5);
            faster += time < 5;
        }
        EXPECT_NEAR(faster, share, 50);
    }
    EXPECT_TRUE(GhostRules::ChooseForTournament(Runs(1), 5, 1));
    EXPECT_FALSE(GhostRules::ChooseForTournament({}, 5, 1));
}

TEST_F(Racing, MembersRaceEveryTwoMinutesUntilTheWeekEnds) {
    constexpr double PointsPerRace = (10 * (10 + 7 + 3 + 0) - 2 * 11) / 51.0;
    account.league = 9;
    const int made = request.now;
    LeagueRules::MakeLeague(request);
    EXPECT_EQ(std::pair(account.raceEndTime, account.raceSimulated), std::pair(made + 10800, made));
    EXPECT_NEAR(TotalScore(), 99 * 7 * 0.7 * PointsPerRace, 350);
    EXPECT_EQ(account.rank,
              1 + std::ranges::count_if(account.raceUsers, [](auto& each) { return each.racScore >= 0; }));

    const auto totalAfter = [&](int seconds) {
        request.now = made + seconds;
        LeagueRules::CheckLeagueEnd(request, true);
        return TotalScore();
    };
    const int atFirst = TotalScore();
    EXPECT_EQ(totalAfter(119), atFirst);
    EXPECT_EQ(totalAfter(-5000), atFirst);
    EXPECT_GT(totalAfter(120), atFirst);
    const int atTheEnd = totalAfter(10800);
    EXPECT_NEAR(atTheEnd, 99 * 97 * 0.7 * PointsPerRace, 1300);
    EXPECT_EQ(totalAfter(1'000'000), atTheEnd);
    for (const CRaceUser& member : account.raceUsers)
        EXPECT_TRUE(member.stage <= Balance::LAST_STAGE && member.stars <= 3 * member.stage);
}

TEST_F(Racing, TheFinalPlaceDecidesTheMoveAndTheReward) {
    const std::tuple<int, int, int, const char*> cases[] = {
        {1, 1, 40, R"(40|1|{"rt":2,"rp":0,"ra":30}|1|2)"},
        {5, 10, 9, R"(9|10|{"rt":2,"rp":0,"ra":26}|5|6)"},
        {9, 1, 9, R"(9|1|{"rt":2,"rp":0,"ra":70}|9|9)"},
        {2, 11, 9, R"(9|11|{"rt":1,"rp":0,"ra":1000}|2|2)"},
        {5, 51, 9, "9|51||5|5"},
        {5, 89, 9, "9|89||5|5"},
        {5, 90, 9, "9|90||5|4"},
        {1, 95, -4, "0|95||1|1"},
    };
    for (auto [league, place, points, result] : cases) {
        account = {.league = league, .score = points, .rank = place, .raceEndTime = request.now};
        account.raceSimulated = account.raceAccessed = request.now - 1;
        const Dict reply = LeagueRules::GetRaceRewards(request);
        EXPECT_EQ(reply["rewardLeague"], Value(Dict{{"new", 1}, {"reward", result}}));
        EXPECT_EQ(reply["rac"].AsText(), R"({"week":1,"score":0,"rank":-1,"reset":0})");
        EXPECT_EQ(account.league, std::string_view(result).back() - '0');
        EXPECT_EQ(account.cube + account.coin > 0, place <= 50);
        EXPECT_EQ(LeagueRules::GetPrevLeagueInfo(request, true)["reward"], "");
    }
}

TEST_F(Racing, AWeekWithSenselessTimesIsStillOnlyOneWeek) {
    for (int simulated : {0, 1, INT_MIN}) {
        LeagueRules::MakeLeague(request);
        account.raceEndTime = 100'000'000;
        account.raceSimulated = simulated;
        LeagueRules::CheckLeagueEnd(request, false);
        EXPECT_LT(TotalScore(), 99 * 102 * 10);
    }
}

TEST_F(Racing, ThePlayerStandsBesideMemberZero) {
    const auto layout = [](int shuffle) {
        std::string slots;
        for (int slot = 0; slot < 16; ++slot)
            slots += "P0123456789abcde"[TournamentRules::MemberInSlot(slot, shuffle) + 1];
        return slots;
    };
    EXPECT_EQ(layout(0), "P0123456789abcde");
    EXPECT_EQ(layout(5), "12340P56789abcde");
    EXPECT_EQ(layout(8), "12345678P09abcde");
    EXPECT_EQ(layout(15), "123456789abcde0P");
}

TEST_F(Racing, EachStepHalvesEveryGroup) {
    for (int shuffle = 0; shuffle < 16; ++shuffle) {
        TournamentRules::Reset(account);
        TournamentRules::GetTournamentInfo(request);
        account.tournamentShuffle = shuffle;
        EXPECT_EQ(TournamentRules::Opponent(account), &account.tournamentUsers[0]);

        for (int step = 1; step <= 3; ++step) {
            const auto opponent = TournamentRules::Opponent(account) - account.tournamentUsers.data();
            TournamentRules::PlayStep(request, true);
            EXPECT_EQ(account.tournamentResults.at(opponent), -step);
            std::vector<int> leftInGroup(16 >> step);
            for (int slot = 0; slot < 16; ++slot) {
                const int member = TournamentRules::MemberInSlot(slot, shuffle);
                leftInGroup[slot >> step] += member < 0 || account.tournamentResults[member] >= 0;
            }
            EXPECT_THAT(leftInGroup, testing::Each(1));
        }

        const std::vector<int> beforeTheFinal = account.tournamentResults;
        TournamentRules::PlayStep(request, shuffle % 2 == 0);
        EXPECT_EQ(account.tournamentResults, beforeTheFinal);
        EXPECT_EQ(TournamentRules::GetTournamentMatchInfo(account), (Dict{{"closed", true}, {"step", 4}}));
    }
}
