// The running event, such as the daily attendance, and its ladder of rewards.
#pragma once

#include "model/enums/Progress.h"
#include "model/records/DReward.h"

/// One step of the ladder.
struct DEvent : DReward {
    DEvent(const Dict& json, bool earned, bool isNew) : earned(earned), isNew(isNew) { Init(json); }

    void Init(const Dict& json) override;

    bool earned;
    bool isNew;    // earned by the latest update
    int cond = 0;  // the score that earns it
};

/// One day of an attendance calendar.
struct DAttend : DReward {
    explicit DAttend(const Dict& json) { Init(json); }

    void Init(const Dict& json) override;

    int order = 0;
    bool earned = false;
};

struct DEventList {
    void UpdateByJson(const Dict& json);

    /// Seconds; 0 also for an event without an end.
    int remainTime() const;
    /// An update has come that the event panel has not shown yet: the panel clears the steps once it has.
    bool hasCache() const { return !infos.empty(); }
    void Clear() { infos.clear(); }

    bool isOpened = false;
    TYPE_EVENT eventType{};
    TYPE_EVENT_SCORE scoreType{};
    std::vector<DEvent> infos;
    int step = 0;  // steps earned
    int score = 0;
    float updated = 0;
    int remain = 0;  // seconds from `updated`
};
