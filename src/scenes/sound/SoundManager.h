// All that the game itself sounds: each scene's music, a track's ambient loop, and the effects. It outlives the scenes,
// so that one's music can fade into the next one's. Few call it: they post events, and SoundRules.cpp says which event
// makes which sound.
//
// Effects follow the listener's volume, which is the player's effect volume. Music and ambience have their own.
#pragma once

#include "enginekit/objects/SingletonMB.h"
#include "model/enums/Screens.h"
#include "scenes/sound/EffectPlayer.h"
#include "scenes/sound/SoundChannel.h"

class InGameSfxRepositoryBase;
class PlimboSfxRepository;

NAMED_ENUM(AMBIENT_SOUND_TYPE, None = -1, City, Desert, Forest, Rain, River, Sea);

class SoundManager : public SingletonMB<SoundManager> {
public:
    using Source = SoundFader::Source;
    using Sources = std::vector<Source>;

    static constexpr char BASE_BGM_PATH[] = "Sound/BGM";
    static constexpr char BASE_AMBIENT_SOUND_PATH[] = "Sound/AS";

    static std::string GetDefaultBgmName() { return "BGM_GameStage"; }
    static bool IsGameScene(TYPE_SCENE type);
    static bool IsInGame(TYPE_SCENE type) { return IsGameScene(type); }

    /// Every scene's start, once its pools are cleared and it has its dispatcher.
    void Init(TYPE_SCENE type);

    // Music and ambience

    /// Takes the sources over and plays them in turn, in place of the scene's music.
    void PlayBgm(const Sources& sources);
    void StopBgm() { music_.Stop(); }
    void RemoveBgms() { music_.Stop(); }
    void RemoveBgmsExceptPlayingBgm() { music_.DropQueue(); }
    void StopAs() { ambience_.Stop(); }
    /// Both are back at their volumes when the fade is over.
    void FadeOutBgm();
    void FadeInBgm();
    float GetBgmVolume() const { return music_.volume(); }
    float GetAmbientSoundVolume() const { return ambience_.volume(); }

    // Around an advertisement. The ambience goes with the music.
    void MuteBgm();
    void RestoreMuteBgm();
    void MuteSfx();
    void RestoreMuteSfx();

    // Effects. A type that its bank does not hold is silent.

    /// From the run's bank, and from the bank of the player's car.
    Sources PlaySound_SFX_Plimbo(SoundType soundType);
    void PlaySound_SFX_Obstacle(SoundType soundType, Ref<Object> pivot = {});
    void PlaySound_SFX_Gimmick(SoundType soundType);
    void PlaySound_SFX_Combo(int comboNum);
    // These two complain of a type that they do not have.
    void PlaySound_SFX_UI(SoundType soundType);
    void PlaySound_SFX_UI_InGame(SoundType soundType);
    void PlaySound(Ref<Object> soundTemplate, Ref<Object> pivot = {}) { effects_.Play(soundTemplate, pivot); }

    void PlayLoopingSound(SoundType soundType);
    void StopLoopingSound(SoundType soundType) { effects_.StopLoop(soundType); }
    void StopAllLoopingSound() { effects_.StopLoops(); }
    /// A loop that replaces the last item's.
    void PlayItemUsingSound(SoundType soundType);
    void StopItemUsingSound();

    void RemoveAllSfx();
    /// An effect goes back to its pool; any other source is destroyed.
    void RemoveSound(Source source);

    void OnCreated() override { ReadVolumes(); }
    void OnLateFrame() override;

private:
    friend class SoundRules;

    void ReadVolumes();
    void OnChangeScene(TYPE_SCENE type);
    void OnCompleteInGameStageLoad();
    void OnPlimboInit(Ref<Component> car);
    void OnGameStart();

    Sources CreateBgmList();
    static std::string GetBgmName(TYPE_SCENE type);
    Source CreateBGM(const std::string& name);
    Source CreateGameBGM(const std::string& name);
    Source CreateAmbientSound();
    void PlayOrComplain(Ref<Object> soundTemplate, SoundType soundType);

    SoundFader fader_{{this, &SoundManager::RemoveSound}};
    SoundChannel music_{fader_}, ambience_{fader_};
    EffectPlayer effects_{fader_};

    TYPE_SCENE sceneType = TYPE_SCENE::None;
    std::map<SoundType, Ref<Object>> uiSfxList;
    Ref<InGameSfxRepositoryBase> inGameSfxRepositoryBase;
    Ref<PlimboSfxRepository> plimboSfxRepository;
    SoundType oldItemUsingSound = SoundType::None;
    float baseVolumeSfx = 1;
    bool isSfxMuted_ = false;
    bool hasClicked_ = false;  // in this frame
    bool isGiant_ = false;     // the player's car
};
