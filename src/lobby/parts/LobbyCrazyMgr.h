// The crazy island. There is no crazy mode yet, so it is always the volcano that holds the place of a chapter's map,
// and its acts end at once.
#pragma once

#include "lobby/parts/LobbyIslandMgr.h"
#include "model/CheckedPtr.h"

struct DMap;

class LobbyCrazyMgr final : public LobbyIslandMgr {
public:
    /// `onComplete` runs when the island stands.
    void Init(Ref<Object> uiRoot, CheckedPtr<DMap> map, int stageIdForPlimboPos, Ref<engine::Camera> camera,
              Action onComplete);
    void CreateCrazyMap(CheckedPtr<DMap> map, int stageIdForPlimboPos, Action onComplete);

    void HideCharacter();
    void PlayGameReadyAct(Action onEnd);
    void PlayCompleteAct(Action onEnd);
    void PlayFailAct(bool gameReady, Action onEnd);
    void OpenReadyPopup();
};
