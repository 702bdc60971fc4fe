// The last screen before a run: the car and the pet, the boosters, a video's bonus and the start button. It asks the
// server to prepare the run as it opens, and to start it at the button; a mode's panel says what those requests are.
#pragma once

#include "model/records/DReward.h"
#include "ui/BasePanel.h"

class PanelGameReadyBase : public BasePanel {
public:
    void SetOnClose(Delegate<void(bool byPlayer)> callback) { onClose = std::move(callback); }
    virtual void OnClick_Start();

protected:
    Delegate<void(bool byPlayer)> onClose;
};
