// Tells the game whenever another card passes the middle of a list of chapters.
#pragma once

#include "model/G.h"
#include "model/events/EventCreator.h"
#include "panels/rewards/wheel/UIHitSoundPlayer.h"

class ChapterDragSoundPlayer : public UIHitSoundPlayer {
    void DispatchSoundEvent() override { G.DispatchEvent(EventCreator::ChangeChapterFocus()); }
};
