/*
 * Ties a button widget to the game and its car, and filters presses before the derived button acts
 * on them.
 */
#include "play/controls/PlayButton.h"

#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/modes/GameModeBase.h"

void PlayButton::Toggle(bool on) {
    if (btn) btn->SetEnabled(on);
}

void PlayButton::OnPress(bool isDown) {
    // Releases pass even while touches are blocked, so a button that remembers being held can let
    // go.
    if (isDown && ctlCar && ctlCar->blockTouch) return;
    FireAction(isDown);
}

void PlayButton::OnCreated() {
    if (btn) btn->onPress.Add({this, &PlayButton::OnPress});
}

void PlayButton::Bind(Ref<GameModeBase> mode) {
    ctlGame = mode;
    ctlCar = mode->ctlCar;
}

bool PlayButton::isCarInHand() const {
    return !Game.isPaused() && ctlGame && ctlGame->ready() && ctlCar && ctlCar->isReady && !ctlCar->isDead;
}
