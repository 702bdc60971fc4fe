/*
 * Turns an SDL event into at most one `InputEvent`, with its place counted from the screen's lower
 * left corner, and queues it through `Input::Post`. `Post` sorts by type and leaves keys to
 * `PostKey` and touches to `PostFinger`. `FollowTextField` goes the other way: it asks `Input`
 * where the text field is and switches SDL's text input to match. Both directions count from
 * `origin`, which therefore has to be up to date.
 */
#include "engine/input/DesktopInput.h"

#include "engine/input/Input.h"

#include <SDL.h>

#include <algorithm>
#include <memory>
#include <utility>

namespace engine {
namespace {

constexpr std::pair<SDL_Keycode, Key> Keys[] = {
    {SDLK_SPACE, Key::space},
    {SDLK_RETURN, Key::enter},
    {SDLK_KP_ENTER, Key::enter},
    {SDLK_ESCAPE, Key::escape},
    {SDLK_BACKSPACE, Key::backspace},
    {SDLK_LSHIFT, Key::shift},
    {SDLK_RSHIFT, Key::shift},
    {SDLK_LEFT, Key::left},
    {SDLK_RIGHT, Key::right},
    {SDLK_UP, Key::up},
    {SDLK_DOWN, Key::down},
    {SDLK_x, Key::x},
    {SDLK_z, Key::z},
    {SDLK_1, Key::digit1},
    {SDLK_2, Key::digit2},
};

/// A key of another script stands for the Latin letter that most keyboards have in its place.
SDL_Keycode LetterOf(const SDL_Keysym& key) {
    // The mask marks keys without a character, such as the arrows, which keep their own code. The
    // Cyrillic м on the V key has the code 0x43C and lies 21 scancodes after A, so it reads as
    // `SDLK_v` and Ctrl+V still pastes.
    const bool isForeign = key.sym > 0x7F && !(key.sym & SDLK_SCANCODE_MASK);
    const int letter = key.scancode - SDL_SCANCODE_A;
    return isForeign && letter >= 0 && letter < 26 ? SDLK_a + letter : key.sym;
}

bool AsksToPaste(const SDL_KeyboardEvent& event) {
    const auto is = [&](SDL_Keycode key, int modifier) {
        return LetterOf(event.keysym) == key && event.keysym.mod & modifier;
    };
    return event.state == SDL_PRESSED && (is(SDLK_v, KMOD_CTRL) || is(SDLK_INSERT, KMOD_SHIFT));
}

void Paste() {
    const std::unique_ptr<char, void (*)(void*)> copied(SDL_GetClipboardText(), SDL_free);
    if (copied) Input::Post({.kind = InputEvent::Kind::text, .text = copied.get()});
}

void PostKey(const SDL_KeyboardEvent& event) {
    // This comes before the table, because neither V nor Insert has a row there.
    if (Input::TextField() && AsksToPaste(event)) return Paste();
    auto row = std::ranges::find(Keys, LetterOf(event.keysym), &std::pair<SDL_Keycode, Key>::first);
    // A held key repeats, but only backspace passes its repeats on; the others count once per
    // press.
    if (row == std::end(Keys) || (event.repeat && row->second != Key::backspace)) return;
    Input::Post({event.state == SDL_PRESSED ? InputEvent::Kind::keyDown : InputEvent::Kind::keyUp, row->second});
}

}  // namespace

DesktopInput::DesktopInput() {
    // On a desktop SDL begins with text input on. `FollowTextField` acts only when the field
    // differs from `textField_`, which starts empty, so it would not turn this off before a first
    // field had come and gone.
    SDL_StopTextInput();
}

void DesktopInput::Post(const SDL_Event& event) {
    using enum InputEvent::Kind;
    switch (event.type) {
        case SDL_KEYDOWN:
        case SDL_KEYUP: return PostKey(event.key);
        case SDL_TEXTINPUT: return Input::Post({.kind = text, .text = event.text.text});
        case SDL_TEXTEDITING: return Input::Post({.kind = composing, .text = event.edit.text});
        case SDL_MOUSEMOTION:
            return Input::Post({.kind = pointerMove, .position = OnScreen(event.motion.x, event.motion.y)});
        case SDL_MOUSEWHEEL:
            if (event.wheel.preciseY == 0) return;  // turned sideways
            return Input::Post({.kind = wheel, .wheel = event.wheel.preciseY});
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button != SDL_BUTTON_LEFT) return;
            return Input::Post({.kind = event.button.state == SDL_PRESSED ? pointerDown : pointerUp,
                                .position = OnScreen(event.button.x, event.button.y)});
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: return PostFinger(event.tfinger);
        case SDL_WINDOWEVENT:
            // A drag goes on outside the window; a hover does not.
            if (event.window.event != SDL_WINDOWEVENT_LEAVE || SDL_GetMouseState(nullptr, nullptr)) return;
            return Input::Post({.kind = pointerMove, .position = Vec2(-1)});
    }
}

void DesktopInput::FollowTextField() {
    const std::optional<Rect> field = Input::TextField();
    // Stores the new place while comparing the old one. A field that has only moved also restarts
    // the input, which gives SDL the new rectangle.
    if (std::exchange(textField_, field) == field) return;
    SDL_StopTextInput();  // also forgets what was being composed
    if (!field) return;
    SDL_StartTextInput();
    // The window counts downwards, so the rectangle starts at the field's upper edge: with
    // `origin.y` at 720, a field from 100 to 140 starts at 580.
    const SDL_Rect place{RoundToInt(origin.x + field->x), RoundToInt(origin.y - field->max().y),
                         RoundToInt(field->width), RoundToInt(field->height)};
    SDL_SetTextInputRect(&place);  // its list of candidates opens beside it
}

// The first finger also comes as the mouse, and is heard of that way.
void DesktopInput::PostFinger(const SDL_TouchFingerEvent& event) {
    SDL_Window* window = SDL_GetWindowFromID(event.windowID);
    if (!window) return;  // a touch pad
    // A finger becomes the first only by coming down while there is none. When it lifts, those
    // still down keep their numbers, and the next to land is the first.
    if (event.type == SDL_FINGERDOWN && !firstFinger_) firstFinger_ = event.fingerId;
    if (firstFinger_ == event.fingerId) {
        if (event.type == SDL_FINGERUP) firstFinger_.reset();
        return;
    }
    using enum InputEvent::Kind;
    int width = 0, height = 0;
    SDL_GetWindowSize(window, &width, &height);
    const auto moveOrUp = event.type == SDL_FINGERUP ? pointerUp : pointerMove;
    // SDL gives a finger's place as a fraction of the window. Adding 1 to the low 16 bits of its
    // id keeps the number from being 0, which belongs to the mouse.
    Input::Post({.kind = event.type == SDL_FINGERDOWN ? pointerDown : moveOrUp,
                 .position = OnScreen(RoundToInt(event.x * width), RoundToInt(event.y * height)),
                 .finger = 1 + static_cast<std::uint16_t>(event.fingerId)});
}

Vec2 DesktopInput::OnScreen(int x, int y) const {
    // The half leads to the pixel's middle: with `origin` at (0, 720), the window's pixel (0, 719)
    // becomes (0.5, 0.5).
    return {x + 0.5f - origin.x, origin.y - y - 0.5f};
}

}  // namespace engine
