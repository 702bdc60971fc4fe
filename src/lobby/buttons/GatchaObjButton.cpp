/*
 * Makes `CLICK_GATCHA_BTN` run the same `OnClick` as a tap on the object.
 */
#include "lobby/buttons/GatchaObjButton.h"

#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"

void GatchaObjButton::AddEventLisenters() {
    // The base listener brings the object back to "Idle" after a tap; without this call it would
    // be lost.
    ObjectButton::AddEventLisenters();
    G.ED->AddEventListener(PlimboEventType::CLICK_GATCHA_BTN, this, &GatchaObjButton::OnClickGatchaBtn);
}
