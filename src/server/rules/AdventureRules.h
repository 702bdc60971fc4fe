// The adventure: how stages and chapters are numbered, how a stage is described to the client, and what a play earns.
#pragma once

#include "model/enums/Play.h"
#include "server/rules/ServerRequest.h"

#include <string_view>

namespace AdventureRules {

int ConvertAdventureStageIdToChapterId(int stageId);
TYPE_GAME_MODE ConvertAdventureStageIdToGameMode(int stageId);
/// The chapter that is open to a player whose highest cleared stage this is.
int CalcOpenedAdventureChapterId(int stageId);
/// The last crazy chapter that so many stars open; the first is always open.
int GetLastUnlockedCrazyId(const GameTables& tables, int stars);

Dict GetAdventureLobbyMap(int chapterId);
Dict GetAdventureStageMap(int stageId);
/// With the player's best result. An unknown stage throws `std::out_of_range`.
Dict GetAdventureStageInfo(const ServerRequest& request, int stageId);

/// A play that reached the goal, as the client reports it.
struct ClearedPlay {
    int stage = 0;
    int score = 0;
    float seconds = 0;
    int coin = 0;
    int star = 0;
    bool mission = false;
};

Reply PrepareAdventureMode(ServerRequest& request, int stageId);
/// Costs no key.
Reply StartAdventureMode(ServerRequest& request, int stageId, std::string_view boost);
Reply ReportAdventureModeResult_Clear(ServerRequest& request, const ClearedPlay& play);
/// The coins picked up on the way are kept.
Reply ReportAdventureModeResult_Fail(ServerRequest& request, int stageId, int coin);

}  // namespace AdventureRules
