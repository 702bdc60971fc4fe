// A scene's pieces of music, by the members of the enumeration T. The old piece fades out under the new one.
#pragma once

#include "engine/base/Session.h"
#include "enginekit/sound/SoundPlayMultiBase.h"

namespace Zelkin {

template <engine::NamedEnum T>
class SoundPlayBGM : public SoundPlayMultiBase<T> {
public:
    /// The one created last; none before that, and when it has gone.
    static Ref<SoundPlayBGM>& instance() { return engine::PerSession<Ref<SoundPlayBGM>>(); }

    void Play(const T& key) override {
        std::optional<SoundItemInfo> info = this->GetInfo(key);
        if (!info || SoundUtil::IsPlaying(*info)) return;
        SoundUtil::StopMusic(fadeOut);
        SoundUtil::Play(*info);
    }

    static void Describe(auto& d) {
        SoundPlayMultiBase<>::Describe(d);
        d.Field("fadeOut", &SoundPlayBGM::fadeOut);
        d.Field("autoPlay", &SoundPlayBGM::autoPlay);
        d.Field("autoPlayTargetIndex", &SoundPlayBGM::autoPlayTargetIndex);
    }

    float fadeOut = 0;      // seconds
    bool autoPlay = false;  // at creation, the row of that index if there is one
    int autoPlayTargetIndex = 0;

protected:
    void OnAwake() override {
        instance() = this;
        const std::vector<SoundItemEntry>& rows = this->items;
        if (!autoPlay || autoPlayTargetIndex < 0 || autoPlayTargetIndex >= std::ssize(rows)) return;
        Play(rows[autoPlayTargetIndex].template KeyAs<T>());
    }
};

}  // namespace Zelkin
