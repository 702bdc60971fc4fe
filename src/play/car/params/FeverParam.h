// Fever: for a few seconds the car has another top speed and another acceleration.
#pragma once

class ParamControl;

class FeverParam {
public:
    explicit FeverParam(ParamControl& ctlParam) : ctlParam(ctlParam) {}

    // Both begin anew, and give the seconds that it lasts with the car's skills.
    /// The car's own Fever, or once that of the booster.
    float Use();
    float Use(float duration, float speedMax);
    /// A ghost's Fever has no events, and ends only when it is switched off.
    void Toggle(bool b);
    void Update();
    /// Ends it at once.
    void Reset();

    bool available() const { return !active; }
    /// What is left of it, from 1 to 0.
    float percent() const;

    bool active = false;
    float duration = 0;  // seconds
    float speedMax = 0;
    float acc = 0;
    float elapsed = 0;
    float elapsedVibration = 0;

private:
    ParamControl& ctlParam;
};
