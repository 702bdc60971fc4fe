// The base of a scene's entry component. So far only what the back key asks of it.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

class BaseScene : public Component {
public:
    virtual void ExitApp() {}

    bool hasCustomExit = false;  // the back key calls `ExitApp` instead of opening the exit panel
};
