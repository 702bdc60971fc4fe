/*
 * Keeps the combo going or breaks it after a touch or damage, spending the car's protections where
 * needed.
 */
#include "play/score/ComboParam.h"

#include "model/G.h"
#include "model/events/EventCreator.h"
#include "play/car/CarControl.h"
#include "play/car/params/ParamControl.h"

void ComboParam::CalcCombo(int resultIdx, bool isFirstTouch) {
    constexpr int Great = static_cast<int>(ACTION_RESULT::great) - 1;
    // A protection is spent before the setting is asked, and a first touch saved by either still
    // adds to the count.
    if (resultIdx != Great && !UseProtection() && !ctlParam.setting->IsPossibleIgnoreComboCancel()) return Break();
    if (isFirstTouch) ++count;
}

void ComboParam::Reset() {
    if (!UseProtection()) Break();
}

bool ComboParam::UseProtection() {
    int& left = ctlParam.setting->comboCancelIgnoreCount;
    if (left < 1) return false;
    --left;
    return true;
}

void ComboParam::Break() {
    count = -1;
    G.DispatchEvent(EventCreator::ActionComboFailEvent(ctlParam.ctlCar->pos()));
}
