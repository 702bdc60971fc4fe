// What every HUD has: the two buttons, hearts, time, score and coins, the anchors of the floating texts, and the way
// into and out of the pause. The mode opens it, calls `Init` and `LazyInit`, and then `UpdateStatus` every 0.1 seconds.
#pragma once

#include "model/enums/Play.h"
#include "ui/BasePanel.h"

class BtnJump;
class BtnSkill;
class GameModeBase;
class PanelGamePauseBase;
class WidCoinStatus;
class WidEnergyGauge;
class WidLapTime;
class WidScoreStatus;
struct EBatteryEvent;
struct EGameEvent;

class PanelGameUiBase : public BasePanel {
public:
    virtual void Init(Ref<GameModeBase> mode);
    /// In points of energy, two to a heart.
    void LazyInit(float energy, float energyLimit);
    virtual void UpdateStatus();
    void ToggleCarControls(bool on);
    void ToggleEnergyEmptyAlert(bool on);

    void SpawnComboMessage(int combo);
    // Scores that are earned at one point of the world spread around it.
    void SpawnNormalScoreMessage(int score, Vec3 pos);
    void SpawnBigScoreMessage(int score, Vec3 pos);
    void SpawnComboScoreMessage(int score, Vec3 pos);
    void ShowItemAlert(TYPE_ITEM itemType, float effDuration);
    void HideItemAlert();

    /// The pause button and the back key: only during the drive, and not while the coach speaks.
    void OnClickPause();
    /// Pauses the run. However the panel closes, the resume countdown follows. A mode without a pause panel goes
    /// straight to that.
    void OpenPausePanel();
    void ClosePausePanel();
    bool isOpenedPausePanel() const { return bool(ctlPause); }
    /// Closes the pause panel and ends the run, without a question.
    void OnClickExit();
    /// Pauses, and presses the pause panel's exit.
    void ExitGame();

    void OnFrame() override;

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("lapTime", &PanelGameUiBase::lapTime);
        d.Field("energyGauge", &PanelGameUiBase::energyGauge);
        d.Field("scoreStatus", &PanelGameUiBase::scoreStatus);
        d.Field("coinStatus", &PanelGameUiBase::coinStatus);
        d.Field("btnJump", &PanelGameUiBase::btnJump);
        d.Field("btnSkill", &PanelGameUiBase::btnSkill);
        d.Field("widAlertBase", &PanelGameUiBase::widAlertBase);
        d.Field("widComboMessageBase", &PanelGameUiBase::widComboMessageBase);
        d.Field("widComboScoreBase", &PanelGameUiBase::widComboScoreBase);
        d.Operation("OnClickPause", &PanelGameUiBase::OnClickPause);
        d.Operation("OnClickExit", &PanelGameUiBase::OnClickExit);
        d.Operation("ExitGame", &PanelGameUiBase::ExitGame);
    }

    Ref<WidLapTime> lapTime;
    Ref<WidEnergyGauge> energyGauge;
    Ref<WidScoreStatus> scoreStatus;
    Ref<WidCoinStatus> coinStatus;
    Ref<BtnJump> btnJump;
    Ref<BtnSkill> btnSkill;
    Ref<Object> widAlertBase, widComboMessageBase, widComboScoreBase;

    Ref<GameModeBase> ctlGame;
    Ref<PanelGamePauseBase> ctlPause;      // while it is open
    bool startFinishAttackToBoss = false;  // the time stands still from then on

protected:
    void InitLapTime();
    void UpdateLapTime();

private:
    Vec3 NextSpawnOffset();
    void OnBatteryCharge(const EBatteryEvent& event);
    void OnBatteryDamage(const EBatteryEvent& event);
    void OnStartFinishAttackToBoss(const EGameEvent&) { startFinishAttackToBoss = true; }
    void OnPausePanelClosed();

    size_t spawnOffsetIdx_ = 0;
    bool exitGameClicked_ = false;
};
