#include "scenes/assets/TemplateSpawning.h"

#include "scenes/sound/SoundManager.h"

Ref<engine::AudioSource> TemplateUtil::CreateSfx(Ref<Object> soundTemplate) {
    if (!soundTemplate) return {};
    if (!soundTemplate->Get<engine::AudioSource>()) {
        Log::Error("[PLIMBO::TemplateUtil] CreateSfx:: '{}' has no AudioSource", soundTemplate->name);
        return {};
    }
    const Ref<Object> manager = &SoundManager::instance().object();
    return ObjectPool::Spawn(soundTemplate, manager)->Get<engine::AudioSource>();
}
