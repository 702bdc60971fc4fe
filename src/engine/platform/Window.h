// The two displays that really draw. Each call makes its display the session's.
#pragma once

#include <stdexcept>
#include <string>

namespace engine::Window {

/// Its text is one sentence for the player.
struct CannotOpen : std::runtime_error {
    using runtime_error::runtime_error;
};

/// What a window notes in the `EventLog` once it shows something.
inline constexpr const char* FirstFrameEvent = "first frame shown";

/// A window of `App::screenSize` that can be resized; the screen lies in its middle, between bars. It shows every
/// frame, posts keys and the pointer to `Input` and keeps `App` true. With SDL_VIDEODRIVER=offscreen it does the same
/// work unseen.
void Open(const std::string& title);

/// The same for a person, with the largest screen that fits their desktop.
void OpenOnDesktop(const std::string& title);

/// The same pixels without a desktop, drawn only when a picture is asked for.
void OpenOffScreen();

/// Shows these words in a box until they have been read. It needs no window; without a desktop it does nothing.
void ShowMessage(const std::string& title, const std::string& words);

}  // namespace engine::Window
