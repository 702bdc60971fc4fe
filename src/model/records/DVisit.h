// Whether this is the player's first visit of the day.
#pragma once

#include "model/records/Reading.h"

struct DVisit {
    void UpdateByJson(const Dict& json) {
        Reading::Read(json, "first", isFirstAccessDaily);
        Reading::Read(json, "today", today);
    }

    /// The lobby has dealt with the first visit.
    void Clear() { isFirstAccessDaily = false; }

    bool isFirstAccessDaily = false;
    int today = -1;
};
