/*
 * Works through a plan's list of steps: some build the maps and managers and store them in
 * `SceneLobby`, others open panels that may be due or play an act on a map. `Run` turns a step
 * into a call, and the code that does the work calls `PlayNextInitSchedule` once it has finished,
 * directly or through the callback from `next()`. The plan and the count of begun steps are
 * carried from step to step. Steps that use a manager rely on an earlier step having created it.
 */
#include "lobby/scene/LobbyStartUp.h"

#include "engine/render/Camera.h"
#include "flow/login/GSStatus.h"
#include "flow/tutorial/TG.h"
#include "lobby/crazymap/map/CrazyMapHolderManager.h"
#include "lobby/openers/DailyOpeners.h"
#include "lobby/openers/LeagueOpeners.h"
#include "lobby/parts/LobbyCommonMgr.h"
#include "lobby/parts/LobbyCrazyMgr.h"
#include "lobby/parts/LobbyHomeMgr.h"
#include "lobby/parts/LobbyRaceMgr.h"
#include "lobby/parts/LobbySceneChanger.h"
#include "lobby/scene/ClearRewardSteps.h"
#include "lobby/scene/SceneLobby.h"
#include "lobby/stagemap/LobbyStageMgr.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DCrazyLobby.h"
#include "model/records/DNoticeList.h"
#include "model/records/DUserMe.h"
#include "model/records/DVisit.h"
#include "panels/system/notices/SmallNotices.h"
#include "scenes/FuncUtil.h"
#include "ui/PopupControl.h"

namespace {

// The child must exist at that path, since the result of the search is used at once. A manager
// that is already there is taken instead of a second one being added.
template <class Manager>
Ref<Manager> ManagerAt(Object& lobby, std::string_view path) {
    return lobby.FindChild(path)->GetOrAdd<Manager>();
}

// Ends the start-up, both when the list has run out and when a tutorial cuts it short.
void AnnounceEnd() {
    G.DispatchEvent(EventCreator::CompleteLobbyInitAll());
}

// The stage, crazy, home and race managers are all given this one camera.
Ref<engine::Camera> CameraOf(Object& lobby) {
    return lobby.FindChild("SceneChanger/CamPivot/Cam")->Get<engine::Camera>();
}

}  // namespace

void LobbyStartUp::Begin(LobbyPlan plan) {
    lobby_ = object().Get<SceneLobby>();
    plan_ = std::move(plan);
    // The count moves on before the step runs, so a step that finishes at once already finds the
    // second one next. `at` throws on a plan without steps.
    Run(plan_.steps.at(stepsBegun_++));
}

void LobbyStartUp::PlayNextInitSchedule() {
    // With three steps, `Begin` brings the count to 1 and two calls here bring it to 3; the third
    // call finds nothing left and announces the end.
    if (stepsBegun_ == plan_.steps.size()) return AnnounceEnd();
    const LobbyStep step = plan_.steps[stepsBegun_++];
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    // Waiting for the end of the frame keeps steps that finish at once from nesting in each
    // other's calls. The block is lifted before the step runs, so a step that needs one has to
    // open its own.
    After(engine::EndOfFrame(), [this, step] {
        PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
        Run(step);
    });
}

// Each step has to lead to one call of `PlayNextInitSchedule`: without it the start-up stands
// still, with two of them two steps would run side by side. The exception is a tutorial in
// `CheckTutorials`, which ends the start-up. A new `LobbyStep` needs a case here, because there is
// no default to carry the chain on.
void LobbyStartUp::Run(LobbyStep step) {
    SceneLobby& lobby = *lobby_;
    switch (step) {
        case LobbyStep::RequestChapters:
            return lobby.RequestChapterInfo(plan_.advChapterID, plan_.crazyChapterID, next());
        case LobbyStep::StageMap: return InitStep_StageMap();
        case LobbyStep::CrazyMap: return InitStep_CrazyMap();
        // Puts the car on the stage that was completed, so this step needs `completeInfo` to be
        // set.
        case LobbyStep::CompleteCrazyMap: return CreateCrazyMap(DCrazyLobby::completeInfo->stageID);
        case LobbyStep::SceneManagers: return InitStep_SceneManagers();
        case LobbyStep::SceneChanger: return InitStep_SceneChanger();
        case LobbyStep::MarkFailedCrazyStage: return InitStep_MarkFailedCrazyStage();
        case LobbyStep::CloseLoading: return InitStep_CloseLoading();
        case LobbyStep::AnnounceInit: return InitStep_AnnounceInit();

        case LobbyStep::ClearYesterdayNoticeIDs: return InitStep_ClearYesterdayNoticeIDs();
        case LobbyStep::OpenMonthlyReward: return InitStep_OpenmonthlyReward();
        case LobbyStep::OpenAttend: return object().Get<LobbyAttendOpener>()->Open(lobby.uiRoot, next());
        case LobbyStep::OpenNotice: return InitStep_OpenNotice();
        case LobbyStep::OpenLeagueReward: return object().Get<LobbyLeagueRewardOpener>()->Open(next());
        case LobbyStep::OpenLeagueRestart: return InitStep_OpenLeagueRestart();

        case LobbyStep::AdvClearReward: return ClearRewardSteps::Show(lobby_, next());
        case LobbyStep::AdvClearRewardBeforeNextChapter: return ClearRewardSteps::ShowBeforeNextChapter(lobby_, next());
        case LobbyStep::CheckTutorials: return InitStep_CheckTutorials();
        case LobbyStep::ChapterTutorial: return InitStep_ChapterTutorial();

        case LobbyStep::PlayAdvReadyAct:
            TurnTo(LobbySceneType::Stage);
            return lobby.StageMgr->PlayGameReadyAct(plan_.targetStageID, next());
        case LobbyStep::PlayNewAdvStageOpenAct:
            return lobby.StageMgr->PlayNewStageOpenAct(plan_.targetStageID, plan_.gameReady, next());
        case LobbyStep::PlayAdvChapterClearAct: return lobby.StageMgr->PlayAdvChapterClearAct(plan_.gameReady, next());

        case LobbyStep::PlayCrazyCompleteAct:
            TurnTo(LobbySceneType::Crazy);
            return lobby.CrazyMgr->PlayCompleteAct(next());
        case LobbyStep::PlayCrazyFailAct:
            TurnTo(LobbySceneType::Crazy);
            return lobby.CrazyMgr->PlayFailAct(plan_.gameReady, next());
        case LobbyStep::OpenCrazyReady: return OpenAfterAGlance([this] { lobby_->CrazyMgr->OpenReadyPopup(); });
        case LobbyStep::PlayGameReadyAct: return InitStep_PlayGameReadyAct();
        case LobbyStep::OpenRaceRank: return OpenRacePanel(TYPE_POPUP::gameRaceRank);
    }
}

// Building.

void LobbyStartUp::InitStep_StageMap() {
    lobby_->StageMgr = ManagerAt<LobbyStageMgr>(object(), "Scenes/Pivot_Stage/Stage");
    // The map is dereferenced here, so the chapter must have been loaded before this step. The
    // next step waits until the map is built.
    lobby_->StageMgr->Init(plan_.stageID, lobby_->uiRoot, *G.LOBBY_ADV->map, CameraOf(object()), next());
}

void LobbyStartUp::InitStep_CrazyMap() {
    // Without a current stage the map is made with stage 0.
    if (!G.LOBBY_CRA->stage) return CreateCrazyMap(0);
    const int stageID = G.LOBBY_CRA->stage->id;
    const bool isFirstOfChapter = stageID % 10 == 1;
    // If the car is to walk on to stage 25, it starts on 24. Stage 21 has a remainder of 1 and
    // opens its chapter, so there the car starts on 21 itself, as 20 would lie on another map.
    CreateCrazyMap(plan_.crazyCarWalksOn && !isFirstOfChapter ? stageID - 1 : stageID);
}

void LobbyStartUp::CreateCrazyMap(int stageID) {
    lobby_->CrazyMgr = ManagerAt<LobbyCrazyMgr>(object(), "Scenes/Pivot_Crazy/Crazy");
    lobby_->CrazyMgr->Init(lobby_->uiRoot, G.LOBBY_CRA->map, stageID, CameraOf(object()), next());
}

// These managers take no callback in `Init`, so the step goes on by itself.
void LobbyStartUp::InitStep_SceneManagers() {
    lobby_->HomeMgr = ManagerAt<LobbyHomeMgr>(object(), "Scenes/Pivot_Home/Home");
    lobby_->HomeMgr->Init(lobby_->uiRoot, CameraOf(object()));
    lobby_->RaceMgr = ManagerAt<LobbyRaceMgr>(object(), "Scenes/Pivot_Race/Race");
    lobby_->RaceMgr->Init(lobby_->uiRoot, CameraOf(object()));
    lobby_->CommonMgr = ManagerAt<LobbyCommonMgr>(object(), "Common");
    lobby_->CommonMgr->Init(lobby_->uiRoot);
    PlayNextInitSchedule();
}

void LobbyStartUp::InitStep_SceneChanger() {
    lobby_->sceneChanger = ManagerAt<LobbySceneChanger>(object(), "SceneChanger");
    // From here on `LobbyTouches` finds a scene changer and begins to pass presses and drags on.
    lobby_->sceneChanger->Init(lobby_, G.lobbyBeginType);
    PlayNextInitSchedule();
}

// Uses the crazy manager, so a step that creates the crazy map has to come first.
void LobbyStartUp::InitStep_MarkFailedCrazyStage() {
    lobby_->CrazyMgr->HideCharacter();
    CrazyMapHolderManager::instance()->SetHolder(plan_.failedCrazyID);
    PlayNextInitSchedule();
}

void LobbyStartUp::InitStep_CloseLoading() {
    PopupControl::CloseLoadingPopup();
    // Does the announcing as well, so a plan with this step needs no `AnnounceInit` after it.
    InitStep_AnnounceInit();
}

void LobbyStartUp::InitStep_AnnounceInit() {
    lobby_->OnInitEnd();
    G.DispatchEvent(EventCreator::CompleteLobbyInit());
    PlayNextInitSchedule();
}

// What may be due.

void LobbyStartUp::InitStep_ClearYesterdayNoticeIDs() {
    if (G.VISIT->isFirstAccessDaily) {
        G.VISIT->Clear();
        DNoticeList::ClearBlockIds();
    }
    PlayNextInitSchedule();
}

void LobbyStartUp::InitStep_OpenmonthlyReward() {
    // The reward is taken out of `G` before the panel opens, so a later visit does not show it
    // again.
    const CheckedPtr<DReward> reward = std::exchange(G.monthlyReward, nullptr);
    if (!reward) return PlayNextInitSchedule();
    const auto panel = PopupControl::OpenPopup<PanelMonthlyReward>(TYPE_POPUP::monthlyReward);
    if (panel) panel->Init(*reward);
    GoOnAfter(panel, next());
}

void LobbyStartUp::InitStep_OpenNotice() {
    if (GSStatus::impl().IsReviewVersion()) return PlayNextInitSchedule();
    object().Get<LobbyNoticeOpener>()->Open(lobby_->uiRoot, next());
}

void LobbyStartUp::InitStep_OpenLeagueRestart() {
    const Ref<LobbyLeagueRestartOpener> opener = object().Get<LobbyLeagueRestartOpener>();
    const auto onEnd = [this, opener] {
        // The opener is asked only after it has finished, when the choice is known. The plan is
        // changed before the next step is fetched, so that step already comes from the changed
        // plan.
        if (opener->goesRacing) plan_.LeaveOutReadyPanels();
        PlayNextInitSchedule();
    };
    opener->Open({this, onEnd});
}

// A tutorial leads the player on by itself, so the steps that are left are dropped.
void LobbyStartUp::InitStep_CheckTutorials() {
    // Here the tutorial gets no callback, unlike in `InitStep_ChapterTutorial`, where the list
    // goes on afterwards.
    TG::OpenStageTutorial(G.ME->finalClearedStageId) ? AnnounceEnd() : PlayNextInitSchedule();
}

void LobbyStartUp::InitStep_ChapterTutorial() {
    const auto onEnd = [this] {
        // The ready panel waits for the tutorial to end, so the two do not cover each other.
        if (plan_.gameReady) lobby_->StageMgr->OpenPanel_GameReady();
        PlayNextInitSchedule();
    };
    TG::OpenStageTutorial(G.ME->finalClearedStageId, {this, onEnd});
}

// Back to a crazy run or a race.

void LobbyStartUp::InitStep_PlayGameReadyAct() {
    const bool isCrazy = plan_.readyPopupType == TYPE_POPUP::gameReadyCrazy;
    TurnTo(isCrazy ? LobbySceneType::Crazy : LobbySceneType::Race);
    // The crazy act calls the next step when it is over, while `OpenRacePanel` goes on by itself.
    // Each type other than `gameReadyCrazy` is treated as a race panel.
    isCrazy ? lobby_->CrazyMgr->PlayGameReadyAct(next()) : OpenRacePanel(plan_.readyPopupType);
}

void LobbyStartUp::OpenRacePanel(TYPE_POPUP type) {
    // The next step does not depend on the outcome of the connection check.
    OpenAfterAGlance([type] { FuncUtil::CallIfConnectedInternet([type] { PopupControl::OpenPopup(type); }); });
}

void LobbyStartUp::OpenAfterAGlance(Action open) {
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    After(engine::Seconds(0.5), [this, open] {
        // The block goes first, so that it does not lie over what `open` shows.
        // `PlayNextInitSchedule` sets its own again if there is a step left.
        PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
        open();
        PlayNextInitSchedule();
    });
}

// Needs the scene changer, so steps that turn must come after `SceneChanger`.
void LobbyStartUp::TurnTo(LobbySceneType part) {
    lobby_->sceneChanger->RotateToScene(part, true);
    lobby_->sceneChanger->ChangeScene(part);
}
