#include "server/rules/KeyRules.h"

#include "server/balance/Basics.h"
#include "server/rules/Paying.h"
#include "server/state/Counting.h"

namespace KeyRules {
namespace {

using Balance::DAY_SECONDS;

bool IsDaily(const CKeySetting& setting) {
    return setting.regen == DAY_SECONDS;
}

/// Adds the steps that have ended. The one under way keeps its start, so no waiting is lost.
void CountSteps(UKeyData& key, const CKeySetting& setting, int now) {
    const std::int64_t steps = std::max<std::int64_t>(0, std::int64_t{now} - key.at) / setting.regen;
    const std::int64_t gained = std::max<std::int64_t>(0, steps * setting.incr);
    const std::int64_t missing = std::int64_t{setting.max} - key.cnt;

    // The steps stop only when one lands exactly on the maximum; one that passes it leaves them running.
    const bool landed = gained >= missing && missing % setting.incr == 0;
    key.at = landed ? 0 : ClampedSum(key.at, steps * setting.regen);
    key.cnt = ClampedSum(key.cnt, std::min(gained, missing));
}

void Regenerate(UKeyData& key, const CKeySetting& setting, int now, bool daily) {
    if (key.cnt >= setting.max) return;
    if (key.at == 0) {
        key.at = now;
    } else if (!daily) {
        CountSteps(key, setting, now);
    } else if (key.at / DAY_SECONDS < now / DAY_SECONDS) {
        key = {setting.max};
    }
}

void Change(UKeyData& key, const CKeySetting& setting, int amount, int now) {
    key.cnt = std::max(0, amount == Balance::INCR_KEY_MAX ? setting.max : ClampedSum(key.cnt, amount));
    if (key.cnt >= setting.max) {
        key.at = 0;
    } else if (key.at == 0) {
        key.at = now;
    }
}

int StepRemain(const UKeyData& key, const CKeySetting& setting, int now) {
    return key.at > 0 ? ClampedSum(key.at, std::int64_t{setting.regen} - now) : 0;
}

int ItemKeyRemain(const UKeyData& key, const CKeySetting& setting, int now) {
    return IsDaily(setting) ? TodayRemain(now) : std::max(0, StepRemain(key, setting, now));
}

}  // namespace

void CheckKeys(ServerRequest& request) {
    for (TYPE_REWARD type : Balance::TYPE_REWARD_KEYS) {
        CheckGameKey(*request.account().GetKey(type), request.tables.GAME_KEY_SETTINGS.at(type), request.now);
    }
    for (TYPE_REWARD type : Balance::TYPE_REWARD_ITEM_KEYS) {
        CheckItemKey(*request.account().GetKey(type), request.tables.ITEM_KEY_SETTINGS.at(type), request.now);
    }
}

void CheckGameKey(UKeyData& key, const CKeySetting& setting, int now) {
    if (key.cnt >= setting.max) key.at = 0;
    Regenerate(key, setting, now, false);
    key.rem = StepRemain(key, setting, now);
}

void CheckItemKey(UKeyData& key, const CKeySetting& setting, int now) {
    Regenerate(key, setting, now, IsDaily(setting));
    key.rem = ItemKeyRemain(key, setting, now);
}

void IncrGameKey(ServerRequest& request, TYPE_REWARD type, int amount) {
    const CKeySetting& setting = request.tables.GAME_KEY_SETTINGS.at(type);
    UKeyData& key = *request.account().GetKey(type);
    Change(key, setting, amount, request.now);
    key.rem = StepRemain(key, setting, request.now);
}

void IncrItemKey(ServerRequest& request, TYPE_REWARD type, int amount) {
    const CKeySetting& setting = request.tables.ITEM_KEY_SETTINGS.at(type);
    UKeyData& key = *request.account().GetKey(type);
    Change(key, setting, amount, request.now);
    key.rem = ItemKeyRemain(key, setting, request.now);
}

bool UseTicket(ServerRequest& request, TYPE_REWARD type) {
    if (request.account().GetKey(type)->cnt < 1) return false;
    IncrItemKey(request, type, -1);
    return true;
}

int TodayRemain(int now) {
    return DAY_SECONDS - now % DAY_SECONDS;
}

Reply BuyKey(ServerRequest& request, int kind) {
    if (kind < 1 || kind > std::ssize(Balance::TYPE_REWARD_KEYS)) return Refused;
    if (!Paying::Pay(request.account(), TYPE_MONEY::cube, Balance::PROD_KEYS_PRICE[kind - 1])) return Refused;
    IncrGameKey(request, Balance::TYPE_REWARD_KEYS[kind - 1], Balance::KEYS_PER_PURCHASE);
    return Dict();
}

}  // namespace KeyRules
