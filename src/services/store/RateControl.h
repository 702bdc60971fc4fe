// Opens the store's review page, and can judge from stored counts and times whether this is a good moment to ask for a
// rating. The game's review panel decides that by itself, and only uses `ShowPrompt`.
#pragma once

#include "Common.h"
#include "enginekit/objects/SingletonMB.h"

#include <string>
#include <vector>

namespace Zelkin {

enum class RatePromptType { None, Once, ConditionPassed };
/// Until the player has been asked, or until they have rated.
enum class RatePromptRepeatType { Once, Rated };
enum class RateCondition { LaunchTime, Count, Time };

struct RatePromptRule {
    RateCondition condition;
    int amount;  // seconds since the first launch or the last asking, or a number of checks
};

class RateControl : public SingletonMB<RateControl> {
public:
    /// A new version starts afresh.
    void Init(int version);
    /// Every `Count` rule counts this check, even behind a rule that has failed.
    bool ShouldPrompt(RatePromptType promptType, RatePromptRepeatType repeatType,
                      const std::vector<RatePromptRule>& rules);
    /// The running app's page, unless another is named.
    void ShowPrompt(const std::string& appId = "");

    // Seconds; 0 when it has not happened.
    int timeSinceFirstLaunch() const;
    int timeSinceLastAsked() const;
    bool asked() const;
    bool rated() const;

    static constexpr char LAST_VERSION[] = "_RATE_LAST_VERSION";
    static constexpr char FIRST_LAUNCH_TIME[] = "_RATE_FIRST_LAUNCH_TIME";
    static constexpr char CHECK_COUNT[] = "_RATE_CHECK_COUNT";
    static constexpr char ASKED[] = "_RATE_ASKED";
    static constexpr char LAST_ASKED_TIME[] = "_RATE_LAST_ASKED_TIME";
    static constexpr char RATED[] = "_RATE_RATED";

private:
    /// With `rearm`, a rule that passes begins anew.
    bool Passes(const RatePromptRule& rule, bool rearm);
};

}  // namespace Zelkin
