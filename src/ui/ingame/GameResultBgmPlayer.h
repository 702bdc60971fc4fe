// The music of a result panel: a jingle, and perhaps a loop to follow it.
#pragma once

#include "Common.h"
#include "engine/audio/AudioSource.h"
#include "scenes/sound/SoundManager.h"

class GameResultBgmPlayer : public Component {
public:
    /// In place of the run's music and ambience.
    void Play() {
        SoundManager::instance().StopAs();
        SoundManager::instance().PlayBgm(bgmLoop ? SoundManager::Sources{bgm, bgmLoop} : SoundManager::Sources{bgm});
    }

    static void Describe(auto& d) {
        d.Field("bgm", &GameResultBgmPlayer::bgm);
        d.Field("bgmLoop", &GameResultBgmPlayer::bgmLoop);
    }

    Ref<engine::AudioSource> bgm, bgmLoop;
};
