/*
 * Carries both kinds of race through preparing, starting and reporting, each a request that works
 * on the account. A start picks the stage, gives recorded runs on it to simulated members as
 * rivals, and only then takes the key, so that a refusal costs none. It leaves the time of the
 * start in the account, and the report clears that mark, pays coins and draws, and moves the
 * bracket or the league on. The order of calls matters in the reports, because their replies show
 * values from before and after the race.
 */
#include "server/rules/races/RaceRules.h"

#include "core/collections/ArrayExtensions.h"
#include "core/collections/ListUtil.h"
#include "model/enums/Play.h"
#include "server/balance/Races.h"
#include "server/balance/RewardTables.h"
#include "server/rules/KeyRules.h"
#include "server/rules/Plays.h"
#include "server/rules/QuestRules.h"
#include "server/rules/RewardRules.h"
#include "server/rules/races/LeagueRules.h"
#include "server/rules/races/LeagueSimulation.h"
#include "server/rules/races/TournamentRules.h"
#include "server/state/Counting.h"

namespace RaceRules {
namespace {

using LeagueRules::GetLobbyRaceInfo;
using RewardRules::AddDraws;
using RewardRules::SetLuckyRewards;

constexpr TYPE_PVP LeagueRace = TYPE_PVP::vs5;
constexpr TYPE_PVP TournamentRace = TYPE_PVP::revenge;
// Places 1 to 3 count as won, both for the draws and for the scene of the lucky rewards.
constexpr int LastRewardedPlace = 3;  // of a league race

/// A member who drives a recorded run, whatever its car and pet were.
Dict Rival(const CRaceUser& member, const ghosts& run) {
    // The member's own fields come first, and the run's are set over them. The recording is tied
    // to the member by its uid: uid 7 with data "abc" becomes "7@abc".
    Dict rival = member.ToJson();
    rival.Set("score", member.racScore);
    rival.Set("rank", member.racRank);
    rival.Set("ghost", fmt::format("{}@{}", member.uid, run.data));
    rival.Set("file", run.id);
    rival.Set("time", run.time);
    return rival;
}

// The file ids are read back from the rivals, so each must have been made by Rival. "gfiles" keeps
// their order: rivals with the files 12 and 40 give "12,40".
Dict StageInfo(TYPE_PVP type, int league, int stageId, const List& rivals) {
    std::vector<int> files;
    for (const Value& rival : rivals) files.push_back(rival.AsDict()["file"].AsInt());
    return {
        {"type", static_cast<int>(type)},
        {"league", league},
        {"id", stageId},
        {"heart", Plays::Energy},
        {"map", GetRaceStageMap(stageId)},
        {"gfiles", ArrayExtensions::Join(files, ",")},
        {"ghosts", rivals},
        {"ghostMax", rivals.size()},
    };
}

Dict GetTournamentStageInfo(const UAccountData& account, int stageId, const CRaceUser& user, const ghosts& ghostFile) {
    return StageInfo(TournamentRace, account.league, stageId, List{Rival(user, ghostFile)});
}

// Members and runs are shuffled separately and then paired by position, so neither the order of
// the account's list nor that of the chosen runs decides who drives what. The runs come by value,
// which leaves the shuffling without effect on the caller.
Dict GetRaceStageInfo(const UAccountData& account, int stageId, std::vector<ghosts> ghostFiles) {
    std::vector<int> members = Zelkin::ListUtil::NumericList(ListExtensions::Count(account.raceUsers));
    ListExtensions::Shuffle(members);
    ListExtensions::Shuffle(ghostFiles);
    List rivals;
    // The shorter list sets the number of rivals: four members and three runs make three, and no
    // run is driven twice.
    for (size_t i = 0; i < std::min(members.size(), ghostFiles.size()); ++i) {
        rivals.Add(Rival(account.raceUsers[members[i]], ghostFiles[i]));
    }
    return StageInfo(LeagueRace, account.league, stageId, rivals);
}

/// A newer race database may hold runs in cars and pets that this program does not have.
std::vector<ghosts> RunsOn(const ServerRequest& request, const GhostSource& ghostsOf, int stageId) {
    // The filtering comes before a run is chosen. Were it done afterwards, the choice could fall
    // on a run that has to be dropped although others would do.
    std::vector<ghosts> runs = ghostsOf(stageId);
    std::erase_if(runs, [&](const ghosts& run) {
        return !request.tables.CAR_STATS.contains(run.cid) || !request.tables.PET_STATS.contains(run.pid);
    });
    return runs;
}

bool HasRaceKey(const ServerRequest& request) {
    return request.account().key3.cnt >= 1;
}

// The last step of both starts. It tests nothing itself, so the caller must have made sure of the
// key and of the loadout.
Dict PayAndStart(ServerRequest& request, const Dict& stage, std::string_view boost,
                 std::optional<LoadoutRules::Units> directPlay = {}) {
    // The key goes first, so the lobby summary is built from an account that has already paid.
    KeyRules::IncrGameKey(request, TYPE_REWARD::key3, -1);
    Dict summary = GetLobbyRaceInfo(request.account());
    summary.Set("stage", stage);
    Dict reply{{"rac", summary}};
    LoadoutRules::Equip(request, boost, reply, directPlay);
    return reply;
}

// Must pass before anything is paid. The upper bound on the place also keeps the score table's
// index in range, and a time that Milliseconds cannot turn into a number is refused here because
// KeepCoinsAndTime takes it for granted.
bool MakesSense(const FinishedRace& race, int racers) {
    return race.rank >= 1 && race.rank <= racers && race.coin >= 0 && Plays::Milliseconds(race.seconds);
}

/// What any place earns.
void KeepCoinsAndTime(ServerRequest& request, const FinishedRace& race) {
    request.account().IncrMoney(race.coin, 0, 0);
    // The coins are already paid at this point; without a recording only the time and the upload
    // are left out.
    if (race.ghost.empty()) return;
    // Dereferenced without a test, which relies on MakesSense having accepted the same seconds.
    const int time = *Plays::Milliseconds(race.seconds);
    GhostRules::AddRaceTime(request.account(), race.stage, time);
    request.outgoing.upload = {race.stage, time, race.car, race.pet, race.ghost};
}

// No rewards are sent as null and not as an empty list.
Value ListOrNull(const std::vector<CReward>& rewards) {
    return rewards.empty() ? Value() : Value(ToJsonList(rewards));
}

}  // namespace

Dict GetRaceStageMap(int stageId) {
    return Plays::Map(stageId);
}

// Not a mere reading: GetTournamentInfo may close a tournament whose race was left unreported,
// clear the bracket or make a new one.
Dict PrepareRace2Mode(ServerRequest& request) {
    return {
        {"rac", GetLobbyRaceInfo(request.account())},
        {"lucky", SetLuckyRewards(request, TYPE_AD_SCENE::gameReady)},
        {"tournament", TournamentRules::GetTournamentInfo(request)},
    };
}

Reply StartRace2Mode(ServerRequest& request, const GhostSource& ghostsOf, std::string_view boost) {
    UAccountData& account = request.account();
    const CRaceUser* opponent = TournamentRules::Opponent(account);
    // An opponent also proves that the bracket is whole, with a step from 1 up and a stage for
    // each step. The indexing below depends on that.
    if (!opponent || !HasRaceKey(request) || !LoadoutRules::CanStart(request, boost)) return Refused;

    // Steps count from 1 and stages from 0, so step 1 is run on the first stage.
    const int stageId = account.tournamentStages[account.tournamentStep - 1];
    const int average = GhostRules::GetRaceTimeAverage(account, stageId);
    const std::optional<ghosts> run =
        GhostRules::ChooseForTournament(RunsOn(request, ghostsOf, stageId), average, account.tournamentStep);
    // The last chance to refuse, still before the key is taken and the start is noted.
    if (!run) return Refused;

    // If no report follows, GetTournamentInfo finds this mark and closes the tournament.
    account.tournamentStarted = request.now;
    return PayAndStart(request, GetTournamentStageInfo(account, stageId, *opponent, *run), boost);
}

Reply ReportRace2ModeResult(ServerRequest& request, const FinishedRace& race) {
    using Balance::TOURNAMENT_DEPTH;
    UAccountData& account = request.account();
    // A duel has two racers, so only the places 1 and 2 are accepted. Once the tournament is
    // closed there is no opponent, and a repeated report is refused.
    if (!TournamentRules::Opponent(account) || !MakesSense(race, 2)) return Refused;

    // Kept now because PlayStep raises the account's step after a win, while the reply speaks of
    // the step just raced.
    const int step = account.tournamentStep;
    const bool isFinal = step == std::ssize(TOURNAMENT_DEPTH);
    const bool won = race.rank == 1;
    KeepCoinsAndTime(request, race);
    const auto drawn = AddDraws(request, Balance::RAC2_CLEAR_REWARDS, won ? Plays::DrawsPerWin : 0);
    // The cup is one draw, on top of the usual ones, and only for winning the last step.
    const auto cup = AddDraws(request, Balance::RAC2_CLEAR_FINAL_REWARDS, won && isFinal ? 1 : 0);
    TournamentRules::PlayStep(request, won);

    // "closed" is read after PlayStep and tells whether the tournament goes on, while "step" is
    // the one from before it. The final has no next entry in the depth table, hence the fixed 1.
    return Dict{
        {"nqc", QuestRules::GetNewClearedQuests(request)},
        {"tournament", Dict{{"closed", account.tournamentClosed}, {"step", step}}},
        {"coin", race.coin},
        {"rankO", TOURNAMENT_DEPTH[step - 1]},
        {"rankN", isFinal ? 1 : TOURNAMENT_DEPTH[step]},
        {"rewardGame", ListOrNull(drawn)},
        {"rewardTournament", ListOrNull(cup)},
        {"lucky", SetLuckyRewards(request, won ? TYPE_AD_SCENE::rac2Clear : TYPE_AD_SCENE::rac2Fail, drawn)},
        {"resetPeriod", 0},
    };
}

Dict PrepareRace5Mode(ServerRequest& request) {
    // Comes before the race info is built, so that the reply shows the account as this check
    // leaves it.
    LeagueRules::CheckUnfinishedRace(request.account());
    return {
        {"rac", LeagueRules::GetRaceInfo(request, false)},
        {"lucky", SetLuckyRewards(request, TYPE_AD_SCENE::gameReady)},
    };
}

Reply StartRace5Mode(ServerRequest& request, const GhostSource& ghostsOf, std::string_view boost,
                     std::optional<LoadoutRules::Units> directPlay) {
    UAccountData& account = request.account();
    if (account.raceUsers.empty() || !HasRaceKey(request)) return Refused;
    if (!LoadoutRules::CanStart(request, boost, directPlay)) return Refused;

    // The league's end is looked for before the stage and the rivals are taken, so both come from
    // the account as that check leaves it.
    LeagueRules::CheckLeagueEnd(request, false);
    const int stageId = LeagueRules::ChoiceLeagueStage(account, 0);
    const int average = GhostRules::GetRaceTimeAverage(account, stageId);
    std::vector<ghosts> runs = GhostRules::ChooseForLeague(RunsOn(request, ghostsOf, stageId), average, account.league);
    // Without a run there is no rival to show. The refusal comes before the key is taken.
    if (runs.empty()) return Refused;

    account.raceStarted = request.now;
    return PayAndStart(request, GetRaceStageInfo(account, stageId, std::move(runs)), boost, directPlay);
}

Reply ReportRace5ModeResult(ServerRequest& request, const FinishedRace& race) {
    UAccountData& account = request.account();
    // There is one score for each place, so the size of that table is also the number of racers.
    if (!MakesSense(race, Balance::RACE_SCORES.size())) return Refused;

    const bool won = race.rank <= LastRewardedPlace;
    KeepCoinsAndTime(request, race);
    const auto drawn = AddDraws(request, Balance::RAC5_CLEAR_REWARDS, won ? Plays::DrawsPerWin : 0);

    // A rank below 1 means none yet and is shown as the last place. It has to be read before the
    // sorting, after which the account holds the new one.
    const int rankBefore = account.rank >= 1 ? account.rank : Balance::LEAGUE_MEMBERS;
    // Place 1 takes the first entry of the table, place 2 the second.
    account.score = ClampedSum(account.score, Balance::RACE_SCORES[race.rank - 1]);
    account.raceStarted = 0;
    LeagueRules::GetSortedLeagueMembers(account);
    LeagueRules::CheckLeagueEnd(request, false);  // after the sorting: the new rank shows what this race has done

    return Dict{
        {"nqc", QuestRules::GetNewClearedQuests(request)},
        {"coin", race.coin},
        {"rankO", rankBefore},
        {"rankN", account.rank},
        {"rewardGame", ListOrNull(drawn)},
        {"lucky", SetLuckyRewards(request, won ? TYPE_AD_SCENE::rac5Clear : TYPE_AD_SCENE::rac5Fail, drawn)},
        {"resetPeriod", 0},
    };
}

}  // namespace RaceRules
