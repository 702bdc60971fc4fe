// The entry object of the lobby. It holds the managers of the parts, and answers the wishes for another chapter, car or
// pet. What happens on the way in is planned in LobbyPlan.h and done by `LobbyStartUp`; `LobbyTouches` routes the
// input.
#pragma once

#include "scenes/BaseScene.h"
#include "server/requests/ChapterInfoRequest.h"

class LobbyCommonMgr;
class LobbyCrazyMgr;
class LobbyHomeMgr;
class LobbyRaceMgr;
class LobbySceneChanger;
class LobbyStageMgr;
struct EUIEvent;

class SceneLobby : public BaseScene {
public:
    static constexpr Vec3 CHARACTER_SCALE{2};  // of the cars, the pets and the pumpkin on the maps

    void OnCreated() override;
    void InitScene() override;

    /// A failure leads to the title.
    void RequestChapterInfo(int advChapterID, int crazyChapterID, Action onSuccess);
    /// Shows a chapter with the car on that stage, or else on its first.
    void CreateStageMap(int chapterID, int stageID, Action onEnd);

    Ref<Object> uiRoot;
    LobbySceneType curSceneType = LobbySceneType::None;

    // None until the start-up has come to them.
    Ref<LobbyHomeMgr> HomeMgr;
    Ref<LobbyStageMgr> StageMgr;
    Ref<LobbyCrazyMgr> CrazyMgr;
    Ref<LobbyRaceMgr> RaceMgr;
    Ref<LobbyCommonMgr> CommonMgr;
    Ref<LobbySceneChanger> sceneChanger;

private:
    void AddListeners();
    void OnChangeLobbyScene(const EUIEvent& change);
    void OnClickStageChapter(const EUIEvent& choice);
    void OnClickCrazyChapter(const EUIEvent& choice);
    void OnRequestCreatingCrazyMap(const EUIEvent& choice);
    void OnSuccess_CrazyInfoRequest(CheckedPtr<DMap> crazyMap);
    void OnChangedCPE(const EUIEvent& change);

    ChapterInfoRequest request_;
};
