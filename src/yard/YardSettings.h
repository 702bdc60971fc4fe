// The yard's switches for sound, music and language. They work the game's own settings, which remember the choice.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"
#include "engine/ui/Toggle.h"

class YardSettings : public Component {
public:
    void OnFirstFrame() override;

    static void Describe(auto& d) {
        d.Field("tglSound", &YardSettings::tglSound_);
        d.Field("tglMusic", &YardSettings::tglMusic_);
        d.Operation("OnClick_Language", &YardSettings::OnClick_Language);
    }

private:
    void OnClick_Language();

    Ref<engine::Toggle> tglSound_, tglMusic_;
};
