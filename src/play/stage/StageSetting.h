// What the header of a track's map text says, on the track's root; and the light and the effect of its weather.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"
#include "model/enums/Kits.h"

#include <string>

class StageSetting : public Component {
public:
    /// Colours the scene's lights.
    void UpdateWeather() const;
    /// Makes the child "_Weather", unless the sky is clear.
    void CreateWeatherEffect();
    /// The header record of a map text.
    std::string ConvertToString(const std::string& stageName);

    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("weather", &StageSetting::weather);
        d.Field("lapCount", &StageSetting::lapCount);
        d.Field("stageId", &StageSetting::stageId);
        d.Field("ambientSoundType", &StageSetting::ambientSoundType);
    }

    TYPE_WEATHER weather = TYPE_WEATHER::none;
    int lapCount = 1;
    int stageId = 0;  // for whoever edits the track; the play does not read it
    Ref<Object> bgm;  // the music's object, once the sound manager has made it
    std::string bgmName;
    int ambientSoundType = -1;  // an `AMBIENT_SOUND_TYPE`
};
