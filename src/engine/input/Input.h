// Keys and the pointer. The window and scripts post events; each frame begins by taking those that have come.
#pragma once

#include "engine/base/Enum.h"
#include "engine/math/Shapes.h"

#include <optional>
#include <string>
#include <vector>

namespace engine {

/// Escape is the back key.
NAMED_ENUM(Key, none, space, enter, escape, backspace, shift, left, right, up, down, x, z, digit1, digit2);

struct InputEvent {
    enum class Kind { keyDown, keyUp, pointerDown, pointerMove, pointerUp, wheel, text, composing };

    Kind kind;
    Key key = Key::none;
    Vec2 position;     // of the pointer, in screen pixels from the lower left corner
    float wheel = 0;   // notches, turned where the pointer is; away from the player is positive
    std::string text;  // UTF-8: typed or pasted, or all that an input method is still composing
    int finger = 0;    // 0 is the mouse or the first finger on a touch screen; any other number is a further one
};

namespace Input {

/// This frame's, in the order in which they happened.
const std::vector<InputEvent>& Events();

bool IsDown(Key key);
bool WentDown(Key key);
bool WentUp(Key key);
Vec2 Pointer();

/// Where on the screen the text field lies that has the caret. While there is one, the keys are its alone: the three
/// questions above know nothing of them.
std::optional<Rect> TextField();
void SetTextField(std::optional<Rect> place);

/// For the next frame.
void Post(InputEvent event);

/// The loop's call.
void BeginFrame();

}  // namespace Input
}  // namespace engine
