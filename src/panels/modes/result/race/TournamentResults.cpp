/*
 * Fills the panel of a won tournament race and opens the tournament's reward once the ceremony is
 * over. InitResult keeps that reward in tournamentRewards_ for OnEndAllAct, which opens nothing
 * when the list is empty.
 */
#include "panels/modes/result/race/TournamentResults.h"

#include "model/G.h"
#include "model/records/DUserMe.h"
#include "model/records/Reading.h"
#include "panels/modes/result/race/RaceOrder.h"
#include "panels/rewards/confirm/PanelTournamentRewardConfirm.h"
#include "ui/PopupControl.h"
#include "ui/widgets/WidgetUtil.h"

void PanelGameClearRace2::InitResult(const Dict& json) {
    PanelGameResultRace2::InitResult(json);
    std::vector<DReward> prizes;
    if (Reading::Read(json, "rewardGame", prizes)) resultReward->Init(prizes);
    Reading::Read(json, "rewardTournament", tournamentRewards_);
    ShowStep(Reading::ReadOr(Reading::Section(json, "tournament"), "step", 0));

    const auto ghosts = RaceOrder::Ghosts();
    widUsers.at(0)->Init(*G.ME, true);
    // Without a ghost there is no rival to show, so the second widget is hidden and not filled.
    widUsers.at(1)->object().SetActive(!ghosts.empty());
    if (!ghosts.empty()) widUsers[1]->Init(*ghosts.front(), true);
}

void PanelGameClearRace2::OnEndAllAct() {
    PanelGameResultRace2::OnEndAllAct();
    if (tournamentRewards_.empty()) return;
    const auto panel = PopupControl::OpenPopup<PanelTournamentRewardConfirm>(TYPE_POPUP::clearRewardRace2);
    if (panel) panel->Init(tournamentRewards_);
}

void PanelGameClearRace2::ShowStep(int step) {
    constexpr int Final = 4;
    // The whole-number division gives 0 for steps 1 to 3 and 1 for step 4, the cup. A missing step
    // reads as 0 and gives -1, which is no item's index.
    const bool isKnown = step >= 1 && step <= Final;
    WidgetUtil::ToggleItems(widMent, isKnown ? step / Final : -1, true);
    WidgetUtil::ToggleItems(widNextRound, isKnown ? step - 1 : -1, true);
}
