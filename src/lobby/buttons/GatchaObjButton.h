// The capsule machine of the home island, which the coach can tap on the player's behalf.
#pragma once

#include "lobby/buttons/ObjectButton.h"

struct EUIEvent;

class GatchaObjButton : public ObjectButton {
    void AddEventLisenters() override;
    void OnClickGatchaBtn(const EUIEvent&) { OnClick(); }
};
