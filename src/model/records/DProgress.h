// What the title's loading bars show: downloads that are counted, and steps that are timed.
#pragma once

#include "engine/math/Math.h"
#include "engine/time/Time.h"

struct DProgressCount {
    explicit DProgressCount(int total) : total(total) {}

    bool hasNext() const { return curr < total; }

    int curr = 0;
    int total;
};

struct DProgressPercent {
    explicit DProgressPercent(float max) : max(max) {}

    /// 0 to 1.
    float p() const { return max > 0 ? engine::Clamp01(cur / max) : 1; }

    bool isComplete = false;
    float max;
    float cur = 0;
    float time = static_cast<float>(engine::Time::Now());  // when it was made
};
