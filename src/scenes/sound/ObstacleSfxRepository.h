// The bank of a track's obstacles. They announce their sounds while the track is built; `Init` then loads those alone.
#pragma once

#include "enginekit/objects/SingletonMB.h"
#include "model/enums/Sounds.h"

#include <map>
#include <vector>

class ObstacleSfxRepository : public SingletonMB2<ObstacleSfxRepository> {
public:
    void AddSfx(const std::vector<SoundType>& soundTypeList);
    /// Once, when the track stands.
    void Init();
    /// None for a type that nobody announced.
    Ref<Object> GetSoundTemplate(SoundType soundType) const;

    static int GetPoolSize(SoundType soundType) { return soundType == SoundType::ObstacleWaterUp ? 5 : 1; }
    /// Empty for the boss, whose sounds go by the chapter, and for what is no obstacle's sound.
    static std::string FindTemplatePath(SoundType soundType);

private:
    static constexpr int EXTRA = 3;  // copies beyond one for each obstacle

    Ref<Object> CreateTemplate(SoundType soundType, int poolSize);
    Ref<Object> LoadBossSound(std::string_view deed);

    std::map<SoundType, Ref<Object>> sfxTemplates;
    std::map<SoundType, int> sfxTemplateCounts;
    std::vector<SoundType> sfxTypes;  // in the order of their first announcement
    int chapterId = -1;
    int chapterBundleId = -1;
};
