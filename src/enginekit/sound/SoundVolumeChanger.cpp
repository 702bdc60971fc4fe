/*
 * Keeps the volume the category had when the component was enabled and writes it back on
 * disabling.
 */
#include "enginekit/sound/SoundVolumeChanger.h"

#include "engine/audio/Sounds.h"

namespace Zelkin {

void SoundVolumeChanger::OnEnabled() {
    if (!target) return;
    volumeOrigin_ = engine::Sounds::CategoryVolume(target->categoryName);
    // Without checkItemId the volume changes whatever is playing; with it, an effect also needs
    // some music on.
    bool applies = !checkItemId || (SoundUtil::IsPlayingMusic() && SoundUtil::IsPlaying(*target));
    if (volumeOrigin_ > 0 && applies) engine::Sounds::SetCategoryVolume(target->categoryName, volume);
}

void SoundVolumeChanger::OnDisabled() {
    if (target && volumeOrigin_ > 0) engine::Sounds::SetCategoryVolume(target->categoryName, volumeOrigin_);
}

}  // namespace Zelkin
