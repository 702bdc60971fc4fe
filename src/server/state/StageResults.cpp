/*
 * Merges finished plays into the stored results: adventure stages keep their best values, crazy
 * chapters their latest clear.
 */
#include "server/state/StageResults.h"

UAdvStageResultData UAdvStageData::GetResult(int stageId) const {
    const UAdvStageResultData* result = stages.Find(stageId);
    return result ? *result : UAdvStageResultData{};
}

void UAdvStageData::Update(int stageId, bool isClear, int score, int time, int star, int mission) {
    // The entry is created even for a play that was not cleared, so such a stage is listed too, as
    // "id:0:0".
    UAdvStageResultData& best = stages[stageId];
    if (!isClear) return;
    best.score = std::max(best.score, score);
    // Less is better here, and the large starting value lets a first time below it win.
    best.time = std::min(best.time, time);
    best.star = std::max(best.star, star);
    best.mission = std::max(best.mission, mission);
}

List UAdvStageData::ToJsonForResponse() const {
    List texts;
    for (const auto& [stageId, result] : stages)
        texts.Add(fmt::format("{}:{}:{}", stageId, result.star, result.mission));
    return texts;
}

void UCraStageData::Update(int crazyId, bool isClear, int step, int dirt, int pstep) {
    UCraStageResultData& result = crazyResults[crazyId];
    // The result is replaced whole, even by a clear with more steps.
    if (isClear) result = {1, step, dirt, pstep};
}
