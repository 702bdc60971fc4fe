#include "play/modes/GameModeAdventure.h"

#include "model/events/EventCreator.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DUserMe.h"
#include "panels/modes/result/adventure/PanelGameClearAdv.h"
#include "panels/modes/result/adventure/PanelGameFailStage.h"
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
#include "server/requests/RequestAdventureResult.h"
#include "services/analytics/AnalyticControl.h"
#include "track/build/TrackManager.h"
#include "track/items/abilities/AbilityBase.h"
#include "track/items/abilities/AbilityManager.h"
#include "ui/InGamePanelControl.h"
#include "ui/PopupControl.h"
#include "ui/ingame/coach/InGameTutorialControl.h"
#include "ui/ingame/coach/InGameTutorialFocusPosControl.h"
#include "ui/ingame/hud/PanelGameUiBase.h"
#include "ui/ingame/loading/PanelGameLoadingBase.h"

namespace {

void TrackKeyAndBoosters() {
    Zelkin::AnalyticControl::TrackUse("KEY_1", 1, std::to_string(G.stageId));
    const std::string where = fmt::format("ADV_{}", G.LOBBY_ADV->stage->id);
    if (Game.useBooster1) Zelkin::AnalyticControl::TrackUse("BOOSTER_1", 1, where);
    if (Game.useBooster2) Zelkin::AnalyticControl::TrackUse("BOOSTER_2", 1, where);
    if (Game.useBooster3) Zelkin::AnalyticControl::TrackUse("BOOSTER_3", 1, where);
}

int StarsFor(int score, const std::vector<int>& thresholds) {
    int stars = static_cast<int>(thresholds.size());
    while (stars > 0 && score < thresholds[stars - 1]) --stars;
    return stars;
}

}  // namespace

void GameModeAdventure::InitScene() {
    using enum PlimboEventType;
    GameModeBase::InitScene();
    G.ED->AddEventListener(GAME_OVER, this, &GameModeAdventure::OnEvent_GameOver);
    G.ED->AddEventListener(BATTERY_REVIVE, this, &GameModeAdventure::OnEvent_BatteryRevive);
    G.ED->AddEventListener(REVIVE, this, &GameModeAdventure::OnEvent_Revive);
    G.ED->AddEventListener(GAME_END, this, &GameModeAdventure::OnEvent_GameEnd);
    G.ED->AddEventListener(END_OPENING_WHOLE_POPUP, this, &GameModeAdventure::OnEndOpeningWholePopup);
    InitGameScene();

    TrackKeyAndBoosters();
    InGameTutorialControl::instance().ResetId();
    if (InGameTutorialFocusPosControl::IsTutorialStage()) InGameTutorialFocusPosControl::Create()->Init();
}

void GameModeAdventure::InitControls() {
    GameModeBase::InitControls();
    mgrScore = MakeChecked<ScoreManager>(this);
    mgrScore->Init();
    mgrMission = MakeChecked<MissionManager>();
    mgrMission->Init(G.LOBBY_ADV->stage->mission);
    CreatePlayerCar(*G.ME->car());
}

void GameModeAdventure::InitCarControls() {
    btnSkill().Init(this, ctlCar->mgrAbility->activeAbility());
    ctlCar->CreateRoadPathManager(roadPath);
}

void GameModeAdventure::InitControls_OpenLoading(TYPE_POPUP panel) {
    OpenLoadingPanel(panel);
    ctlStageLoading->CloseAfterForSeconds();
    SetStageLoadCompleted();
    PopupControl::CloseLoadingPopup();
}

void GameModeAdventure::TrackTime(int seconds) {
    mgrMission->TrackMissionScore(TYPE_ADVENTURE_MISSION::timeTotal, METHOD_MISSION_SCORE::reset, seconds);
}

void GameModeAdventure::Finish(int seconds) {
    if (isEnded || isActorDead()) return;
    TrackTime(seconds);
    mgrMission->TrackMissionScore(TYPE_ADVENTURE_MISSION::heartRemain, METHOD_MISSION_SCORE::reset,
                                  ctlCarParam().GetRemainHeartNum());
    ctlCar->OnGameOver(true);
    ctlCarParam().energy->remains > 0 ? OnClear() : OnDead();
}

void GameModeAdventure::ReportClear(float seconds) {
    EndRun(true);
    ctlCar->bodyAnim->ForcePlay(TYPE_CAR_BODY_EXTRA_ANIM::Clear, false);
    FillResult(seconds);
    G.DispatchEvent(EventCreator::InGameClear());
    RequestAdventureClear::Request();
}

Routine GameModeAdventure::OpenClearPanel() {
    do {
        co_await engine::EndOfFrame();
    } while (!RequestAdventureClear::response);
    const auto panel = InGamePanelControl::OpenPanel(TYPE_POPUP::gameClearStage).As<PanelGameClearAdv>();
    if (panel) panel->Init(*RequestAdventureClear::response);
}

void GameModeAdventure::OnDead() {
    if (isEnded) return;
    GameModeBase::OnDead();
    Game.SetReady(false);
    EndRun(false);
    FillResult(mgrLap->time());
    RequestAdventureFail::RequestInfo(
        {this, [this](bool, bool retry, int coin, CheckedPtr<Dict> reply) { OpenFailPanel(retry, coin, reply); }});
}

void GameModeAdventure::OpenFailPanel(bool retry, int coin, CheckedPtr<Dict> reply) {
    const auto panel = InGamePanelControl::OpenPanel(TYPE_POPUP::gameFailStage).As<PanelGameFailStage>();
    if (panel) panel->Init(retry, coin, reply);
}

void GameModeAdventure::FillResult(float seconds) {
    const ParamControl& car = ctlCarParam();
    const int greatSigns = static_cast<int>(mgrTrack->greatSigns().size());
    DGameResult& result = *Game.result;
    result.Init(car.CalcFinalScore(mgrScore->score(), mgrLap->bonusScore(), greatSigns), seconds, mgrScore->coin(),
                car.GetRemainHeartNum());
    result.star = StarsFor(result.score(), G.LOBBY_ADV->stage->starMission);
    result.mission = mgrMission->result();
    result.AppendActionLog(ctlCar->ctlLogger->Save(isClear, std::to_string(G.stageId)));
    result.logCount = fmt::format("{},{}", ctlCar->ctlLogger->GetCountEx(), result.comboMax);
    if (ctlCar->ghostRec && ctlCar->ghostRec->isAvailable) ctlCar->ghostRec->ClearData();
}

// The result covers the stage by now.
void GameModeAdventure::OnEndOpeningWholePopup(const EUIEvent& e) {
    if (e.popupType != TYPE_POPUP::gameClearStage && e.popupType != TYPE_POPUP::gameFailStage) return;
    CTSTween::Clear();
    ctlBaseUI->DestroyWithoutTween();
    mgrTrack->DestroyTrack();
    ctlCar->Destroy();
}
