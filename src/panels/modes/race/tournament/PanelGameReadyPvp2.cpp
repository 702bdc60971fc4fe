#include "panels/modes/race/tournament/PanelGameReadyPvp2.h"

#include "model/records/Reading.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "ui/PopupControl.h"

void PanelGameReadyPvp2::InitPanel() {
    autoStartTween = false;
    widRound->SetActive(false);
    widTournamentTree->Hide();
    widTournamentWait->Hide();
    BasePanel::InitPanel();
    RequestTournament();
    StartTweenDelay();
}

void PanelGameReadyPvp2::RequestTournament() {
    const auto afterOpening = [this](Action action) {
        DoAfterTweenCompleted([action] {
            PopupControl::ToggleMiniLoadingPopup(false);
            action();
        });
    };
    const auto onReply = [=, this](const Dict& reply) {
        afterOpening([this, tournament = reply["tournament"].AsDict()] { ShowTournament(tournament); });
    };
    const auto onError = [=, this](TYPE_ERROR_MSG) { afterOpening({this, &PanelGameReadyPvp2::Close}); };
    PopupControl::ToggleMiniLoadingPopup(true);
    GSApi::impl().PrepareRace2Mode({this, onReply}, {this, onError});
}

void PanelGameReadyPvp2::ShowTournament(const Dict& tournament) {
    const bool isClosed = tournament["closed"].AsFlag();
    widRound->SetActive(!isClosed);
    if (isClosed) {
        widTournamentWait->Init(tournament, {this, &PanelGameReadyPvp2::OnClick_Start});
        widTournamentTree->Hide();
        return;
    }
    const std::string round = GSApi::local().GetTournamentTitle(tournament["step"].AsInt());
    for (const Ref<engine::Label>& label : lblRound) label->SetText(round);
    widTournamentTree->Init(tournament);
    widTournamentWait->Hide();
}
