// The base of every event payload. Payloads are pooled: a listener reads one during its call and copies what it keeps.
#pragma once

#include "model/events/PlimboEventType.h"

struct EventBase {
    virtual ~EventBase() = default;

    /// Resets every field, which frees the payload for its pool.
    virtual void Clear() { *this = {}; }

    PlimboEventType type = PlimboEventType::None;
    bool isUsing = false;  // being dispatched
};
