// The doors to the tournament and the league.
#include "model/DRequestParam.h"
#include "server/ClientRecords.h"
#include "server/GSApiLocal.h"
#include "server/Ghosts.h"
#include "server/rules/races/LeagueRules.h"
#include "server/rules/races/RaceRules.h"
#include "server/rules/races/TournamentRules.h"

namespace {

RaceRules::FinishedRace ReadFinishedRace(const DRequestParam& rp) {
    return {
        .stage = rp.GetAsInt("stage"),
        .car = rp.GetAsInt("car"),
        .pet = rp.GetAsInt("pet"),
        .seconds = rp.GetAsFloat("time"),
        .coin = rp.GetAsInt("coin"),
        .rank = rp.GetAsInt("rank"),
        .ghost = rp.GetAsString("ghost"),
    };
}

std::optional<LoadoutRules::Units> ReadDirectPlay(const DRequestParam& rp) {
    if (rp.GetAsInt("directPlay") != 1) return std::nullopt;
    return LoadoutRules::Units{rp.GetAsInt("car"), rp.GetAsInt("pet")};
}

}  // namespace

void GSApiLocal::PrepareRace2Mode(OnSuccess onSuccess, OnError onError) {
    Serve(Shape::full, onSuccess, onError, RaceRules::PrepareRace2Mode);
}

void GSApiLocal::StartRace2Mode(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) {
    ServeWithRaceData(onSuccess, onError, [rp = rp.Clone()](ServerRequest& request) {
        return RaceRules::StartRace2Mode(request, Ghosts::OfStage, rp.GetAsString("boost"));
    });
}

void GSApiLocal::ReportRace2ModeResult(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) {
    Serve(Shape::full, onSuccess, onError,
          [&](ServerRequest& request) { return RaceRules::ReportRace2ModeResult(request, ReadFinishedRace(rp)); });
}

void GSApiLocal::PrepareRace5Mode(OnSuccess onSuccess, OnError onError) {
    Serve(Shape::full, onSuccess, onError, RaceRules::PrepareRace5Mode);
}

void GSApiLocal::StartRace5Mode(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) {
    ServeWithRaceData(onSuccess, onError, [rp = rp.Clone()](ServerRequest& request) {
        return RaceRules::StartRace5Mode(request, Ghosts::OfStage, rp.GetAsString("boost"), ReadDirectPlay(rp));
    });
}

void GSApiLocal::ReportRace5ModeResult(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) {
    Serve(Shape::full, onSuccess, onError,
          [&](ServerRequest& request) { return RaceRules::ReportRace5ModeResult(request, ReadFinishedRace(rp)); });
}

void GSApiLocal::GetRaceRanks(OnSuccess onSuccess, OnError onError) {
    Serve(Shape::full, onSuccess, onError,
          [](ServerRequest& request) { return LeagueRules::GetRaceRanks(request, ClientRecords::MyRacerName()); });
}

void GSApiLocal::GetRaceRewards(OnSuccess onSuccess, OnError onError) {
    Serve(Shape::full, onSuccess, onError, LeagueRules::GetRaceRewards);
}

std::optional<CReward> GSApiLocal::GetLeagueRankReward(int rank, int league) const {
    return LeagueRules::GetLeagueRankReward(rank, LeagueOrOwn(league));
}

std::string GSApiLocal::GetLeagueTitle(int league) const {
    return LeagueRules::GetLeagueTitle(LeagueOrOwn(league));
}

std::string GSApiLocal::GetLeagueIcon(int league) const {
    return LeagueRules::GetLeagueIcon(LeagueOrOwn(league));
}

int GSApiLocal::GetLeagueMove(int finalRank) const {
    const int league = LeagueOrOwn(Current);
    return LeagueRules::NextLeague(league, finalRank) - league;
}

bool GSApiLocal::CanLeagueUp(int league) const {
    return LeagueRules::CanLeagueUp(LeagueOrOwn(league));
}

bool GSApiLocal::CanLeagueDown(int league) const {
    return LeagueRules::CanLeagueDown(LeagueOrOwn(league));
}

std::string GSApiLocal::GetTournamentTitle(int step) const {
    return TournamentRules::GetTournamentTitle(step == Current && player_ ? player_->uAccountData.tournamentStep
                                                                          : step);
}

int GSApiLocal::LeagueOrOwn(int league) const {
    return league == Current && player_ ? player_->uAccountData.league : league;
}

void GSApiLocal::ServeWithRaceData(const OnSuccess& onSuccess, const OnError& onError, Rule rule) {
    if (isRaceStartPending_) return Refuse(onError);
    isRaceStartPending_ = true;
    Ghosts::EnsureRaceData([=, this] {
        isRaceStartPending_ = false;
        Serve(Shape::full, onSuccess, onError, rule);
    });
}
