// Says that the black gems do not reach. No shop sells them.
#pragma once

#include "ui/common/PanelConfirmBase.h"

class PanelNeedBlackGem : public PanelConfirmBase {
protected:
    void InitPanel() override {
        PanelConfirmBase::InitPanel();
        Init();
    }
};
