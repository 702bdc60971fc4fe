// What a component derives from so that trigger signs can set it going or switch it.
#pragma once

#include "engine/base/Enum.h"

/// Whether a zone acts when the car enters it, or while the car stays.
NAMED_ENUM(TYPE_TRIGGER, once = 1, stay);

class IStartTriggerTarget {
public:
    /// May come while it is running already.
    virtual void OnSignTriggerStart() = 0;

protected:
    ~IStartTriggerTarget() = default;
};

class IToggleTriggerTarget {
public:
    virtual void OnSignTriggerToggle(bool isOn) = 0;

protected:
    ~IToggleTriggerTarget() = default;
};
