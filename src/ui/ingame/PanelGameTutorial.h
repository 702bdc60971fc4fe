// A tutorial told in screens. So far it has none, and ends when it is closed.
#pragma once

#include "StandIn.h"
#include "ui/common/PlainPanel.h"

class PanelGameTutorial : public PlainPanel {
public:
    void SetEndCallback(Action onEnd) {
        StandIn("PanelGameTutorial.SetEndCallback");
        OnClosePanel = std::move(onEnd);
    }
};
