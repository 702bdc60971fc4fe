#include "Rooms.h"
#include "lobby/parts/LobbyCommonMgr.h"
#include "lobby/parts/LobbyCrazyMgr.h"
#include "lobby/parts/LobbyHomeMgr.h"
#include "lobby/parts/LobbyRaceMgr.h"
#include "lobby/parts/LobbySceneChangeCharacterAct.h"
#include "lobby/parts/LobbySceneChanger.h"

void Rooms::LobbyParts() {
    using engine::RegisterComponents;
    RegisterComponents<LobbySceneChanger, LobbySceneChangeCharacterAct, LobbyCoin, LobbyPlimstal>();
    RegisterComponents<LobbyCommonMgr, LobbyHomeMgr, LobbyCrazyMgr, LobbyRaceMgr>();
    RegisterComponents<RaceTopRankInfoManager, LobbyRacePumpkinLookat>();
}
