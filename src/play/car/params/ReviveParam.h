// Where a car comes back to life, and how often it still may.
#pragma once

#include "Common.h"

#include <string>

class ParamControl;

/// What paid for a revive.
NAMED_ENUM(TYPE_REVIVE, none, battery, item, money, watch);

class ReviveParam {
public:
    static constexpr int BUYABLE_COUNT_MAX = 3;

    explicit ReviveParam(ParamControl& ctlParam) : ctlParam(ctlParam) {}

    /// A free one.
    bool available() const;
    void Use() { ++count; }

    bool canBuy() const { return buyableCount > 0; }
    int priceIndex() const { return BUYABLE_COUNT_MAX - buyableCount; }
    void Buy() { --buyableCount; }

    /// For the ghost record.
    std::string ToString() const;

    Vec3 lastPosition{0};
    Quat lastRotation;
    float lastSpeed = 0;
    int pathIdx = 0;  // on the road path
    int count = 0;    // free revives used
    int buyableCount = BUYABLE_COUNT_MAX;

private:
    ParamControl& ctlParam;
};
