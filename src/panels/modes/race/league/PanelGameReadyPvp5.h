// The choice of a league by its metal. The game goes straight to the player's own league, so nothing opens this yet.
#pragma once

#include "ui/common/PlainPanel.h"

struct EUIEvent;

class PanelGameReadyPvp5 : public PlainPanel {
public:
    void OnClick_League1() { OpenLeague(1); }
    void OnClick_League2() { OpenLeague(2); }
    void OnClick_League3() { OpenLeague(3); }

    static void Describe(auto& d) {
        PlainPanel::Describe(d);
        d.Field("btnLeague1", &PanelGameReadyPvp5::btnLeague1);
        d.Field("btnLeague2", &PanelGameReadyPvp5::btnLeague2);
        d.Field("btnLeague3", &PanelGameReadyPvp5::btnLeague3);
        d.Field("widLockSilver", &PanelGameReadyPvp5::widLockSilver);
        d.Field("widLockGold", &PanelGameReadyPvp5::widLockGold);
    }

    Ref<engine::Button> btnLeague1, btnLeague2, btnLeague3;
    Ref<Object> widLockSilver, widLockGold;  // they only show; the buttons below them work

protected:
    void InitPanel() override;

private:
    void OnClick_Tutorial(const EUIEvent&) { OnClick_League1(); }
    static void OpenLeague(int league);
};
