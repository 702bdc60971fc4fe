// The attendance calendar: it stamps the days that are new, claims today's reward and shows it.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Table.h"
#include "ui/BasePanel.h"

class ItemEvent;

class PanelEvent : public BasePanel {
public:
    /// From `G.EVENT`, which it empties, or else from the server.
    void Init(bool useCache);
    /// Not while it stamps, since the day's reward is only claimed after that.
    void Close() override;
    void OnClickClose() { Close(); }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("lblName", &PanelEvent::lblName);
        d.Field("lblStep", &PanelEvent::lblStep);
        d.Field("lblCond", &PanelEvent::lblCond);
        d.Field("lblRemainDay", &PanelEvent::lblRemainDay);
        d.Field("container", &PanelEvent::container);
        d.Operation("OnClickClose", &PanelEvent::OnClickClose);
    }

    Ref<engine::Label> lblName, lblStep, lblCond, lblRemainDay;
    Ref<engine::Table> container;

protected:
    void InitPanel() override;
    void LazyStart() override;

private:
    void RequestEventInfo();
    void OnEventInfo(const Dict& reply);
    void InitProgress();
    void ProcReward();
    Routine ProcReward_Internal(std::vector<Ref<ItemEvent>> cards);

    std::vector<Ref<ItemEvent>> earned_;  // the cards that are still to be stamped
    engine::RoutineHandle stamping_;
};
