// The overlay that waits for the store. After 26 seconds of silence, not counting a stay in the background, it gives up
// and leads back to the title.
#pragma once

#include "ui/common/OverlayPanel.h"

class CommonLoadingStorePanel : public OverlayPanel {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnBackground(bool isAway);
    Routine DoWaitStoreEvent();
    static void OnConfirm_Restart(bool yn);
};
