// Turns what a window hears of keyboard, mouse, fingers, clipboard and input method into events for `Input`.
#pragma once

#include "engine/math/Shapes.h"

#include <cstdint>
#include <optional>

union SDL_Event;
struct SDL_TouchFingerEvent;

namespace engine {

class DesktopInput {
public:
    DesktopInput();

    void Post(const SDL_Event& event);
    /// Once a frame. The input method works only for a text field: in the play it would swallow the keys.
    void FollowTextField();

    /// The screen's lower left corner, as the window counts: in pixels from its own upper left one.
    Vec2 origin;

private:
    void PostFinger(const SDL_TouchFingerEvent& event);
    Vec2 OnScreen(int x, int y) const;

    std::optional<Rect> textField_;
    std::optional<std::int64_t> firstFinger_;
};

}  // namespace engine
