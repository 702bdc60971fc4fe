/*
 * Turns the logged actions and counters of a run into text: `Save` lists the actions one by one
 * and again as totals by key.
 */
#include "play/score/ActionLogger.h"

#include "core/space/Vector3Extensions.h"
#include "model/G.h"
#include "model/records/DUserMe.h"
#include "play/Game.h"

#include <map>

namespace {

std::string KeyOf(const ActionLogInfo& action) {
    // By `ActionLogType`.
    constexpr std::string_view Keys[] = {"1|{0}", "2|1002", "3|{0}",       "4|{0}",  "5|{0}",
                                         "6|{0}", "6|2001", "7|{0:02}{1}", "{0}|{1}"};
    // The type picks the template, so an `Npc` with 3 and 1 gives "7|031". Templates may leave
    // arguments unused, as fmt ignores the extra ones.
    return fmt::format(fmt::runtime(Keys[static_cast<int>(action.type)]), action.param1, action.param2);
}

}  // namespace

std::string ActionLogger::Save(bool isClear, const std::string& stageId) const {
    const int mode = static_cast<int>(Game.gameMode);
    std::string entries =
        fmt::format("{}|{}|{:d}|{}|{}|{}", mode, stageId, isClear, G.ME->uid, G.ME->car()->pid, G.ME->pet()->pid);
    // Copied while `entries` holds just the header, before the loop adds to it.
    std::string counts = entries;

    std::map<std::string, int> logCount;
    for (const ActionLogInfo& action : logs) {
        const std::string key = KeyOf(action);
        ++logCount[key];
        entries += fmt::format("@{}|{}", key, Vector3Extensions::ToStringCodeCompact(action.pos));
    }
    // Two turns with a `param1` of 3 become "@1|3|2".
    for (const auto& [key, count] : logCount) counts += fmt::format("@{}|{}", key, count);
    return fmt::format("{}[+]{}[+]{:d}[+]{}[+]{}", mode, stageId, isClear, entries, counts);
}

std::string ActionLogger::GetCountEx() const {
    return fmt::format("{},{},{},{},{},{}", signCount, signPerfectCount, signGoodCount, signBadCount, obstacleCount,
                       reviveCount);
}
