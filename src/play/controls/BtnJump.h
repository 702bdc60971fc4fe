// The game's one button. A tap inside a sign does what the sign says, once; any other tap jumps.
#pragma once

#include "play/controls/PlayButton.h"

class BtnJump : public PlayButton {
public:
    void Init(Ref<GameModeBase> mode) { Bind(mode); }
    /// The next press counts, and may act on the last sign again.
    void Reset();

    void FireAction(bool isDown) override;
    void DoPressSign();
    void DoJump();

    bool pressedKey = false;  // the button is held
};
