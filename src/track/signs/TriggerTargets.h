// What a component derives from so that trigger signs can set it going or switch it.
#pragma once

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
