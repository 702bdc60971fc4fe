#include "lobby/parts/LobbyRaceMgr.h"

#include "constants/TemplateUtil.h"
#include "lobby/buttons/NoticeObjectButton.h"
#include "model/G.h"
#include "model/records/DRaceLobby.h"
#include "panels/modes/ready/PanelGameReadyControl.h"
#include "scenes/FuncUtil.h"
#include "ui/PopupControl.h"

namespace {

constexpr std::array<std::string_view, LobbyRaceMgr::TOP_RANK_COUNT> PodiumPlaces{
    "Podium02/001/Pivot", "Podium03/002/Pivot", "Podium/003/Pivot"};

/// Two cars alike do not perform alike.
const char* PodiumClip(int carMid, int nth) {
    constexpr int CarWithoutCheer = 35;
    constexpr const char* clips[] = {"Clear", "Pause", "Run", "Run"};
    return clips[nth + (carMid == CarWithoutCheer ? 1 : 0)];
}

}  // namespace

void RaceTopRankInfoManager::Init(const std::vector<CheckedPtr<DUser>>& users, const std::vector<Ref<Object>>& points,
                                  Ref<engine::Camera> targetCam) {
    for (size_t i = 0; i < users.size(); ++i) {
        StageMapFriendInfo& portrait = *userInfoList.at(i);
        portrait.object().SetActive(true);
        portrait.Init({}, users[i], points.at(i), targetCam);
    }
}

void LobbyRaceMgr::Init(Ref<Object> uiRoot, Ref<engine::Camera> camera) {
    InitIsland(LobbySceneType::Race, LOCK_NAV::Race, uiRoot, camera);
    InitTopRankPlimbos(*uiRoot->FindChild("Race"));
    InitObjectBtn<Race2ObjButton>({"LobbyPart_Race/UI/P_a00_Btn_Pvp2", "Center/BtnPvp2"},
                                  {this, &LobbyRaceMgr::OnClick_Vs});
    InitObjectBtn({"LobbyPart_Race/UI/P_a00_Btn_Pvp5", "Center/BtnPvp5"}, {this, &LobbyRaceMgr::OnClick_Race});
    InitObjectBtn({"LobbyPart_Race/UI/P_a00_Btn_PvpRank", ""}, {this, &LobbyRaceMgr::OnClick_Rank});

    const Object& grid = *object().FindChild("LobbyPart_Race/UI/P_RacePlimboPet/AniBase");
    SeatPlayer(grid.FindChild("Dummy_Cha/PivotPlimbo"), grid.FindChild("Dummy_Pet001/PivotPet"));
}

void LobbyRaceMgr::SetActive(bool enabled) {
    LobbyIslandMgr::SetActive(enabled);
    if (!enabled) return;
    for (const auto& [car, clip] : topRankerAniInfos_) {
        car->Stop();
        car->Play(clip);
    }
}

void LobbyRaceMgr::OnClick_Vs() {
    FuncUtil::CallIfConnectedInternet([] { PanelGameReadyControl::OpenRace2Select(); });
}

void LobbyRaceMgr::OnClick_Race() {
    FuncUtil::CallIfConnectedInternet([] { PopupControl::OpenPopup(TYPE_POPUP::gameRaceRank); });
}

// The server on the device sends no ranks along, so as a rule the podium waits for its first guests.
void LobbyRaceMgr::InitTopRankPlimbos(const Object& raceRoot) {
    const Object& podium = *object().FindChild("LobbyPart_Race/UI/P_a00_Btn_PvpRank/AniModel");
    std::vector<Ref<Object>> places;
    for (const std::string_view path : PodiumPlaces) {
        places.push_back(podium.FindChild(path));
        places.back()->SetActive(false);
    }
    if (!isOpen()) return;

    std::vector<CheckedPtr<DUser>> users(G.LOBBY_RAC->ranks.begin(), G.LOBBY_RAC->ranks.end());
    users.resize(std::min<size_t>(users.size(), TOP_RANK_COUNT));
    std::vector<Ref<Object>> tags;
    for (size_t place = 0; place < users.size(); ++place) {
        AddTopRanker(places[place], users[place]->carMid);
        tags.push_back(places[place]->FindChild("../Tag"));
    }
    raceRoot.Get<RaceTopRankInfoManager>()->Init(users, tags, cam);
}

void LobbyRaceMgr::AddTopRanker(Ref<Object> place, int carMid) {
    const Ref<Object> car = PutUnit(place, TemplateUtil::GetCarModel(carMid, TYPE_CP_MODEL::panel));
    place->SetActive(true);
    topRankerAniInfos_.push_back({car->GetBelow<engine::ClipPlayer>(), PodiumClip(carMid, topRankerCars_[carMid]++)});
}
