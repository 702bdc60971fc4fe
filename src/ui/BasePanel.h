// The base of all panels. So far a panel can only be closed, at once.
#pragma once

#include "Common.h"
#include "StandIn.h"
#include "engine/object/Object.h"

class BasePanel : public Component {
public:
    void Close() {
        StandIn("BasePanel.Close");
        object().Destroy();
        std::exchange(OnClosePanel, {})();
    }

    Action OnClosePanel;
};
