// Turns what a window hears of keyboard, mouse, clipboard and input method into events for `Input`.
#pragma once

#include "engine/math/Shapes.h"

#include <optional>

union SDL_Event;

namespace engine {

class DesktopInput {
public:
    DesktopInput();

    void Post(const SDL_Event& event) const;
    /// Once a frame. The input method works only for a text field: in the play it would swallow the keys.
    void FollowTextField();

    /// The screen's lower left corner, as the window counts: in pixels from its own upper left one.
    Vec2 origin;

private:
    Vec2 OnScreen(int x, int y) const;

    std::optional<Rect> textField_;
};

}  // namespace engine
