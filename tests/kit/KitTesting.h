// An interface root in a session whose rooms are open.
#pragma once

#include "../engine/ui/UiTesting.h"
#include "Boot.h"
#include "Common.h"

class KitTest : public UiTest {
protected:
    using Lines = std::vector<std::string>;

    KitTest() { Boot(); }

    static void PressKey(engine::Key key) {
        engine::Input::Post({Kind::keyDown, key});
        engine::Input::Post({Kind::keyUp, key});
        RunFrames();
    }
};
