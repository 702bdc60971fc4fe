// One day of the attendance calendar.
#pragma once

#include "engine/audio/AudioSource.h"
#include "model/records/DEventList.h"
#include "panels/rewards/card/WidReward.h"

class ItemEvent : public Component {
public:
    /// As a day that is still to come, until `UpdateStamp`.
    void Init(const DEvent& info);
    /// Stamps an earned day: over so many seconds and with a thump, or at once.
    void UpdateStamp(float duration);

    static void Describe(auto& d) {
        d.Field("widReward", &ItemEvent::widReward);
        d.Field("lblCond", &ItemEvent::lblCond);
        d.Field("sprStamp", &ItemEvent::sprStamp);
        d.Field("bgEarned", &ItemEvent::bgEarned);
        d.Field("bgToCome", &ItemEvent::bgToCome);
        d.Field("sfxStamp", &ItemEvent::sfxStamp);
    }

    Ref<WidReward> widReward;
    Ref<engine::Label> lblCond;
    Ref<Object> sprStamp, bgEarned, bgToCome;
    Ref<engine::AudioSource> sfxStamp;

private:
    void PlayStampSound() { sfxStamp->Play(); }

    bool isEarned_ = false;
};
