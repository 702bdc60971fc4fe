// The player's choice of sound, music and language: kept in the preferences, and in force from the first frame.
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
    /// Lets the toggle switch a category of sounds.
    void Bind(Ref<engine::Toggle> toggle, const std::string& category, float volume);
    void OnClick_Language();

    Ref<engine::Toggle> tglSound_, tglMusic_;
};
