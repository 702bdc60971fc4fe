// The server's clock, kept running from the last time that it was told.
#pragma once

#include "model/records/Countdown.h"

struct DServerTime {
    void SetTime(int seconds) {
        time = seconds;
        updated = Countdown::Stamp();
    }

    /// 0 as long as no reply has told the time, which the local server never does.
    int now() const { return time == 0 ? 0 : engine::RoundToInt(time + Countdown::Since(updated)); }

    int time = 0;  // UTC seconds since 1970
    float updated = 0;
};
