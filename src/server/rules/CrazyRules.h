// Crazy mode: chapters of four stages that have to be cleared in one run. A failure sends the run back to its first
// stage, but a retry, bought or watched, resumes it where it ended.
#pragma once

#include "server/rules/ServerRequest.h"

#include <string_view>

/// What looking at a chapter does to the mark of a stage that was started and has not been reported.
enum class CCrazyDirtOp { None, Check, Set };
enum class CCrazyProgressOp { Clear, Retry, Fail };

namespace CrazyRules {

// An unknown chapter throws `std::out_of_range`. Stages count from 1; any other number gives the first.
int GetCrazyStageMapId(const CCrazyChapter& chapter, int stageId);
Dict GetCrazyLobbyMap(const GameTables& tables, int crazyId);
Dict GetCrazyStageMap(const GameTables& tables, int crazyId, int stageId);

/// "id:state" for each chapter: 0 locked, 1 open, 2 completed.
List GetCrazyList(const ServerRequest& request);
/// The chapter and the run through it. An id below 1 stands for the first chapter; none for one beyond the last.
std::optional<Dict> GetCrazyInfo(ServerRequest& request, int crazyId, CCrazyDirtOp op);
/// True when that has completed the chapter.
bool UpdateCrazyProgress(ServerRequest& request, int crazyId, CCrazyProgressOp op);
/// Takes up the failed run again. False when there is nothing to resume.
bool Resume(ServerRequest& request, int crazyId);

Reply PrepareCrazyMode(ServerRequest& request, int crazyId);
/// Costs no key.
Reply StartCrazyMode(ServerRequest& request, int crazyId, std::string_view boost);
// Both describe the chapter as it was before the play: the result panel moves on from there.
Reply ReportCrazyModeResult_Clear(ServerRequest& request, int crazyId, int coin);
Reply ReportCrazyModeResult_Fail(ServerRequest& request, int crazyId, int coin);

}  // namespace CrazyRules
