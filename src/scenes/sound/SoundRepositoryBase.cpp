/*
 * Draws a template at random from the list kept for a sound type.
 */
#include "scenes/sound/SoundRepositoryBase.h"

#include "engine/base/Session.h"
#include "enginekit/objects/ObjectPool.h"

Ref<Object> SoundRepositoryBase::GetSoundTemplate(SoundType soundType) {
    auto found = soundTemplateList.find(soundType);
    if (found == soundTemplateList.end() || found->second.empty()) return {};
    // Relies on Int leaving out its upper bound: of three templates it may pick 0, 1 or 2.
    return found->second[chance().Int(0, static_cast<int>(found->second.size()))];
}

const SoundRepositoryBase::Templates& SoundRepositoryBase::InitPool(const Templates& templates, int poolSize) {
    for (const Ref<Object>& each : templates) {
        // Null templates get no pool but stay in the list.
        if (each) ObjectPoolExtensions::CreatePool_Sound(each, poolSize);
    }
    return templates;
}

void SoundRepositoryBase::AddSound(SoundType soundType, Templates templates) {
    // The first list for a type stays; emplace ignores a later one.
    soundTemplateList.emplace(soundType, std::move(templates));
}

engine::Random& SoundRepositoryBase::chance() {
    struct SoundChance : engine::Random {};
    return engine::PerSession<SoundChance>();
}
