// A car's energy, which the player sees as hearts.
#pragma once

class ParamControl;

class EnergyParam {
public:
    static constexpr int HEART_ONE = 2;
    static constexpr int ENERGY_LIMIT = 18;  // the most that a car starts with
    static constexpr float ENERGY_LIMIT_FLOAT = ENERGY_LIMIT;

    explicit EnergyParam(ParamControl& ctlParam);

    /// Keeps between none and the car's most, and gives the change that was made.
    int Incr(int point);
    /// Takes any value.
    void Reset(int remains);
    /// Tells the run of the player's energy.
    void UpdatePercent() const;
    /// Of the limit, not of the car's most.
    float percent() const;

    int remains = 0;

private:
    ParamControl& ctlParam;
};
