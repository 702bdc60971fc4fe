/*
 * Answers the base class's call for a sound with an event.
 */
#include "lobby/stagemap/ChapterDragSoundPlayer.h"

#include "model/G.h"
#include "model/events/EventCreator.h"

void ChapterDragSoundPlayer::DispatchSoundEvent() {
    G.DispatchEvent(EventCreator::ChangeChapterFocus());
}
