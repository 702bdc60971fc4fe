/*
 * Turns events and direct calls into music, ambience and effects. Music and ambience have a
 * channel each, effects have their player, and all three share one fader that is stepped once a
 * frame. For a game scene the old sounds are dismissed at the scene change, the new ones are
 * prepared when the stage has loaded, and they start with the run; other scenes start theirs at
 * once. Init has to run before the scene change is handled, since the music is chosen by the scene
 * type that it stores.
 */
#include "scenes/sound/SoundManager.h"

#include "engine/audio/Sounds.h"
#include "model/G.h"
#include "model/settings/UserStorage.h"
#include "play/stage/StageSetting.h"
#include "scenes/assets/AssetBundleSettings.h"
#include "scenes/sound/GimmickSfxRepository.h"
#include "scenes/sound/InGameSfxRepositoryBase.h"
#include "scenes/sound/InterfaceSounds.h"
#include "scenes/sound/ObstacleSfxRepository.h"
#include "scenes/sound/PlimboSfxRepository.h"
#include "scenes/sound/SoundRules.h"
#include "storage/ResourceAssetProvider.h"

namespace {

constexpr char ButtonClick[] = "Click";  // the item that the shared buttons play by themselves

}  // namespace

bool SoundManager::IsGameScene(TYPE_SCENE type) {
    // Relies on the order of the enumerators: whatever stands between these two counts as a game
    // scene.
    return type >= TYPE_SCENE::GameAdventure && type <= TYPE_SCENE::GameCrazy;
}

void SoundManager::Init(TYPE_SCENE type) {
    sceneType = type;
    uiSfxList.clear();
    // What a run that was cut short has left behind.
    music_.Prepare({});
    ambience_.Prepare({});
    StopAllLoopingSound();
    ReadVolumes();  // a change in a scene without a dispatcher has reached nobody
    SoundRules::Register(*this, *G.ED);
}

void SoundManager::PlayBgm(const Sources& sources) {
    // With nothing current left, Play has no sound to cross-fade from, and the first source starts
    // at full volume.
    music_.Stop();
    for (const Source& source : sources) {
        // Under this object the sources stay with the manager and do not go with the scene that
        // made them.
        if (source) source->object().SetParent(&object());
    }
    music_.Play(sources);
}

void SoundManager::FadeOutBgm() {
    music_.FadeOut();
    ambience_.FadeOut();
}

void SoundManager::FadeInBgm() {
    music_.FadeIn();
    ambience_.FadeIn();
}

void SoundManager::MuteBgm() {
    music_.SetMute(true);
    ambience_.SetMute(true);
}

void SoundManager::RestoreMuteBgm() {
    music_.SetMute(false);
    ambience_.SetMute(false);
}

void SoundManager::MuteSfx() {
    isSfxMuted_ = true;
    engine::Audio::SetListenerVolume(0);
}

void SoundManager::RestoreMuteSfx() {
    isSfxMuted_ = false;
    engine::Audio::SetListenerVolume(baseVolumeSfx);
}

SoundManager::Sources SoundManager::PlaySound_SFX_Plimbo(SoundType soundType) {
    Sources started;
    // Both banks may answer, so one call can start two sources. Callers that need to loop or end
    // them later use the returned list.
    for (Ref<SoundRepositoryBase> bank : {Ref<SoundRepositoryBase>(inGameSfxRepositoryBase), {plimboSfxRepository}}) {
        if (!bank) continue;
        if (Source source = effects_.Play(bank->GetSoundTemplate(soundType))) started.push_back(source);
    }
    return started;
}

void SoundManager::PlaySound_SFX_Obstacle(SoundType soundType, Ref<Object> pivot) {
    effects_.Play(ObstacleSfxRepository::instance().GetSoundTemplate(soundType), pivot);
}

void SoundManager::PlaySound_SFX_Gimmick(SoundType soundType) {
    effects_.Play(GimmickSfxRepository::instance().GetSoundTemplate(soundType));
}

void SoundManager::PlaySound_SFX_Combo(int comboNum) {
    if (inGameSfxRepositoryBase) effects_.Play(inGameSfxRepositoryBase->GetComboSfxTemplate(comboNum));
}

void SoundManager::PlaySound_SFX_UI(SoundType soundType) {
    // For a type that was not loaded the lookup adds a null entry, which PlayOrComplain logs.
    PlayOrComplain(uiSfxList[soundType], soundType);
}

void SoundManager::PlaySound_SFX_UI_InGame(SoundType soundType) {
    PlayOrComplain(inGameSfxRepositoryBase ? inGameSfxRepositoryBase->GetSoundTemplate(soundType) : nullptr, soundType);
}

void SoundManager::PlayLoopingSound(SoundType soundType) {
    // The check has to come first, as PlaySound_SFX_Plimbo starts the sounds at once. A type that
    // is looping already is left to go on without a restart.
    if (!effects_.IsLooping(soundType)) effects_.Loop(soundType, PlaySound_SFX_Plimbo(soundType));
}

void SoundManager::PlayItemUsingSound(SoundType soundType) {
    StopItemUsingSound();
    PlayLoopingSound(soundType);
    oldItemUsingSound = soundType;
}

void SoundManager::StopItemUsingSound() {
    // The type is forgotten as it is stopped, so a repeated call passes None and not the old loop.
    StopLoopingSound(std::exchange(oldItemUsingSound, SoundType::None));
}

void SoundManager::RemoveAllSfx() {
    effects_.DestroyAll();
    oldItemUsingSound = SoundType::None;
}

void SoundManager::RemoveSound(Source source) {
    // The fader disposes of its sources through here, whoever started them. What the effect player
    // takes back must not be destroyed as well.
    if (!source || effects_.Remove(source)) return;
    source->Stop();
    source->object().Destroy();
}

void SoundManager::OnLateFrame() {
    fader_.Step(engine::Time::Delta());
    effects_.RemoveEnded();
    music_.PlayNextWhenDue();
    // Sounds start after the late steps, so the button's click is never heard, whichever of the two came first.
    if (std::exchange(hasClicked_, false)) engine::Sounds::Stop(ButtonClick);
}

void SoundManager::ReadVolumes() {
    baseVolumeSfx = UserStorage::Setting::sfxVolume();
    // While effects are muted the new volume is only stored, and RestoreMuteSfx applies it. The
    // ambience follows the effect volume too, but through its channel.
    if (!isSfxMuted_) engine::Audio::SetListenerVolume(baseVolumeSfx);
    ambience_.SetBaseVolume(baseVolumeSfx);
    music_.SetBaseVolume(UserStorage::Setting::bgmVolume());
}

void SoundManager::OnChangeScene(TYPE_SCENE type) {
    // Scene types that are ordered before Title leave music, ambience and interface sounds as they
    // are.
    if (type < TYPE_SCENE::Title) return;
    if (IsGameScene(type)) {  // silence until the count-down is over
        music_.Dismiss();
        ambience_.Dismiss();
    } else {
        // Without an ambient sound this is a list of one null source, not an empty list. Start
        // then only dismisses the old loop.
        ambience_.Play({CreateAmbientSound()});
        music_.Play(CreateBgmList());
    }
    uiSfxList = InterfaceSounds::Load(type);
}

void SoundManager::OnCompleteInGameStageLoad() {
    // Prepared sources wait silently for OnGameStart; preparing again destroys the ones that were
    // waiting.
    ambience_.Prepare(CreateAmbientSound());
    music_.Prepare(CreateGameBGM(GetBgmName(sceneType)));
}

void SoundManager::OnPlimboInit(Ref<Component> car) {
    inGameSfxRepositoryBase = InGameSfxRepositoryBase::Create();
    plimboSfxRepository = car ? car->object().Get<PlimboSfxRepository>() : nullptr;
    // Otherwise the flag would carry over from a run that ended before END_GIANT.
    isGiant_ = false;
}

void SoundManager::OnGameStart() {
    // The ambience waits for the old loop if that one is still fading out, while the music starts
    // at its full volume.
    ambience_.PlayPrepared(true);
    music_.PlayPrepared(false);
}

SoundManager::Sources SoundManager::CreateBgmList() {
    // The second title piece waits in the queue until the first has ended.
    if (sceneType == TYPE_SCENE::Title) return {CreateBGM("BGM_Title"), CreateBGM("BGM_Title_1")};
    return {CreateBGM(GetBgmName(sceneType))};
}

std::string SoundManager::GetBgmName(TYPE_SCENE type) {
    if (!IsGameScene(type)) return "BGM_" + engine::EnumName(type);
    Ref<StageSetting> stage = engine::Scene::FindComponent<StageSetting>();
    return stage ? stage->bgmName : GetDefaultBgmName();
}

SoundManager::Source SoundManager::CreateBGM(const std::string& name) {
    const std::string group = AssetBundleSettings::GetBundleName(name);
    // A name without a bundle becomes a path, such as "Sound/BGM/BGM_Title"; a bundled one is
    // looked up by its bare name.
    const std::string path = group.empty() ? fmt::format("{}/{}", BASE_BGM_PATH, name) : name;
    return Zelkin::ResourceAssetProvider::CreateAudioSource(&object(), path, group);
}

SoundManager::Source SoundManager::CreateGameBGM(const std::string& name) {
    Source source = CreateBGM(name);
    Ref<StageSetting> stage = engine::Scene::FindComponent<StageSetting>();
    if (source && stage) stage->bgm = &source->object();
    return source;
}

SoundManager::Source SoundManager::CreateAmbientSound() {
    Ref<StageSetting> stage = engine::Scene::FindComponent<StageSetting>();
    const auto type = stage ? static_cast<AMBIENT_SOUND_TYPE>(stage->ambientSoundType) : AMBIENT_SOUND_TYPE::None;
    if (type == AMBIENT_SOUND_TYPE::None) return {};
    // Rain, for example, gives "Sound/AS/AS_Rain", so renaming an enumerator means renaming its
    // asset.
    const std::string path = fmt::format("{}/AS_{}", BASE_AMBIENT_SOUND_PATH, engine::EnumName(type));
    return Zelkin::ResourceAssetProvider::CreateAudioSource(&object(), path, "");
}

void SoundManager::PlayOrComplain(Ref<Object> soundTemplate, SoundType soundType) {
    if (!soundTemplate) return Log::Error("There is no sound( {} )", engine::EnumName(soundType));
    effects_.Play(soundTemplate);
    // Set only when a sound was really played: if the template is missing, the button's own click
    // is not stopped.
    hasClicked_ |= InterfaceSounds::IsClick(soundType);
}
