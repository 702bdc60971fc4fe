#include "ui/ingame/ending/PanelGameExitConfirm.h"

// The panel takes three frames to close, and a second click meanwhile must not confirm again.
void PanelGameExitConfirm::OnClickYes() {
    std::exchange(onClickConfirm, {})();
    DestroyWithoutTween();
}
