#include "lobby/parts/LobbyRaceMgr.h"

void LobbyRaceMgr::Init(Ref<Object> uiRoot, Ref<engine::Camera> camera) {
    InitIsland(LobbySceneType::Race, LOCK_NAV::Race, uiRoot, camera);
    InitObjectBtn({"LobbyPart_Race/UI/P_a00_Btn_Pvp2", "Center/BtnPvp2"}, {this, &LobbyRaceMgr::OnClick_Vs});
    InitObjectBtn({"LobbyPart_Race/UI/P_a00_Btn_Pvp5", "Center/BtnPvp5"}, {this, &LobbyRaceMgr::OnClick_Race});

    const Object& grid = *object().FindChild("LobbyPart_Race/UI/P_RacePlimboPet/AniBase");
    SeatPlayer(grid.FindChild("Dummy_Cha/PivotPlimbo"), grid.FindChild("Dummy_Pet001/PivotPet"));
}

void LobbyRaceMgr::OnClick_Vs() {
    SayComingSoon();
}

void LobbyRaceMgr::OnClick_Race() {
    SayComingSoon();
}
