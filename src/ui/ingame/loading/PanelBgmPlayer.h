// The music of a panel that waits for the player: one piece after another, each beginning as the last one dies away.
#pragma once

#include "Common.h"
#include "engine/audio/AudioSource.h"

#include <vector>

class PanelBgmPlayer : public Component {
public:
    void Play() { Start(0); }
    /// Of the piece that is playing.
    float GetVolume() const;

    void OnFrame() override;

    static void Describe(auto& d) {
        d.Field("bgmList", &PanelBgmPlayer::bgmList);
        d.Field("endRate", &PanelBgmPlayer::endRate);
    }

    std::vector<Ref<engine::AudioSource>> bgmList;  // one that loops is the last to be heard
    float endRate = 0.8f;                           // the share of a piece after which the next one starts

private:
    void Start(size_t index);

    Ref<engine::AudioSource> current_;  // none when all have been started
    size_t curBgmIndex_ = 0;
    float volumeSource_ = 0;  // as the template has it
};
