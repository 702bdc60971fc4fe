// The two seconds in which a chest opens and gives up its card. It stands beside each of the chest panels.
#pragma once

#include "Common.h"
#include "engine/audio/AudioSource.h"

class ChestReveal : public Component {
public:
    /// Input is blocked, and the button hidden, until the card is out.
    void Play();

    void OnDestroyed() override;

    static void Describe(auto& d) {
        d.Field("sfxOpen", &ChestReveal::sfxOpen);
        d.Field("sfxFanfare", &ChestReveal::sfxFanfare);
        d.Field("objChest", &ChestReveal::objChest);
        d.Field("objCard", &ChestReveal::objCard);
        d.Field("objVfxAppear", &ChestReveal::objVfxAppear);
        d.Field("objVfxCard", &ChestReveal::objVfxCard);
        d.Field("objBtn", &ChestReveal::objBtn);
    }

    Ref<engine::AudioSource> sfxOpen, sfxFanfare;
    Ref<Object> objChest, objCard, objVfxAppear, objVfxCard, objBtn;

private:
    void SetRevealing(bool isRevealing);

    bool isRevealing_ = false;
};
