#include "play/modes/GameModeScored.h"

#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/records/DUserMe.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/looks/CarBodyAnimation.h"
#include "play/car/params/ParamControl.h"
#include "play/controls/BtnSkill.h"
#include "play/ghosts/GhostRecorder.h"
#include "play/score/ActionLogger.h"
#include "play/score/MissionManager.h"
#include "play/score/ScoreManager.h"
#include "play/stage/LapManager.h"
#include "scenes/animation/CTSTween.h"
#include "services/analytics/AnalyticControl.h"
#include "track/build/TrackManager.h"
#include "track/items/abilities/AbilityBase.h"
#include "track/items/abilities/AbilityManager.h"
#include "ui/PopupControl.h"
#include "ui/ingame/hud/PanelGameUiBase.h"
#include "ui/ingame/loading/PanelGameLoadingBase.h"

void GameModeScored::InitScene() {
    using enum PlimboEventType;
    GameModeBase::InitScene();
    G.ED->AddEventListener(GAME_OVER, this, &GameModeScored::OnEvent_GameOver);
    G.ED->AddEventListener(BATTERY_REVIVE, this, &GameModeScored::OnEvent_BatteryRevive);
    G.ED->AddEventListener(GAME_END, this, &GameModeScored::OnEvent_GameEnd);
    G.ED->AddEventListener(END_OPENING_WHOLE_POPUP, this, &GameModeScored::OnEndOpeningWholePopup);
}

void GameModeScored::TrackStart(const std::string& key, const std::string& where) {
    Zelkin::AnalyticControl::TrackUse(key, 1, std::to_string(G.stageId));
    TrackBoosters(where);
}

void GameModeScored::TrackBoosters(const std::string& where) {
    if (Game.useBooster1) Zelkin::AnalyticControl::TrackUse("BOOSTER_1", 1, where);
    if (Game.useBooster2) Zelkin::AnalyticControl::TrackUse("BOOSTER_2", 1, where);
    if (Game.useBooster3) Zelkin::AnalyticControl::TrackUse("BOOSTER_3", 1, where);
}

void GameModeScored::InitControls() {
    GameModeBase::InitControls();
    mgrScore = MakeChecked<ScoreManager>(this);
    mgrScore->Init();
    mgrMission = MakeChecked<MissionManager>();
    mgrMission->Init();
    CreatePlayerCar(*G.ME->car());
}

void GameModeScored::InitCarControls() {
    btnSkill().Init(this, ctlCar->mgrAbility->activeAbility());
    ctlCar->CreateRoadPathManager(roadPath);
}

void GameModeScored::OpenLoadingCard(TYPE_POPUP panel) {
    OpenLoadingPanel(panel);
    ctlStageLoading->CloseAfterForSeconds();
    SetStageLoadCompleted();
    PopupControl::CloseLoadingPopup();
}

void GameModeScored::Finish() {
    if (isOver()) return;
    ctlCar->OnGameOver(true);
    ctlCarParam().energy->remains > 0 ? OnClear() : OnDead();
}

void GameModeScored::EndInClear(float seconds) {
    EndRun(true);
    ctlCar->bodyAnim->ForcePlay(TYPE_CAR_BODY_EXTRA_ANIM::Clear, false);
    FillResult(seconds);
    G.DispatchEvent(EventCreator::InGameClear());
}

void GameModeScored::OnDead() {
    if (isEnded) return;
    GameModeBase::OnDead();
    Game.SetReady(false);
    EndRun(false);
    FillResult(mgrLap->time());
    ReportFailure();
}

void GameModeScored::FillResult(float seconds) {
    const ParamControl& car = ctlCarParam();
    const int greatSigns = static_cast<int>(mgrTrack->greatSigns().size());
    DGameResult& result = *Game.result;
    result.Init(car.CalcFinalScore(mgrScore->score(), mgrLap->bonusScore(), greatSigns), seconds, mgrScore->coin(),
                car.GetRemainHeartNum());
    result.AppendActionLog(ctlCar->ctlLogger->Save(isClear, std::to_string(G.stageId)));
    result.logCount = fmt::format("{},{}", ctlCar->ctlLogger->GetCountEx(), result.comboMax);
    if (ctlCar->ghostRec && ctlCar->ghostRec->isAvailable) ctlCar->ghostRec->ClearData();
}

void GameModeScored::DestroyPlay() {
    CTSTween::Clear();
    ctlBaseUI->DestroyWithoutTween();
    mgrTrack->DestroyTrack();
    ctlCar->Destroy();
}

void GameModeScored::OnEndOpeningWholePopup(const EUIEvent& e) {
    if (IsResultPanel(e.popupType)) DestroyPlay();
}
