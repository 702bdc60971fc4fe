// Keeps the ready panels that stand in the lobby, and opens them. Closing one only switches it off.
#pragma once

#include "panels/modes/ready/PanelGameReadyBase.h"

class PanelGameReadyControl : public Component {
public:
    /// That of the present lobby.
    static Ref<PanelGameReadyControl>& instance();

    // Each gives its panel, or none when the lobby has no such panel.
    static Ref<PanelGameReadyBase> OpenAdv() { return Open(&PanelGameReadyControl::adv); }
    static Ref<PanelGameReadyBase> OpenCrazy() { return Open(&PanelGameReadyControl::crazy); }
    static Ref<BasePanel> OpenRace2Select() { return Open(&PanelGameReadyControl::race2Select); }
    static Ref<PanelGameReadyBase> OpenRace2() { return Open(&PanelGameReadyControl::race2); }
    static Ref<BasePanel> OpenRace5Select() { return Open(&PanelGameReadyControl::race5Select); }
    static Ref<PanelGameReadyBase> OpenRace5() { return Open(&PanelGameReadyControl::race5); }

    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("adv", &PanelGameReadyControl::adv);
        d.Field("crazy", &PanelGameReadyControl::crazy);
        d.Field("race2", &PanelGameReadyControl::race2);
        d.Field("race5", &PanelGameReadyControl::race5);
        d.Field("race2Select", &PanelGameReadyControl::race2Select);
        d.Field("race5Select", &PanelGameReadyControl::race5Select);
    }

    Ref<PanelGameReadyBase> adv, crazy, race2, race5;
    Ref<BasePanel> race2Select, race5Select;  // the tournament's bracket; the choice of a league

private:
    template <class Panel>
    static Ref<Panel> Open(Ref<Panel> PanelGameReadyControl::*field) {
        const Ref<Panel> panel = instance() ? (*instance()).*field : nullptr;
        OpenPanel(panel);
        return panel;
    }
    static void OpenPanel(Ref<BasePanel> panel);
};
