// The running program as the game sees it: its screen, going to the background, and quitting.
#pragma once

#include "engine/base/Delegate.h"
#include "engine/base/Session.h"
#include "engine/math/Math.h"

namespace engine {

struct App {
    static App& Get() { return PerSession<App>(); }

    /// The present frame is the last.
    void Quit(int code = 0) {
        isQuitting = true;
        exitCode = code;
    }

    glm::ivec2 screenSize{540, 960};  // pixels; the window keeps it true
    bool keepsScreenAwake = false;

    Listeners<bool> onBackground;  // true on leaving, false on coming back
    Listeners<> onQuit;            // when the session ends, while everything still stands

    bool isQuitting = false;
    int exitCode = 0;
};

}  // namespace engine
