/*
 * Adds the adventure's mission, stars and server reports to a scored run. On the way to a clear,
 * `Finish` enters the last mission scores and `ReportClear` ends the run and sends the request,
 * whose response `OpenClearPanel` waits for. A failure needs no such wait, since its panel is
 * opened from the reply's own callback.
 */
#include "play/modes/GameModeAdventure.h"

#include "model/G.h"
#include "model/records/DAdventureLobby.h"
#include "panels/modes/result/adventure/PanelGameClearAdv.h"
#include "panels/modes/result/adventure/PanelGameFailStage.h"
#include "play/Game.h"
#include "play/car/params/ParamControl.h"
#include "play/score/MissionManager.h"
#include "server/requests/RequestAdventureResult.h"
#include "ui/InGamePanelControl.h"
#include "ui/PopupControl.h"
#include "ui/ingame/coach/InGameTutorialControl.h"
#include "ui/ingame/coach/InGameTutorialFocusPosControl.h"

namespace {

// The thresholds must ascend. The search starts at the top and steps down while the score is too
// low: 250 against 100, 200, 300 fails 300, meets 200 and gives 2. A score equal to a threshold
// earns its star, and an empty list gives 0.
int StarsFor(int score, const std::vector<int>& thresholds) {
    int stars = static_cast<int>(thresholds.size());
    while (stars > 0 && score < thresholds[stars - 1]) --stars;
    return stars;
}

}  // namespace

void GameModeAdventure::InitScene() {
    GameModeScored::InitScene();
    // Listens before the track starts to build, which is the last step of a mode's setup.
    G.ED->AddEventListener(PlimboEventType::REVIVE, this, &GameModeAdventure::OnEvent_Revive);
    InitGameScene();

    TrackStart("KEY_1", fmt::format("ADV_{}", G.LOBBY_ADV->stage->id));
    InGameTutorialControl::instance().ResetId();
    if (InGameTutorialFocusPosControl::IsTutorialStage()) InGameTutorialFocusPosControl::Create()->Init();
}

void GameModeAdventure::InitControls() {
    GameModeScored::InitControls();
    mgrMission->Init(G.LOBBY_ADV->stage->mission);
}

void GameModeAdventure::TrackTime(int seconds) {
    mgrMission->TrackMissionScore(TYPE_ADVENTURE_MISSION::timeTotal, METHOD_MISSION_SCORE::reset, seconds);
}

void GameModeAdventure::Finish(int seconds) {
    // A goal reached after the run is over must not change the mission scores or finish a second
    // time.
    if (isOver()) return;
    TrackTime(seconds);
    mgrMission->TrackMissionScore(TYPE_ADVENTURE_MISSION::heartRemain, METHOD_MISSION_SCORE::reset,
                                  ctlCarParam().GetRemainHeartNum());
    // Called last, so that whatever it sets off finds the time and the hearts already entered.
    GameModeScored::Finish();
}

void GameModeAdventure::ReportClear(float seconds) {
    EndInClear(seconds);
    RequestAdventureClear::Request();
}

// Waits at least until the end of the current frame, even if the response is already there, and
// goes on waiting for as long as there is none.
Routine GameModeAdventure::OpenClearPanel() {
    do {
        co_await engine::EndOfFrame();
    } while (!RequestAdventureClear::response);
    const auto panel = InGamePanelControl::OpenPanel(TYPE_POPUP::gameClearStage).As<PanelGameClearAdv>();
    // The cast is empty if the panel that opened is of another type.
    if (panel) panel->Init(*RequestAdventureClear::response);
}

void GameModeAdventure::ReportFailure() {
    RequestAdventureFail::RequestInfo(
        {this, [this](bool, bool retry, int coin, CheckedPtr<Dict> reply) { OpenFailPanel(retry, coin, reply); }});
}

// Virtual, so that a mode can show a failure in its own way while the report stays the same.
void GameModeAdventure::OpenFailPanel(bool retry, int coin, CheckedPtr<Dict> reply) {
    const auto panel = InGamePanelControl::OpenPanel(TYPE_POPUP::gameFailStage).As<PanelGameFailStage>();
    if (panel) panel->Init(retry, coin, reply);
}

void GameModeAdventure::FillResult(float seconds) {
    // The base fills in its part first; the stars are then worked out from the score in the
    // result.
    GameModeScored::FillResult(seconds);
    Game.result->star = StarsFor(Game.result->score(), G.LOBBY_ADV->stage->starMission);
    Game.result->mission = mgrMission->result();
}

bool GameModeAdventure::IsResultPanel(TYPE_POPUP type) const {
    return type == TYPE_POPUP::gameClearStage || type == TYPE_POPUP::gameFailStage;
}
