#pragma once

#include "model/G.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DReward.h"
#include "model/settings/UserStorage.h"
#include "scenes/SceneChanger.h"

/// As a result panel does, after a run on that stage.
inline void ComeBackFrom(int stage, std::initializer_list<bool*> notes, bool withPresent = false) {
    G.LOBBY_ADV->InitStage(stage);
    UserStorage::Game::lastPlacedStageId.Set(stage);
    UserStorage::Game::lastPlayedStageId.Set(stage);
    for (bool* note : notes) *note = true;
    if (withPresent) G.advClearReward = MakeChecked<DReward>(Dict{{"rt", 1}, {"rp", 0}, {"ra", 500}});
    SceneChanger::ChangeIntoLobby(LobbySceneType::Stage);
}
