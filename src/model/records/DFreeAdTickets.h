// The tickets that come back by themselves: for spins, treasure boxes and cubes.
#pragma once

#include "model/enums/Economy.h"
#include "model/records/DBatteryInfo.h"

#include <map>

struct DFreeAdTickets {
    /// From the account.
    void UpdateByJson(const Dict& json) {
        Dict regen = Reading::Section(json, "regen");
        for (auto& [type, tickets] : infoList) {
            std::string key = std::to_string(ConvertToInt(type));
            if (regen.Has(key)) tickets.UpdateByJson(Reading::Section(regen, key));
        }
        ready = true;
    }

    // These throw for a type that is no ticket.
    void UpdateInfo(TYPE_REWARD type, const Dict& json) { infoList.at(type).UpdateByJson(json); }
    int GetCount(TYPE_REWARD type) const { return infoList.at(type).count; }
    int GetRemainTime(TYPE_REWARD type) const { return infoList.at(type).remainTime(); }
    bool CanUse(TYPE_REWARD type) const { return GetCount(type) > 0; }

    static int ConvertToInt(TYPE_REWARD type) { return static_cast<int>(type); }

    bool ready = false;  // an account has been read
    std::map<TYPE_REWARD, DBatteryInfo> infoList{{TYPE_REWARD::spin1D, {}},
                                                 {TYPE_REWARD::spin4H, {}},
                                                 {TYPE_REWARD::tbox1D, {}},
                                                 {TYPE_REWARD::tbox4H, {}},
                                                 {TYPE_REWARD::cube4H, {}}};
};
