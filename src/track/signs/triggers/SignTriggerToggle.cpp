#include "track/signs/triggers/SignTriggerToggle.h"

void SignTriggerToggle::OnSignAction(CarActor&) {
    if (targetList.empty()) return;
    ++touchCount;
    isOn = !isOn;
    if (onState && offState) {
        onState->SetActive(isOn);
        offState->SetActive(!isOn);
    }
    ForEachTarget([&](IToggleTriggerTarget& target) { target.OnSignTriggerToggle(isOn); });
}
