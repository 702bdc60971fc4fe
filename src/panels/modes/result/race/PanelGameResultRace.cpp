/*
 * Fills a race's result panel from the server's reply and leads the player on to the lobby or the
 * next race. Fill has the subclass build its 3D models, fills the shared widgets, lets the
 * subclass add its own through InitResult and then calls InitAct. The tournament and the league
 * differ in their models, in what InitResult adds and in the flag in G that a retry sets.
 */
#include "panels/modes/result/race/PanelGameResultRace.h"

#include "flow/tutorial/TG.h"
#include "model/G.h"
#include "model/records/DRaceLobby.h"
#include "model/records/DUserMe.h"
#include "model/records/Reading.h"
#include "panels/modes/result/race/RaceOrder.h"
#include "scenes/SceneChanger.h"
#include "ui/widgets/WidgetUtil.h"

using Reading::ReadOr;

void PanelGameResultRace::Init(const Dict& json, bool isClear) {
    // The lambda takes json by value, since the caller's reference may not last until the delay is
    // over.
    StartTweenDelay([=, this] { Fill(json, isClear); });
}

void PanelGameResultRace::InitPanel() {
    AddClick(btnRetry, &PanelGameResultRace::OnClick_Retry);
    if (btnShare) {
        btnShare->Init(placeName());
        btnShare->onCloseSharePopup = {this, &PanelGameResultRace::ShowModels};
    }
    ResultHost::InitPanel();
}

void PanelGameResultRace::GoToLobby() {
    SceneChanger::ChangeIntoLobby(LobbySceneType::Race);
}

void PanelGameResultRace::LeaveForReady(bool& note) {
    // The flag is held by reference until go runs, so it must outlive this call, as the fields of
    // G do. It is set before the scene changes, so that it is already up when the lobby loads.
    const auto go = [this, &note] {
        note = true;
        GoToLobby();
    };
    Leave({this, go});
}

void PanelGameResultRace::Fill(const Dict& json, bool isClear) {
    InitModels();
    rank->Init(isClear);
    resultCoin->Init(ReadOr(json, "coin", 0));
    if (rewardAd) rewardAd->Init(json);
    if (rankPoint) InitRankPoint(json);
    InitResult(json);
    InitAct();
    SetMood();
}

void PanelGameResultRace::InitRankPoint(const Dict& json) {
    // With 1200 points before and 1230 now, the widget gets 1200 and 30. Once the week has ended
    // it gets the present total alone.
    const int before = G.ME->rankPointBeforeRace, now = G.ME->racScore;
    const bool hasWeekEnded = ReadOr(json, "resetPeriod", 0) == 1;
    hasWeekEnded ? rankPoint->Init(now) : rankPoint->Init(before, now - before);
}

void PanelGameResultRace::SetModelsActive(bool active) {
    for (const auto& view : models()) view->SetActive(active);
}

// The tournament

void PanelGameResultRace2::OnClick_Retry() {
    LeaveForReady(G.openReadyPopupRace2);
}

std::vector<Ref<Base3DView>> PanelGameResultRace2::models() const {
    // Built from iterators, because a vector of derived views does not convert to a vector of base
    // views by itself.
    std::vector<Ref<Base3DView>> views(plimboList.begin(), plimboList.end());
    views.insert(views.end(), petList.begin(), petList.end());
    return views;
}

void PanelGameResultRace2::InitModels() {
    // These are borrowed pointers, so ghosts stays in scope until both calls below are done. The
    // player goes in first, as InitPlimbos gives index 0 his clip.
    std::vector<const DUser*> racers{G.ME.get()};
    const auto ghosts = RaceOrder::Ghosts();
    for (const auto& ghost : ghosts) racers.push_back(ghost.get());

    InitPlimbos(racers);
    InitPets(racers);
}

void PanelGameResultRace2::InitPlimbos(const std::vector<const DUser*>& racers) {
    for (size_t i = 0; i < std::min(racers.size(), plimboList.size()); ++i) {
        plimboList[i]->CreateModel(racers[i]->carMid);
        plimboList[i]->SetAnimation(i == 0 ? myClip_ : rivalsClip_);
    }
}

void PanelGameResultRace2::InitPets(const std::vector<const DUser*>& racers) {
    for (size_t i = 0; i < std::min(racers.size(), petList.size()); ++i) petList[i]->CreateModel(racers[i]->petMid);
}

void PanelGameResultRace2::InitResult(const Dict&) {
    TG::SetTutorialFlag_Game(static_cast<int>(TG::TUTO_FLOW::guideRace2Played));
    result->Init();
}

// The league

void PanelGameResultRace5::OnClick_Retry() {
    LeaveForReady(G.openReadyPopupRace5);
}

std::string PanelGameResultRace5::placeName() const {
    return G.LOBBY_RAC->stage->leagueName;
}

std::vector<Ref<Base3DView>> PanelGameResultRace5::models() const {
    return {characterViewList.begin(), characterViewList.end()};
}

void PanelGameResultRace5::InitModels() {
    const std::vector<int> models = GetModelIdListByRankOrder();
    // The shorter list sets the limit, so a view beyond the last id gets no model here.
    for (size_t i = 0; i < std::min(models.size(), characterViewList.size()); ++i) {
        characterViewList[i]->CreateModel(models[i]);
    }
    SetCharacterAni();
}

void PanelGameResultRace5::InitResult(const Dict&) {
    TG::SetTutorialFlag_Game(static_cast<int>(TG::TUTO_FLOW::guideRace5Played));
    const int place = RaceOrder::MyPlace();
    myRank->Init(place);
    // Places count from 1 and the lights from 0, so the third place gives index 2.
    WidgetUtil::ToggleItems(podiumLightList, place - 1, true);
}
