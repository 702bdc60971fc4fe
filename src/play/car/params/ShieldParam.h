// The shields that a car holds. Each takes one hit.
#pragma once

class ParamControl;

class ShieldParam {
public:
    explicit ShieldParam(ParamControl& ctlParam) : ctlParam(ctlParam) {}

    void Incr() { ++count; }
    void Use() { --count; }
    void Reset();
    bool active() const { return count > 0; }

    int count = 0;

private:
    ParamControl& ctlParam;
};
