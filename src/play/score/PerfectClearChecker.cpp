/*
 * Two flags start clear and are only ever set, so one lapse spoils the rest of the run.
 */
#include "play/score/PerfectClearChecker.h"

#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"

void PerfectClearChecker::OnCreated() {
    G.ED->AddEventListener(PlimboEventType::BATTERY_DAMAGE, this, &PerfectClearChecker::OnBatteryDamage);
    G.ED->AddEventListener(PlimboEventType::TURN, this, &PerfectClearChecker::OnTurn);
}

void PerfectClearChecker::OnBatteryDamage(const EBatteryEvent& e) {
    // Damage marked `isAB` does not count against the clear.
    if (!e.isAB) damage = true;
}

void PerfectClearChecker::OnTurn(const EActionEvent& e) {
    if (e.result == ACTION_RESULT::bad || e.result == ACTION_RESULT::good) fail = true;
}
