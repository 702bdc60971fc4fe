#include "track/signs/triggers/SignTriggerStart.h"

#include "play/Game.h"

void SignTriggerStart::OnSignAction(CarActor&) {
    if (triggerType != TYPE_TRIGGER::once || targetList.empty()) return;
    ++touchCount;
    Fire();
}

void SignTriggerStart::OnSignActionStay(CarActor&) {
    if (triggerType != TYPE_TRIGGER::stay || targetList.empty()) return;
    elapsed += Game.deltaTime();
    if (elapsed < duration) return;
    triggerEntered = false;  // once a visit
    Fire();
}

void SignTriggerStart::Fire() {
    ChangeActionState(STATE_PRESS);
    ForEachTarget([](IStartTriggerTarget& target) { target.OnSignTriggerStart(); });
}
