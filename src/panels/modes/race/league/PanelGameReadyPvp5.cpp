#include "panels/modes/race/league/PanelGameReadyPvp5.h"

#include "flow/tutorial/TG.h"
#include "panels/modes/race/ready/RaceReadyPanels.h"
#include "panels/modes/ready/PanelGameReadyControl.h"
#include "scenes/FuncUtil.h"

void PanelGameReadyPvp5::InitPanel() {
    autoStartTween = false;
    AddClick(btnLeague1, &PanelGameReadyPvp5::OnClick_League1);
    AddClick(btnLeague2, &PanelGameReadyPvp5::OnClick_League2);
    AddClick(btnLeague3, &PanelGameReadyPvp5::OnClick_League3);
    widLockSilver->SetActive(!TG::IsOpen(LOCK_NAV::RaceSilver));
    widLockGold->SetActive(!TG::IsOpen(LOCK_NAV::RaceGold));
    Listen(PlimboEventType::CLICK_GAME_READY_BTN_RACE_BRONZE, &PanelGameReadyPvp5::OnClick_Tutorial);
    BasePanel::InitPanel();
    StartTweenDelay();
}

void PanelGameReadyPvp5::OpenLeague(int league) {
    FuncUtil::CallIfConnectedInternet([league] {
        const auto panel = PanelGameReadyControl::OpenRace5().As<PanelGameReadyPvp5B>();
        if (panel) panel->SetLeague(league);
    });
}
