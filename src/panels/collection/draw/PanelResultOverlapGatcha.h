// Says how many black gems a card that was owned already has brought. Nothing opens it: the draw's result says so
// itself.
#pragma once

#include "engine/ui/Label.h"
#include "ui/BasePanel.h"

class PanelResultOverlapGatcha : public BasePanel {
public:
    void Init(int rewardNum) {
        StartTweenDelay([this, rewardNum] { lbNum->SetText(std::to_string(rewardNum)); });
    }
    void OnClick_Ok() { Close(); }
    void Close() override { DestroyWithTween(); }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("lbNum", &PanelResultOverlapGatcha::lbNum);
        d.Field("btnOk", &PanelResultOverlapGatcha::btnOk);
    }

    Ref<engine::Label> lbNum;
    Ref<engine::Button> btnOk;

protected:
    void InitPanel() override {
        autoStartTween = false;
        if (!lbNum) Log::Error("lbNum is null");
        if (!btnOk) Log::Error("btnOk is null");
        AddClick(btnOk, &PanelResultOverlapGatcha::OnClick_Ok);
        BasePanel::InitPanel();
    }
};
