// Tells the game whenever another card passes the middle of a list of chapters.
#pragma once

#include "panels/rewards/wheel/UIHitSoundPlayer.h"

class ChapterDragSoundPlayer : public UIHitSoundPlayer {
    void DispatchSoundEvent() override;
};
