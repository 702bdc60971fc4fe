// The tournament. The server says whether one runs, which shows the bracket, or the next is still to come.
#pragma once

#include "panels/modes/race/tournament/TournamentTree.h"
#include "panels/modes/race/tournament/TournamentWait.h"
#include "ui/common/PlainPanel.h"

class PanelGameReadyPvp2 : public PlainPanel {
public:
    /// Asks for the tournament once more.
    void OnClick_Start() { RequestTournament(); }

    static void Describe(auto& d) {
        PlainPanel::Describe(d);
        d.Field("widRound", &PanelGameReadyPvp2::widRound);
        d.Field("lblRound", &PanelGameReadyPvp2::lblRound);
        d.Field("widTournamentTree", &PanelGameReadyPvp2::widTournamentTree);
        d.Field("widTournamentWait", &PanelGameReadyPvp2::widTournamentWait);
        d.Operation("OnClick_Start", &PanelGameReadyPvp2::OnClick_Start);
    }

    Ref<Object> widRound;
    std::vector<Ref<engine::Label>> lblRound;  // all show the name of the round
    Ref<TournamentTree> widTournamentTree;
    Ref<TournamentWait> widTournamentWait;

protected:
    void InitPanel() override;

private:
    void RequestTournament();
    void ShowTournament(const Dict& tournament);
};
