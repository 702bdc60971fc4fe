// Turns the category of a sound down for as long as this component is enabled. A silent category stays silent.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"
#include "enginekit/sound/SoundUtil.h"

namespace Zelkin {

class SoundVolumeChanger : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

    static void Describe(auto& d) {
        d.Field("target", &SoundVolumeChanger::target);
        d.Field("checkItemId", &SoundVolumeChanger::checkItemId);
        d.Field("volume", &SoundVolumeChanger::volume);
    }

    std::optional<SoundItemInfo> target;
    bool checkItemId = false;  // only when there is music and that very item is playing
    float volume = 0.3f;

private:
    float volumeOrigin_ = 0;
};

}  // namespace Zelkin
