// What a mode offers to the others, and the run from its countdown on. GameModeBaseSetUp.cpp has what comes before.
#include "play/modes/GameModeBase.h"

#include "flow/login/GSStatus.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/looks/CarBodyAnimation.h"
#include "play/car/params/ParamControl.h"
#include "play/controls/BtnJump.h"
#include "play/controls/BtnSkill.h"
#include "play/score/PerfectClearChecker.h"
#include "play/stage/LapManager.h"
#include "scenes/camera/GameCamera.h"
#include "scenes/sound/SoundManager.h"
#include "track/build/TrackManager.h"
#include "track/items/abilities/AbilityManager.h"
#include "track/signs/stations/PlimDoor.h"
#include "ui/PopupControl.h"
#include "ui/ingame/coach/InGameTutorialControl.h"
#include "ui/ingame/counters/CounterBase.h"
#include "ui/ingame/ending/PanelGameClearShow.h"
#include "ui/ingame/hud/PanelGameUiBase.h"

// Both halves are needed: `isStageLoaded` tells of the scene, while `Game.isReady` is set at
// GAME_START and cleared again when the car is wrecked.
bool GameModeBase::ready() const {
    return isStageLoaded && Game.isReady();
}

bool GameModeBase::isActorReady() const {
    return !Game.gameRule->hasActor || (ctlCar && ctlCar->isReady);
}

// Where the rules ask for a car, a missing one counts as dead as well as not ready, so nothing
// drives and no pause panel opens before it exists.
bool GameModeBase::isActorDead() const {
    return Game.gameRule->hasActor && (!ctlCar || ctlCar->isDead);
}

// Only for a mode whose player's car has been made; the pointer is not checked.
ParamControl& GameModeBase::ctlCarParam() const {
    return *ctlCar->ctlParam;
}

void GameModeBase::SetCameraFollowTarget(Ref<Object> target) {
    ctlCamera->SetFollowTarget(target, TYPE_CAMERA_TARGET::actor);
}

void GameModeBase::ResetSetting(const GameCameraSetting& setting) {
    ctlCamera->ResetSetting(setting);
}

void GameModeBase::ShakeCamera(float duration, bool withRotation) {
    ctlCamera->Shake(duration, withRotation);
}

BtnJump& GameModeBase::btnJump() const {
    return *ctlBaseUI->btnJump;
}

BtnSkill& GameModeBase::btnSkill() const {
    return *ctlBaseUI->btnSkill;
}

void GameModeBase::SpawnComboMessage(int combo) {
    ctlBaseUI->SpawnComboMessage(combo);
}

void GameModeBase::SpawnNormalScoreMessage(int score, Vec3 pos) {
    ctlBaseUI->SpawnNormalScoreMessage(score, pos);
}

void GameModeBase::SpawnBigScoreMessage(int score, Vec3 pos) {
    ctlBaseUI->SpawnBigScoreMessage(score, pos);
}

void GameModeBase::SpawnComboScoreMessage(int score, Vec3 pos) {
    ctlBaseUI->SpawnComboScoreMessage(score, pos);
}

void GameModeBase::ShowItemAlert(TYPE_ITEM itemType, float duration) {
    ctlBaseUI->ShowItemAlert(itemType, duration);
}

void GameModeBase::UpdateStatus() {
    ctlBaseUI->UpdateStatus();
}

// The counts

Routine GameModeBase::StartCountDown() {
    while (!startCountDown) co_await engine::Seconds(PollInterval);
    // Reached within about a tenth of a second of `startCountDown` being set, as the loop above
    // polls it.
    co_await engine::Seconds(0.3);
    ctlCamera->StartZoomIn(true);
    mgrTrack->startDoor()->PlayAnimation_Start();
    // On the first stage the count waits until the door's own delay has passed.
    if (Game.gameRule->useIntroAnimOnFirstStage && G.stageId == 1) {
        co_await engine::Seconds(mgrTrack->startDoor()->delay());
    }
    // True marks the first count, which ends in GAME_START; the counts after a revive pass false
    // and end in a resume.
    G.DispatchEvent(EventCreator::GameReadyEvent(true));
}

void GameModeBase::OnEvent_GameReady(const EGameEvent& e) {
    if (isEnded) return;  // the pause panel asks for a count even when its button has ended the run
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::game);
    // Both counters are hidden first, so that a count which interrupts another never leaves two on
    // the screen.
    HideCounters();
    CounterBase& counter = e.isFirst ? *startCounterFirst : *startCounterResume;
    counter.object().SetActive(true);
    counter.Play();
}

void GameModeBase::OnEnd_StartCounter() {
    // The block popup is closed before the event goes out, so the listeners find the screen free.
    StopCount();
    G.DispatchEvent(EventCreator::GameStartEvent());
}

void GameModeBase::OnEnd_ResumeCounter() {
    StopCount();
    G.DispatchEvent(EventCreator::GameResumeEvent());
}

void GameModeBase::StopCount() {
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::game);
    HideCounters();
}

void GameModeBase::HideCounters() {
    startCounterFirst->object().SetActive(false);
    startCounterResume->object().SetActive(false);
}

void GameModeBase::OnEvent_GameStart(const EGameEvent&) {
    Game.SetReady(true);
    Game.SetPaused(false);
    startUpdatingStatus = true;
    // The app was left during the count and the return has not been dealt with yet, so the run
    // goes into the pause panel at once instead of driving off.
    if (Game.becamePaused && !ctlBaseUI->isOpenedPausePanel()) ctlBaseUI->OnClickPause();
}

void GameModeBase::OnEvent_GameResume(const EGameEvent&) {
    // `Game.isReady` needs no setting here, as a pause leaves it alone.
    Game.SetPaused(false);
}

// Driving

bool GameModeBase::StartCarAndTrack() {
    // Asked in every frame, so the car and the track must be started once only.
    if (isStarted) return true;
    // Not a failure: the next frame asks again until the car has loaded.
    if (!ctlCar || !ctlCar->isLoaded) return false;
    ctlCar->StartRace(roadPath, Game.gameMode);
    mgrTrack->StartRace();
    return isStarted = true;
}

// The order matters, because `StartGame` does more than answer: it sets the race going. Behind the
// first two tests it cannot do so during a pause or before GAME_START. The car's own state is
// asked last, once the race has been started.
bool GameModeBase::isDriving() {
    return !Game.isPaused() && ready() && StartGame() && isActorReady() && !isActorDead();
}

void GameModeBase::Tick() {
    if (!isDriving()) return;
    // The lap time moves on first, so that `UpdateGame` already sees the time of this frame.
    mgrLap->IncrTime(Game.deltaTime());
    UpdateGame();
    ctlBaseUI->ToggleEnergyEmptyAlert(ctlCarParam().energy->remains == 0);
}

Routine GameModeBase::UpdateStatusLoop() {
    for (;;) {
        // Runs for as long as the scene does, about ten times a second, but leaves the HUD alone
        // until GAME_START and, unless a mode decides otherwise, while nothing drives.
        if (startUpdatingStatus && CanUpdatingStatus()) UpdateStatus();
        co_await engine::Seconds(PollInterval);
    }
}

void GameModeBase::OnEvent_TutorialAction(const ETutorialEvent& e) {
    switch (e.actionType) {
        // A press and its release in one go, so the button is not left held down.
        case TYPE_GAME_TUTORIAL_ACTION::clickAction: btnJump().FireAction(true); return btnJump().FireAction(false);
        case TYPE_GAME_TUTORIAL_ACTION::clickFever: return btnSkill().FireAction(true);
        // The HUD is refreshed here rather than at the next turn of the loop.
        case TYPE_GAME_TUTORIAL_ACTION::chargeFever: ctlCar->mgrAbility->SetFullCharge(); return UpdateStatus();
        case TYPE_GAME_TUTORIAL_ACTION::resetJump: return btnJump().Reset();
        default: break;
    }
}

void GameModeBase::OnUIEvent_ChangeGameQuality(const EUIEvent& e) {
    G.gameQuality = e.quality;
}

// Deaths and revives

void GameModeBase::OnEvent_GameOver(const EGameEvent& e) {
    using enum TYPE_GAMEOVER;
    // A run that has been cleared or failed already cannot fail again.
    if (isEnded) return;
    HideAlerts();
    // These ends involve no crash, so the failure follows at once. The others blow the car up and
    // leave 1.5 seconds to watch it, and a wall shakes the camera as well.
    if (e.gameoverType == none || e.gameoverType == exit || e.gameoverType == emptyEnergy) return OnDead();
    if (e.gameoverType == hitWall) ShakeCamera(0.5f, true);
    ctlCar->Explosion();
    StartRoutine(OnDeadYield(1.5f));
}

Routine GameModeBase::OnDeadYield(float waitTime) {
    ctlCar->bodyAnim->ForcePlay(TYPE_CAR_BODY_EXTRA_ANIM::Cry, false);
    // Without this, an app left and reopened during the wait would be offered the pause panel for
    // a wrecked car.
    Game.SetReady(false);
    Game.SetPaused(true);
    co_await engine::Seconds(waitTime);
    // The pause is lifted before the failure goes out, but `Game.isReady` stays false, so still
    // nothing drives.
    Game.SetPaused(false);
    OnDead();
}

void GameModeBase::OnEvent_BatteryRevive(const EGameEvent&) {
    UpdateStatus();
    HoldForRevive();
    // The game stays paused for these 1.2 seconds, and the count that follows the revive lifts the
    // pause.
    After(engine::Seconds(1.2), {this, &GameModeBase::ReviveByBattery});
}

void GameModeBase::ReviveByBattery() {
    // The run may have been ended during the wait.
    if (isEnded) return;
    ctlCar->Revive(TYPE_REVIVE::none);
    G.DispatchEvent(EventCreator::BatteryReviveShowEvent(ctlCar->pos()));
    // Whoever left during the wait gets the pause panel instead of a count. If that panel is open
    // already, no count is asked for either, because closing it does so.
    if (Game.becamePaused) return ctlBaseUI->OpenPausePanel();
    if (!ctlBaseUI->isOpenedPausePanel()) G.DispatchEvent(EventCreator::GameReadyEvent(false));
}

void GameModeBase::OnEvent_Revive(const EGameEvent&) {
    HoldForRevive();
    Game.becamePaused = false;  // whoever left during the offer has come back to answer it
    if (ctlBaseUI->isOpenedPausePanel()) return ctlBaseUI->ClosePausePanel();  // which asks for the count itself
    G.DispatchEvent(EventCreator::GameReadyEvent(false));
}

// Shared by both revives. The pause set here lasts until a count ends in a resume.
void GameModeBase::HoldForRevive() {
    HideAlerts();
    btnJump().Reset();
    Game.SetPaused(true);
}

void GameModeBase::HideAlerts() {
    ctlBaseUI->HideItemAlert();
    ctlBaseUI->ToggleEnergyEmptyAlert(false);
}

// The background

void GameModeBase::ProcApplicationPause() {
    GSStatus::impl().ResetServiceStatus(GSStatus::ServiceStatusResetType::Default);
    // Stops engine time as a whole; the pause set next is the game's own and outlasts the return
    // to the app.
    engine::Time::SetScale(0);
    Game.SetPaused(true);
    Game.becamePaused = true;
    // Only a count that resumes a run is hidden. The first count comes before GAME_START, so it
    // stays and goes on after the return.
    if (isStarted && Game.isReady()) HideCounters();
}

void GameModeBase::ProcApplicationResume() {
    // Only engine time starts again here. The game stays paused until a count or the pause panel
    // has run its course.
    engine::Time::SetScale(1);
    ProcCheckServiceStatus();
}

// The race need not have started: a run that was left in the very frame of GAME_START has no other way out of its
// pause.
void GameModeBase::ProcCheckServiceStatus_Complete() {
    if (!Game.isReady()) {
        Game.becamePaused = false;
        return;
    }
    // `becamePaused` stays set on this way out, so a battery revive that is under way still ends
    // in the pause panel.
    if (InGameTutorialControl::instance().IsOpen() || isActorDead()) return;
    // A resume count hidden by the pause never reaches its end, which would have closed this
    // popup, so it has to be closed here or it would go on blocking the screen.
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::game);
    ctlBaseUI->OpenPausePanel();
}

// A scene change that was under way goes through in the background, and the next scene would not start time again.
void GameModeBase::OnDestroyBefore() {
    if (applicationPaused) engine::Time::SetScale(1);
}

// The end

void GameModeBase::OnDead() {
    G.DispatchEvent(EventCreator::InGameFail());
}

// From here on `isEnded` turns away later game overs, counts and battery revives.
void GameModeBase::EndRun(bool cleared) {
    isEnded = true;
    isClear = cleared;
    ctlBaseUI->ToggleCarControls(false);
}

void GameModeBase::OpenClearShow() {
    PopupControl::OpenPopup<PanelGameClearShow>(TYPE_POPUP::gameClearShow)->Init(perfectClearChecker->IsPerfectClear());
    SoundManager::instance().FadeOutBgm();
    G.DispatchEvent(EventCreator::FireSignResultFanfare());
}

Routine GameModeBase::ShowClearAtEndDoor() {
    // An empty target makes the camera let go of the car before the door takes it.
    SetCameraFollowTarget({});
    OpenClearShow();
    co_await engine::Seconds(0.3);
    mgrTrack->endDoor()->PlayAnimation_Slot();
    // With the 0.3 seconds above, the caller goes on about 1.8 seconds after the cheer began.
    co_await engine::Seconds(1.5);
}
