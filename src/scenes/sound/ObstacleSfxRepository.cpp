/*
 * Counts the announcements of each sound type, then loads one template for each announced type
 * with a pool sized by that count. AddSfx must therefore be done before Init, which reads the
 * counts. Boss sounds are named after the chapter's bundle, the others after their type.
 */
#include "scenes/sound/ObstacleSfxRepository.h"

#include "enginekit/objects/ObjectPool.h"
#include "model/G.h"
#include "scenes/assets/AssetBundleSettings.h"
#include "storage/ResourceAssetProvider.h"
#include "storage/tables/Tables.h"

namespace {

std::string_view BossDeed(SoundType soundType) {
    if (soundType == SoundType::BossIdle) return "Idle";
    if (soundType == SoundType::BossAttackReady) return "Ready";
    return soundType == SoundType::BossAttack ? "Action" : "";
}

}  // namespace

void ObstacleSfxRepository::AddSfx(const std::vector<SoundType>& soundTypeList) {
    for (SoundType type : soundTypeList) {
        // The first announcement alone lists the type; later ones only raise its count.
        if (type != SoundType::None && ++sfxTemplateCounts[type] == 1) sfxTypes.push_back(type);
    }
}

void ObstacleSfxRepository::Init() {
    // A type announced 4 times gets a pool of 4 + 3 = 7 copies.
    for (SoundType type : sfxTypes) sfxTemplates[type] = CreateTemplate(type, sfxTemplateCounts[type] + EXTRA);
}

Ref<Object> ObstacleSfxRepository::GetSoundTemplate(SoundType soundType) const {
    auto found = sfxTemplates.find(soundType);
    return found == sfxTemplates.end() ? nullptr : found->second;
}

std::string ObstacleSfxRepository::FindTemplatePath(SoundType soundType) {
    using enum SoundType;
    if (soundType == ObstaclePress_Default) return "Sound/SFX/Base/SFX_NpcFollow_Default";
    if (soundType == ObstaclePress_Car) return "Sound/SFX/Base/SFX_NpcPressCar_Default";
    // Relies on the order of the enum: a type placed between these two counts as an obstacle's
    // sound.
    if (soundType < ObstacleSpikePoleMoving || soundType > ObstacleLighting) return "";
    // The enumerator's name is part of the path, so renaming one changes what is loaded.
    // ObstacleLighting is spelled differently in its path.
    return "Sound/SFX/Obstacle/SFX_" +
           (soundType == ObstacleLighting ? "ObstacleLightning" : engine::EnumName(soundType));
}

Ref<Object> ObstacleSfxRepository::CreateTemplate(SoundType soundType, int poolSize) {
    Ref<Object> sound;
    if (std::string_view deed = BossDeed(soundType); !deed.empty()) {
        sound = LoadBossSound(deed);
    } else if (std::string path = FindTemplatePath(soundType); !path.empty()) {
        sound = Zelkin::ResourceAssetProvider::Load(path);
    }
    if (sound) ObjectPoolExtensions::CreatePool_Sound(sound, poolSize);
    return sound;
}

Ref<Object> ObstacleSfxRepository::LoadBossSound(std::string_view deed) {
    // The table is asked again only when the chapter has changed.
    if (chapterId != G.chapterId) {
        chapterId = G.chapterId;
        chapterBundleId = TableStage::instance().GetChapterInfo(chapterId).bundle;
    }
    // The number is padded to two digits: "Idle" with bundle 3 gives PO_Audio_SFX_Boss_Idle_C03.
    const std::string name = fmt::format("PO_Audio_SFX_Boss_{}_C{:02}", deed, chapterBundleId);
    return Zelkin::ResourceAssetProvider::Load(name, AssetBundleSettings::GetBundleName(name));
}
