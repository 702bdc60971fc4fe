// The capsule machine of the home island, which the coach can tap on the player's behalf.
#pragma once

#include "lobby/buttons/ObjectButton.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"

class GatchaObjButton : public ObjectButton {
    void AddEventLisenters() override {
        ObjectButton::AddEventLisenters();
        G.ED->AddEventListener(PlimboEventType::CLICK_GATCHA_BTN, this, &GatchaObjButton::OnClickGatchaBtn);
    }
    void OnClickGatchaBtn(const EUIEvent&) { OnClick(); }
};
