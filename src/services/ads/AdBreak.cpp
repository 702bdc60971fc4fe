/*
 * Mutes and pauses the sound before an ad and undoes both after it, so each Begin needs its End,
 * also when the ad fails.
 */
#include "services/ads/AdBreak.h"

#include "enginekit/sound/SoundUtil.h"
#include "scenes/sound/SoundManager.h"
#include "services/ads/AdControl.h"

namespace AdBreak {

void Begin(Delegate<void(int)> onOpened) {
    SoundManager::instance().MuteBgm();
    SoundManager::instance().MuteSfx();
    Zelkin::SoundUtil::Pause();
    if (auto* opened = Zelkin::AdControl::onOpenedAd()) {
        // Must be added before the ad is shown, or its opening could be missed.
        opened->AddListener([onOpened](float elapsed) { onOpened(engine::RoundToInt(elapsed)); });
    }
}

void End() {
    SoundManager::instance().RestoreMuteBgm();
    SoundManager::instance().RestoreMuteSfx();
    Zelkin::SoundUtil::Resume();
}

}  // namespace AdBreak
