// The scene component of every run, which owns its order:
//
//     the track is built → `InitControls` → the loading panel closes → `InitGame` → door and count → GAME_START →
//     `StartGame` → frames, pauses and revives → `OnClear` or `OnDead`
//
// A mode adds its car, its HUD and what its end sends to the server. The car, the track and the HUD reach each other
// through here.
#pragma once

#include "model/CheckedPtr.h"
#include "model/enums/Play.h"
#include "scenes/BaseScene.h"

#include <string>
#include <vector>

class BtnJump;
class BtnSkill;
class CarActor;
class CounterBase;
class GameCamera;
class GameFX;
class LapManager;
class MissionManager;
class PanelGameLoadingBase;
class PanelGameUiBase;
class ParamControl;
class PerfectClearChecker;
class ScoreManager;
class TrackManager;
struct DCar;
struct EGameEvent;
struct ETutorialEvent;
struct EUIEvent;
struct GameCameraSetting;
enum class TYPE_POPUP;

class GameModeBase : public BaseScene {
public:
    /// The stage stands and the run has begun, and not ended.
    bool ready() const;
    // A mode without a player's car is always ready and never dead.
    bool isActorReady() const;
    bool isActorDead() const;
    const Ref<GameFX>& fx() const { return ctlFx; }
    ParamControl& ctlCarParam() const;

    // The camera
    void SetCameraFollowTarget(Ref<Object> target);
    void ResetSetting(const GameCameraSetting& setting);
    void ShakeCamera(float duration, bool withRotation);

    // The HUD
    BtnJump& btnJump() const;
    BtnSkill& btnSkill() const;
    void SpawnComboMessage(int combo);
    void SpawnNormalScoreMessage(int score, Vec3 pos);
    void SpawnBigScoreMessage(int score, Vec3 pos);
    void SpawnComboScoreMessage(int score, Vec3 pos);
    void ShowItemAlert(TYPE_ITEM itemType, float duration);
    void UpdateStatus();

    /// The content bundles of the cars and pets that take part.
    virtual std::vector<std::string> GetUnitBundles() const;
    /// The track's groups whose templates are worth warming up.
    virtual std::vector<Ref<Object>> GetPreloadingTarget() const;

    void CheckAssetBundle(Action /*nextAction*/ = {}) override { InitScene(); }
    void InitScene() override;
    void OnFrame() override { Tick(); }

    Ref<CarActor> ctlCar;
    std::string roadPath;  // what follows the "#" of the map text
    CheckedPtr<TrackManager> mgrTrack;
    CheckedPtr<LapManager> mgrLap;
    CheckedPtr<ScoreManager> mgrScore;
    CheckedPtr<MissionManager> mgrMission;
    bool isStageLoaded = false;  // track, car and HUD stand, behind the loading panel
    bool isStarted = false;      // `StartGame` has set the car and the track going
    Ref<GameCamera> ctlCamera;
    Ref<GameFX> ctlFx;
    Ref<PanelGameLoadingBase> ctlStageLoading;  // while it is open
    Ref<PanelGameUiBase> ctlBaseUI;
    bool isEnded = false;  // cleared or failed; whatever else would end the run comes too late
    bool isClear = false;
    Ref<PerfectClearChecker> perfectClearChecker;
    bool startCountDown = false;
    bool startUpdatingStatus = false;
    Ref<CounterBase> startCounterFirst, startCounterResume;

protected:
    // Setting up, in this order. An override calls the base first.

    /// A mode calls this when it is created.
    void InitOnAwake(TYPE_GAME_MODE mode);
    /// The end of a mode's `InitScene`: builds the track, over several frames.
    void InitGameScene();
    virtual void InitControls();
    void CreatePlayerCar(const DCar& car);
    void OpenHud(TYPE_POPUP type);
    virtual void InitHud();
    /// Runs `next` once the track's templates are warmed up, or at once when that is switched off.
    void Preload(Action next);
    /// Its closing leads on to `InitGame`.
    void OpenLoadingPanel(TYPE_POPUP type);
    /// The loading panel of a race, which stays until the player has seen enough of the others.
    void OpenStartingGrid(TYPE_POPUP type);
    void SetStageLoadCompleted();
    /// Lets the countdown begin.
    virtual void InitGame();

    // Running

    /// Asked in every frame: starts the race once everything has loaded, and says whether it has been started.
    virtual bool StartGame() { return false; }
    /// The same, for a mode in which only the player's car and the track have to start.
    bool StartCarAndTrack();
    virtual bool CanUpdatingStatus() { return isDriving(); }
    virtual void Tick();
    virtual void UpdateGame() {}

    // A mode listens with those that it needs.
    virtual void OnEvent_GameOver(const EGameEvent& e);
    void OnEvent_BatteryRevive(const EGameEvent& e);
    void OnEvent_Revive(const EGameEvent& e);

    void ProcApplicationPause() override;
    void ProcApplicationResume() override;
    void ProcCheckServiceStatus_Complete() override;
    void OnDestroyBefore() override;

    // Ending

    virtual void OnDead();
    virtual void OnClear() {}
    virtual void OnClick_RetryInPausePanel(const EUIEvent&) {}
    virtual void OnClick_ExitInGame(const EUIEvent&) {}
    /// Notes the outcome and takes the controls away. `Game.isReady` is the caller's to clear.
    void EndRun(bool cleared);
    void HideAlerts();
    /// The cheer of a clear: its panel, and the fanfare in place of the music.
    void OpenClearShow();
    /// The same at the end sign, whose door then takes the car.
    Routine ShowClearAtEndDoor();

private:
    static constexpr float PollInterval = 0.1f;  // seconds

    void InitStartCounter();
    void OnBuild_Complete(const std::string& path);
    void LoadUnits();
    void LazyInitControls();
    void InitControls_End();
    void InitTutorial();

    Routine StartCountDown();
    Routine UpdateStatusLoop();
    bool isDriving();

    void OnEvent_GameReady(const EGameEvent& e);
    void OnEvent_GameStart(const EGameEvent& e);
    void OnEvent_GameResume(const EGameEvent& e);
    void OnEvent_TutorialAction(const ETutorialEvent& e);
    void OnUIEvent_ChangeGameQuality(const EUIEvent& e);
    void OnEnd_StartCounter();
    void OnEnd_ResumeCounter();
    void StopCount();
    void HideCounters();

    void HoldForRevive();
    void ReviveByBattery();
    Routine OnDeadYield(float waitTime);
};
