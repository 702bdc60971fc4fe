// The lobby's crazy part: the chapter under way as an island of stones in magma, with the player's car on the next
// stage. While it is locked a volcano holds its place. The lobby's start-up asks for the acts.
#pragma once

#include "engine/ui/Tweeners.h"
#include "lobby/crazymap/acts/CrazyUnlockActor.h"
#include "lobby/parts/LobbyIslandMgr.h"
#include "model/CheckedPtr.h"

class ItemStageMapBlock;
struct DMap;
struct EUIEvent;

class LobbyCrazyMgr final : public LobbyIslandMgr {
public:
    // Below the part object. A map of before the stones has its chest among the decorations.
    static constexpr char REWARD_OBJ_PATH[] = "CrazyMap/_Moving/Moving_5/P_a00_Btn_CrazyChest";
    static constexpr char REWARD_OBJ_PATH_OLD[] = "CrazyMap/_Deco/P_a00_Btn_CrazyChest";
    static constexpr char CRAZY_MAP_BOTTOM_OBJ_PATH[] = "CrazyMap/_Deco/P_a00_Magma_Top";

    /// Once; it builds the first island. `onComplete` runs when that stands.
    void Init(Ref<Object> uiRoot, CheckedPtr<DMap> map, int stageIdForPlimboPos, Ref<engine::Camera> camera,
              Action onComplete);
    /// Replaces the island, which takes a few frames.
    void CreateCrazyMap(CheckedPtr<DMap> map, int stageIdForPlimboPos, Action onComplete);

    void HideCharacter();

    /// Hops on from the stage before, and opens the ready panel.
    void PlayGameReadyAct(Action onEnd);
    void PlayCompleteAct(Action onEnd);
    /// After `HideCharacter`. With `gameReady` the ready panel opens at the end.
    void PlayFailAct(bool gameReady, Action onEnd);
    void PlayUnlockAct();

    /// Without a key, the key panel comes first.
    void OpenReadyPopup();

    // Of the present lobby's island.

    /// Its markers, in the order of the path.
    static std::vector<Ref<ItemStageMapBlock>> GetPathList();
    static Ref<Object> GetCharacter();

private:
    void OnComplete_BuildCrazyMap(Ref<Object> root);
    void ShowVolcano();
    void ShowChapterName(bool hasIsland);
    void InitObjectButtons();
    void InitBlockMover();

    void OnClick_CrazyWorld();
    void OnClick_RewardObject();
    void OnClickCharacter(const EUIEvent&) { OpenReadyPopup(); }
    void OnChangeLobbyScene(const EUIEvent& change);
    void OnClosePanelCrazyWorld(const EUIEvent& closing);

    static Ref<LobbyCrazyMgr>& instance();

    Ref<engine::TweenPosition> chapterNameTween_;
    Ref<CharacterOnCrazyMap> character_;
    Ref<CrazyMapBlockMover> crazyMapBlockMover_;
    Ref<CrazyUnlockActor> unlockActor_;
    CrazyUnlockChecker newUnlockChecker_;

    Ref<Object> crazyMap_;  // or the volcano

    // Of the build under way.
    int stageIdForPlimboPos_ = 0;
    Action onComplete_;
};
