/*
 * Connects the running mode with the HUD's widgets and leads the run into and out of the pause.
 * Status flows one way, from the mode and `Game` to the gauges, by the regular refresh and by
 * battery events. The pause is a round trip: OpenPausePanel stops the game and hooks the panel's
 * closing, and OnPausePanelClosed decides by `exitGameClicked_` whether the run goes on or ends.
 */
#include "ui/ingame/hud/PanelGameUiBase.h"

#include "model/G.h"
#include "model/events/EventCreator.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/controls/BtnJump.h"
#include "play/controls/BtnSkill.h"
#include "play/modes/GameModeBase.h"
#include "play/score/MissionManager.h"
#include "play/stage/LapManager.h"
#include "scenes/effects/GameFX.h"
#include "ui/InGamePanelControl.h"
#include "ui/ingame/coach/InGameTutorialControl.h"
#include "ui/ingame/hud/widgets/WidEnergyGauge.h"
#include "ui/ingame/hud/widgets/WidLapTime.h"
#include "ui/ingame/pause/PanelGamePause.h"

namespace {

/// Round a small square on the ground.
constexpr Vec3 SpawnOffsets[] = {{-0.1f, 0, 0.1f}, {0, 0, 0.1f},  {0.1f, 0, 0.1f},   {0.1f, 0, 0},
                                 {0.1f, 0, -0.1f}, {0, 0, -0.1f}, {-0.1f, 0, -0.1f}, {-0.1f, 0, 0}};

TYPE_POPUP PausePanelOf(TYPE_GAME_MODE mode) {
    using enum TYPE_GAME_MODE;
    switch (mode) {
        case adventure:
        case adventureBoss:
        case jRallyPractice: return TYPE_POPUP::gamePauseStage;
        case crazy: return TYPE_POPUP::gamePauseCrazy;
        case race:
        case raceReplay:
        case jRallyTournament: return TYPE_POPUP::gamePauseRace;
        default: return TYPE_POPUP::none;
    }
}

}  // namespace

void PanelGameUiBase::Init(Ref<GameModeBase> mode) {
    ctlGame = mode;
    btnJump->Init(mode);
    Listen(PlimboEventType::BATTERY_CHARGE, &PanelGameUiBase::OnBatteryCharge);
    Listen(PlimboEventType::BATTERY_DAMAGE, &PanelGameUiBase::OnBatteryDamage);
    Listen(PlimboEventType::START_FINISH_ATTACK_TO_BOSS, &PanelGameUiBase::OnStartFinishAttackToBoss);
    InitLapTime();
}

void PanelGameUiBase::LazyInit(float energy, float energyLimit) {
    // The gauge works in fractions of its full energy, so both values are divided by it.
    energyGauge->Init(energy / WidEnergyGauge::FullEnergy, energyLimit / WidEnergyGauge::FullEnergy);
}

void PanelGameUiBase::UpdateStatus() {
    if (!startFinishAttackToBoss) UpdateLapTime();
    energyGauge->SetEnergy(Game.carEnergyPercent);
    btnSkill->UpdateStatus();
}

void PanelGameUiBase::ToggleCarControls(bool on) {
    if (btnJump) btnJump->Toggle(on);
    if (btnSkill) btnSkill->Toggle(on);
}

void PanelGameUiBase::ToggleEnergyEmptyAlert(bool on) {
    if (energyGauge) energyGauge->ToggleEnergyEmptyAlert(on);
}

void PanelGameUiBase::SpawnComboMessage(int combo) {
    ctlGame->fx()->PlayComboMessage(combo, widComboMessageBase);
}

void PanelGameUiBase::SpawnNormalScoreMessage(int score, Vec3 pos) {
    ctlGame->fx()->PlayNormalScores(score, widComboScoreBase, pos + NextSpawnOffset());
}

void PanelGameUiBase::SpawnBigScoreMessage(int score, Vec3 pos) {
    ctlGame->fx()->PlayBigScores(score, widComboScoreBase, pos + NextSpawnOffset());
}

void PanelGameUiBase::SpawnComboScoreMessage(int score, Vec3 pos) {
    ctlGame->fx()->PlayComboScores(score, widComboScoreBase, pos + NextSpawnOffset());
}

void PanelGameUiBase::ShowItemAlert(TYPE_ITEM itemType, float effDuration) {
    ctlGame->fx()->ShowItemAlert(itemType, widAlertBase, effDuration);
}

void PanelGameUiBase::HideItemAlert() {
    ctlGame->fx()->HideItemAlert();
}

void PanelGameUiBase::OnClickPause() {
    if (Game.isPaused() || !ctlGame || !ctlGame->ready() || InGameTutorialControl::instance().IsOpen()) return;
    OpenPausePanel();
}

void PanelGameUiBase::OpenPausePanel() {
    // A second call would pause again and replace the panel that is already open.
    if (ctlPause) return;
    Game.SetPaused(true);
    // An exit chosen in an earlier pause must not end the run when this panel closes.
    exitGameClicked_ = false;
    G.DispatchEvent(EventCreator::GamePauseEvent());

    ctlPause = InGamePanelControl::OpenPanel(PausePanelOf(Game.gameMode)).As<PanelGamePauseBase>();
    // With no panel there is nothing to close later, so the closing step runs now; otherwise the
    // game would stay paused.
    if (!ctlPause) return OnPausePanelClosed();
    if (const auto race = ctlPause.As<PanelGamePauseRace>()) race->Init(Game.gameMode == TYPE_GAME_MODE::raceReplay);
    ctlPause->OnClosePanel = {this, &PanelGameUiBase::OnPausePanelClosed};
}

void PanelGameUiBase::ClosePausePanel() {
    if (ctlPause) ctlPause->DestroyWithoutTween();
}

void PanelGameUiBase::OnClickExit() {
    if (!ctlPause) return;
    // Set before the panel goes, because OnPausePanelClosed reads it to tell an exit from a return
    // to the drive.
    exitGameClicked_ = true;
    ctlPause->DestroyWithoutTween();
}

void PanelGameUiBase::ExitGame() {
    // Does nothing when the pause is already on, and the open panel is then used. If the pause is
    // refused, as while the coach speaks, there is no panel and the run goes on.
    OnClickPause();
    if (ctlPause) ctlPause->OnClick_Exit();
}

// No refresh comes while the game is paused, and the trail of the last hit would stand.
void PanelGameUiBase::OnFrame() {
    if (Game.isPaused() && energyGauge) energyGauge->UpdateDecr();
}

void PanelGameUiBase::InitLapTime() {
    const CheckedPtr<MissionManager>& missions = ctlGame->mgrMission;
    // A mode may have no missions; the lap time then gets a null tracker.
    lapTime->Init(ctlGame->mgrLap->totalLap(),
                  missions ? missions->GetMissionTracker(TYPE_ADVENTURE_MISSION::timeTotal) : nullptr);
}

void PanelGameUiBase::UpdateLapTime() {
    if (!lapTime->object().activeSelf()) return;
    lapTime->UpdateLapCount(ctlGame->mgrLap->currentLap());
    lapTime->UpdateTime(ctlGame->mgrLap->time());
}

Vec3 PanelGameUiBase::NextSpawnOffset() {
    // The index only grows and the remainder wraps it: calls 1 to 8 walk round the square, and
    // call 9 starts again at the first corner. All three kinds of score share it, so different
    // kinds earned together spread out too.
    return SpawnOffsets[spawnOffsetIdx_++ % std::size(SpawnOffsets)];
}

void PanelGameUiBase::OnBatteryCharge(const EBatteryEvent& event) {
    if (event.amount <= 0) return;
    // The same effect serves gain and loss, told apart by the sign: a charge of 2 is passed as 2,
    // a damage of 2 as -2.
    ctlGame->fx()->PlayBatteryLoss(event.amount, widComboScoreBase);
    // The gauge takes the current total from `Game`, not the event's amount, so the total has to
    // be updated before the event goes out.
    energyGauge->SetCharge(Game.carEnergyPercent);
}

void PanelGameUiBase::OnBatteryDamage(const EBatteryEvent& event) {
    if (event.amount <= 0) return;
    ctlGame->fx()->PlayBatteryLoss(-event.amount, widComboScoreBase);
    energyGauge->SetDamage(Game.carEnergyPercent);
}

void PanelGameUiBase::OnPausePanelClosed() {
    // Cleared before the events below, so that whoever hears them already finds no pause panel
    // open.
    ctlPause = {};
    Game.becamePaused = false;
    if (!exitGameClicked_) {
        // While the coach is open its lesson holds the play still, so the ready event is left out.
        if (!InGameTutorialControl::instance().IsOpen()) G.DispatchEvent(EventCreator::GameReadyEvent(false));
    } else if (ctlGame->ctlCar) {
        // The car ends the run itself when there is one. Without a car the game over event is sent
        // directly, with a zero position.
        ctlGame->ctlCar->ProcDead(TYPE_GAMEOVER::exit);
    } else {
        G.DispatchEvent(EventCreator::GameOverEvent(Vec3(0), TYPE_GAMEOVER::exit));
    }
}
