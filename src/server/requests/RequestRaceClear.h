// How the race mode reports a race that has been run, from `Game.result` and the stage in `G.LOBBY_RAC`. Both requests
// show the small loading overlay, which the caller's handlers hide.
#pragma once

#include "server/GSApiImpl.h"

#include <string>

/// A tournament race.
namespace RequestRace2Clear {

void Request(GSApiImpl::OnSuccess onSuccess, GSApiImpl::OnError onError);
/// The finishing order: "uid,finished,seconds,file" for each racer, between "|".
std::string GetRankResult();

}  // namespace RequestRace2Clear

/// A league race.
namespace RequestRace5Clear {

void Request(GSApiImpl::OnSuccess onSuccess, GSApiImpl::OnError onError);
/// The same, but the ghosts keep the order that they had at the start.
std::string GetRankResult_race5();

}  // namespace RequestRace5Clear
