// Carries out the plan of a way into the lobby, a step a frame. A step ends by calling the next, often only once a
// panel has closed or an act is over; between two steps the input is blocked.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"
#include "lobby/scene/LobbyPlan.h"
#include "model/enums/Screens.h"

class SceneLobby;

class LobbyStartUp : public Component {
public:
    /// The first step runs inside this call. The last is followed by COMPLETE_LOBBY_INIT_ALL.
    void Begin(LobbyPlan plan);

private:
    void PlayNextInitSchedule();
    void Run(LobbyStep step);
    Action next() { return {this, &LobbyStartUp::PlayNextInitSchedule}; }

    void InitStep_StageMap();
    void InitStep_CrazyMap();
    void CreateCrazyMap(int stageID);
    void InitStep_SceneManagers();
    void InitStep_SceneChanger();
    void InitStep_MarkFailedCrazyStage();
    void InitStep_CloseLoading();
    void InitStep_AnnounceInit();

    void InitStep_ClearYesterdayNoticeIDs();
    void InitStep_OpenmonthlyReward();
    void InitStep_OpenNotice();
    void InitStep_OpenLeagueRestart();
    void InitStep_CheckTutorials();
    void InitStep_ChapterTutorial();

    void InitStep_PlayGameReadyAct();
    void OpenRacePanel(TYPE_POPUP type);
    /// Half a second later, so that the player has seen where they are; then the next step.
    void OpenAfterAGlance(Action open);
    void TurnTo(LobbySceneType part);

    Ref<SceneLobby> lobby_;
    LobbyPlan plan_;
    size_t stepsBegun_ = 0;
};
