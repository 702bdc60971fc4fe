// Offers, over a failed stage's result, to drive it again at once: without the lobby, and so without boosters.
#pragma once

#include "model/enums/Screens.h"
#include "ui/common/PlainPanel.h"

class PanelGameRetry : public PlainPanel {
public:
    void OnClick_Retry();

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnClose", &PanelGameRetry::btnClose);
        d.Field("btnRetry", &PanelGameRetry::btnRetry);
    }

    Ref<engine::Button> btnClose, btnRetry;

protected:
    void InitPanel() override;

private:
    void OnStarted(const Dict& reply);
    void OnStartFailed(TYPE_ERROR_MSG);
};
