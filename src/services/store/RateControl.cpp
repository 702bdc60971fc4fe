/*
 * Keeps the rating state in encrypted preferences and judges from it whether to ask now. Init
 * belongs before the first check, since it stores the launch time and clears the counters for a
 * new version. ShouldPrompt then tests the rules in order, and Passes may update the stored state
 * as it does, so one check can affect the next.
 */
#include "services/store/RateControl.h"

#include "core/time/TimeUtil.h"
#include "enginekit/device/DeviceUtil.h"
#include "storage/EncryptedPrefs.h"

namespace Zelkin {
namespace {

int SecondsSinceStored(const char* key) {
    const int then = EncryptedPrefs::GetInt(key);
    // Zero stands for never; without this test a missing time would give the whole time stamp as
    // the age.
    return then == 0 ? 0 : TimeUtil::GetTimeStamp() - then;
}

}  // namespace

void RateControl::Init(int version) {
    if (version == EncryptedPrefs::GetInt(LAST_VERSION) && EncryptedPrefs::GetInt(FIRST_LAUNCH_TIME) != 0) return;
    EncryptedPrefs::SetInt(LAST_VERSION, version);
    EncryptedPrefs::SetInt(FIRST_LAUNCH_TIME, TimeUtil::GetTimeStamp());
    for (const char* key : {CHECK_COUNT, ASKED, LAST_ASKED_TIME, RATED}) EncryptedPrefs::SetInt(key, 0);
}

bool RateControl::ShouldPrompt(RatePromptType promptType, RatePromptRepeatType repeatType,
                               const std::vector<RatePromptRule>& rules) {
    const bool repeats = repeatType == RatePromptRepeatType::Rated;
    if (promptType == RatePromptType::None) return false;
    if (promptType == RatePromptType::Once) return repeats ? !rated() : !asked();
    if (rated() || (!repeats && asked())) return false;

    bool isDue = true;
    // Passes stands first so that it runs even after a failed rule; the other way round, the count
    // would be skipped. A rule is rearmed only if all those before it passed, so their order
    // matters.
    for (const RatePromptRule& rule : rules) isDue = Passes(rule, isDue && repeats) && isDue;
    return isDue;
}

void RateControl::ShowPrompt(const std::string& appId) {
    DeviceUtil::OpenMarketForReview(appId);
}

int RateControl::timeSinceFirstLaunch() const {
    return SecondsSinceStored(FIRST_LAUNCH_TIME);
}

int RateControl::timeSinceLastAsked() const {
    return SecondsSinceStored(LAST_ASKED_TIME);
}

bool RateControl::asked() const {
    return EncryptedPrefs::GetInt(ASKED) == 1;
}

bool RateControl::rated() const {
    return EncryptedPrefs::GetInt(RATED) == 1;
}

bool RateControl::Passes(const RatePromptRule& rule, bool rearm) {
    switch (rule.condition) {
        case RateCondition::LaunchTime: return timeSinceFirstLaunch() >= rule.amount;
        case RateCondition::Count: {
            const int checks = EncryptedPrefs::GetInt(CHECK_COUNT) + 1;
            const bool passes = checks >= rule.amount;
            // With an amount of 3 the third check passes. Rearmed, the count returns to 0;
            // otherwise it goes on from 3 and later checks pass too.
            EncryptedPrefs::SetInt(CHECK_COUNT, passes && rearm ? 0 : checks);
            return passes;
        }
        case RateCondition::Time: {
            const bool passes = timeSinceLastAsked() >= rule.amount;
            if (passes && rearm) EncryptedPrefs::SetInt(LAST_ASKED_TIME, TimeUtil::GetTimeStamp());
            return passes;
        }
    }
    return true;
}

}  // namespace Zelkin
