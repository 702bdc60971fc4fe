#include "panels/modes/race/ready/RaceReadyPanels.h"

#include "flow/tutorial/TG.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/records/DRaceLobby.h"
#include "play/StageStart.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"

void PanelGameReadyRace::InitPanel() {
    PanelGameReadyBase::InitPanel();
    lblStageGoal->SetText(std::to_string(G.LOBBY_RAC->score));
}

void PanelGameReadyRace::OnShow() {
    G.DispatchEvent(EventCreator::OpenRaceReadyPopup());
}

void PanelGameReadyRace::HandleRequestGameReady(const Dict& reply) {
    PanelGameReadyBase::HandleRequestGameReady(reply);
    InitBooster();
}

void PanelGameReadyRace::StartGame(const Dict& reply) {
    StartRaceFrom(reply);
}

void PanelGameReadyPvp2B::Init(TYPE_PVP pvpType, std::string rtid) {
    pvpType_ = pvpType;
    rtid_ = std::move(rtid);
}

void PanelGameReadyPvp2B::InitPanel() {
    PanelGameReadyRace::InitPanel();
    lblTitle->SetText(GSApi::local().GetTournamentTitle());
    tweenVS->ResetToBeginning();
    tweenVS->PlayForward();
}

void PanelGameReadyPvp2B::RequestGameReady(OnReply onReply, OnError onError) {
    GSApi::impl().PrepareRace2Mode(onReply, onError);
}

void PanelGameReadyPvp2B::RequestGameStart(OnReply onReply, OnError onError) {
    DRequestParam rp;
    rp.Add("raceType", static_cast<int>(pvpType_));
    rp.Add("rtid", rtid_);
    rp.Add("boost", OrderBoosters("RAC2"));
    GSApi::impl().StartRace2Mode(rp, onReply, onError);
}

void PanelGameReadyPvp5B::SetLeague(int leagueId) {
    leagueId_ = leagueId;
    lblTitle->SetText(GSApi::local().GetLeagueTitle());
    imgTrophy->SetSpriteName(GSApi::local().GetLeagueIcon());
    tweenTrophy->ResetToBeginning();
    tweenTrophy->PlayForward();
}

// Without the tween: the opener may put its own page back at once.
void PanelGameReadyPvp5B::Close() {
    if (isStarting()) return;
    Clear();
    DestroyWithoutTween();
    std::exchange(onClose, {})(true);
}

void PanelGameReadyPvp5B::OnClick_Start() {
    if (!isAwaitingChoice()) return;
    PrepareStartGame();
    std::exchange(onClose, {})(false);
}

void PanelGameReadyPvp5B::InitPanel() {
    SetOnClose({});  // an earlier opener's, when the server has refused that race
    PanelGameReadyRace::InitPanel();
    SetLeague(1);
}

void PanelGameReadyPvp5B::RequestGameReady(OnReply onReply, OnError onError) {
    GSApi::impl().PrepareRace5Mode(onReply, onError);
}

void PanelGameReadyPvp5B::HandleRequestGameReady(const Dict& reply) {
    PanelGameReadyRace::HandleRequestGameReady(reply);
    TG::OpenFlowTutorial(TG::TUTO_FLOW::guideRaceReadyStart);
}

void PanelGameReadyPvp5B::RequestGameStart(OnReply onReply, OnError onError) {
    DRequestParam rp;
    rp.Add("league", leagueId_);
    rp.Add("boost", OrderBoosters("RAC5"));
    GSApi::impl().StartRace5Mode(rp, onReply, onError);
}
