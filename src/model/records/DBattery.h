// The player's keys, which runs are paid with, and the passes that make runs free for a time.
#pragma once

#include "model/enums/Economy.h"
#include "model/records/DBatteryInfo.h"

#include <map>
#include <span>

struct DBattery {
    using enum TYPE_BATTERY;

    /// From the account.
    void UpdateByJson(const Dict& json);
    /// The capacities of the three kinds.
    void UpdateByJson(std::span<const int> capacities);
    void UpdateInfo(bool isFT, TYPE_BATTERY kind, const Dict& json);

    // These throw for a kind that has no such counter.
    int GetCount(TYPE_BATTERY kind) const { return infoList.at(kind).count; }
    int GetMax(TYPE_BATTERY kind) const { return infoList.at(kind).max; }
    int GetRemainTime(TYPE_BATTERY kind) const { return infoList.at(kind).remainTime(); }
    int GetRemainFreeTime(TYPE_BATTERY kind) const { return ftInfoList.at(kind).remainTime(); }
    bool HasFT(TYPE_BATTERY kind) const { return ftInfoList.at(kind).count > 0 && GetRemainFreeTime(kind) > 0; }
    bool CanUse(TYPE_BATTERY kind) const { return GetCount(kind) > 0 || HasFT(kind) || HasFT(all); }

    static int ConvertToInt(TYPE_BATTERY kind) { return static_cast<int>(kind); }

    bool ready = false;  // an account has been read
    std::map<TYPE_BATTERY, DBatteryInfo> infoList{{normal, {}}, {crazy, {}}, {race, {}}};
    std::map<TYPE_BATTERY, DBatteryInfo> ftInfoList{{normal, {}}, {crazy, {}}, {race, {}}, {all, {}}};
};
