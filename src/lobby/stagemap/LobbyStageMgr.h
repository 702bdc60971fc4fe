// The lobby's adventure part: one chapter as an island, with the player's car on one of its stages. A tap on a reached
// stage drives the car there and opens the ready panel. The lobby's start-up asks for the acts.
#pragma once

#include "engine/ui/Tweeners.h"
#include "lobby/parts/LobbySceneMgrBase.h"
#include "lobby/stagemap/map/LobbyStageMapBlock.h"

class AdvClearRewardActor;
class ObjectButton;
class ReactionObjOnStageMapMgr;
class StageMapFriendInfoManager;
struct DMap;
struct EUIEvent;

class LobbyStageMgr : public LobbySceneMgrBase {
public:
    /// Once; it builds the first map.
    void Init(int stageID, Ref<Object> uiRoot, const DMap& map, Ref<engine::Camera> camera, Action onComplete);
    /// Replaces the map, which takes a few frames.
    void CreateStageMap(int characterStageID, const DMap& map, Action onComplete);

    void SetActive(bool enabled) override;
    void OnClick(Vec2 screenPos) override;

    // The acts. Each blocks the input until it ends.

    /// Drives to the stage and opens the ready panel.
    void PlayGameReadyAct(int targetStageID, Action onEnd);
    /// Lights the newest stage up, then drives to the target.
    void PlayNewStageOpenAct(int targetStageID, bool openReadyPopup, Action onEnd);
    /// It closes the scene's loading overlay. The caller opens the ready panel, whatever `gameReady` says.
    void PlayAdvChapterClearAct(bool gameReady, Action onEnd);
    /// Opens the present on the stage that was played last.
    void PlayAct_AdvClearReward(Action onEnd);
    void PlayAct_FallNextRewardBox(float delay, Action onEnd);

    /// Without a key, the key panel comes first.
    void OpenPanel_GameReady();
    /// The first stage of the chapter on show stands for those outside it.
    static int ConvertToValidStageID(int stageID);

    void OnCreated() override;

private:
    void OnComplete_BuildStageMap(Ref<Object> stageMap, StageBlocks stageBlockList);
    void InitWorldButton();
    void OnClick_StageWorld();
    void OnChangeLobbyScene(const EUIEvent& change);
    void OnMoveCharacterOnStageMapTo(const EUIEvent& request);

    const LobbyStageMapBlock& NearestBlock(int stageID) const;
    /// The input must be blocked; the arrival frees it.
    void MoveCharacter(const LobbyStageMapBlock& target, bool openReadyPopup, Action onEnd = {});
    void OnCharacterMoveEnd(int stageID);
    Routine OpenNewStage(int targetStageID, bool openReadyPopup, Action onEnd);

    Ref<Object> stageRoot_;  // the part's interface
    Ref<engine::TweenPosition> chapterNameTween_;
    Ref<Object> stageSelectionEffect_;  // a template
    Ref<AdvClearRewardActor> advClearRewardActor_;

    // Of the build under way.
    int characterStageID_ = 0;
    Action onComplete_;

    // These go with the map.
    Ref<Object> stageMap_;
    StageBlocks stageBlockList_;
    Ref<ObjectButton> objBtnWorldStage_;
    Ref<StageMapFriendInfoManager> friendInfoManager_;
    Ref<ReactionObjOnStageMapMgr> reactionObj_;
};
