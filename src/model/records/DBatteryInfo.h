// One counter that the server refills over time: keys, passes, tickets, spins. Between replies only its time runs down.
#pragma once

#include "model/records/Countdown.h"
#include "model/records/Reading.h"

#include <climits>

struct DBatteryInfo {
    /// Keeps a second more than it is told, so that the server is sure to agree when the time has run out.
    void UpdateByJson(const Dict& json) {
        Reading::Require(json, "cnt", count);
        Reading::Require(json, "rem", remain);
        if (remain > 0 && remain < INT_MAX) ++remain;
        updated = Countdown::Stamp();
    }

    int remainTime() const { return Countdown::Left(remain, updated); }
    int remainTimeAd() const { return Countdown::Left(remainAd, updated); }

    int remain = 0;    // seconds from `updated` to the next step; 0: nothing is running
    int remainAd = 0;  // the same to the next ad spin, for the reward wheel only
    float updated = 0;
    int count = 0;
    int max = 0;
};
