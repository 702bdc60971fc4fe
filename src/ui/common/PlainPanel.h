// A panel that needs no code: it opens by itself, and its cross or the back key closes it with its tweens. Panels that
// close like that may build on it.
#pragma once

#include "ui/BasePanel.h"

class PlainPanel : public BasePanel {
public:
    void Close() override { DestroyWithTween(); }
};
