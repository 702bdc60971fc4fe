// What the header of a track's map text says, on the track's root. So far only what is heard there.
#pragma once

#include "scenes/sound/SoundManager.h"

class StageSetting : public Component {
public:
    void OnCreated() override { bgmName = bgm ? bgm->name : SoundManager::GetDefaultBgmName(); }

    Ref<Object> bgm;  // the music's object, once the sound manager has made it
    std::string bgmName;
    int ambientSoundType = -1;  // an `AMBIENT_SOUND_TYPE`
};
