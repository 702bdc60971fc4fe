// An account state that ends at a known time, which the panel counts down to.
#pragma once

#include "engine/ui/Label.h"
#include "panels/system/account/PanelAccountState.h"

class PanelAccountCountdown : public PanelAccountState {
public:
    void OnFrame() override;

    static void Describe(auto& d) {
        PanelAccountState::Describe(d);
        d.Field("lblDay", &PanelAccountCountdown::lblDay);
        d.Field("lblTime", &PanelAccountCountdown::lblTime);
    }

    Ref<engine::Label> lblDay, lblTime;

protected:
    /// Once, and not before the opening is over.
    virtual void OnTimeOver() = 0;
    void CloseAtOnceWith(bool hasEnded);

private:
    bool isReady_ = true;
};
