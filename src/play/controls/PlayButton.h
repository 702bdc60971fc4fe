// What the HUD's two buttons share: they act when the finger or their key goes down, not on a click, and only while the
// player has the car in hand.
#pragma once

#include "Common.h"
#include "engine/ui/Button.h"

class CarActor;
class GameModeBase;

class PlayButton : public Component {
public:
    void Toggle(bool on);
    /// From the button widget. A car that blocks touches keeps presses out, but not the coach's `FireAction`.
    void OnPress(bool isDown);
    virtual void FireAction(bool isDown) = 0;

    void OnCreated() override;

    static void Describe(auto& d) { d.Field("btn", &PlayButton::btn); }

    Ref<engine::Button> btn;
    Ref<GameModeBase> ctlGame;
    Ref<CarActor> ctlCar;

protected:
    void Bind(Ref<GameModeBase> mode);
    bool isCarInHand() const;
};
