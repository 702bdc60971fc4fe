/*
 * Builds the parameters for reporting a finished run, from `Game`, its result and the player's
 * current car and pet, and adds the keys that the mode supplies. `Game.result` has to be set,
 * since it is read without a check.
 */
#include "server/requests/PlayReport.h"

#include "core/text/Format.h"
#include "model/G.h"
#include "model/records/DUserMe.h"
#include "play/Game.h"

DRequestParam PlayReport(int stageId, const Dict& ofTheMode) {
    const DGameResult& result = *Game.result;
    DRequestParam rp;
    rp.Add("tx", Game.txData);
    rp.Add("pm", static_cast<int>(Game.gameMode));
    rp.Add("stage", stageId);
    rp.Add("car", G.ME->car()->pid);
    rp.Add("pet", G.ME->pet()->pid);
    rp.Add("boost", Game.usedBoost);
    rp.Add("score", result.score());
    // Always three decimals: 61.5 seconds goes out as "61.500".
    rp.Add("time", ToText(result.time, "0.000"));
    rp.Add("coin", result.coin);
    for (const auto& [key, value] : ofTheMode) rp.Add(key, value);
    rp.Add("lc", result.logCount);
    rp.form().AddField("al", result.actionLog);
    return rp;
}

DRequestParam PlayReportWithRevives(int stageId, Dict ofTheMode) {
    ofTheMode.Set("rvw", Game.result->reviveWatch);
    ofTheMode.Set("rvm", Game.result->reviveMoney);
    return PlayReport(stageId, ofTheMode);
}
