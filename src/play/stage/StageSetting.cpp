#include "play/stage/StageSetting.h"

#include "scenes/sound/SoundManager.h"

void StageSetting::OnCreated() {
    bgmName = bgm ? bgm->name : SoundManager::GetDefaultBgmName();
}
