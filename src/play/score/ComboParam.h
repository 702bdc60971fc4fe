// A car's count of great turns in a row.
#pragma once

class ParamControl;

class ComboParam {
public:
    explicit ComboParam(ParamControl& ctlParam) : ctlParam(ctlParam) {}

    /// After every touch of a turn sign; `resultIdx` is 0 for bad, 1 for good and 2 for great. Only a sign's first
    /// touch counts, but any can break the combo.
    void CalcCombo(int resultIdx, bool isFirstTouch);
    /// Damage breaks the combo, unless the car has a protection left.
    void Reset();

    int count = -1;  // 0 after the first great turn, so that the second is combo 1

private:
    bool UseProtection();
    void Break();

    ParamControl& ctlParam;
};
