// The race island: the podium, the player's car and pet, and the toys of the tournament and the league. There are no
// races yet, so the podium stays empty and the toys say so.
#pragma once

#include "lobby/parts/LobbyIslandMgr.h"

class LobbyRaceMgr final : public LobbyIslandMgr {
public:
    void Init(Ref<Object> uiRoot, Ref<engine::Camera> camera);

    void OnClick_Vs();
    void OnClick_Race();
};
