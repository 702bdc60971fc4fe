/*
 * Gathers events in `posted` until `BeginFrame` moves them to `events` and works through them in
 * order, updating the keys and the pointer. What is posted during a frame therefore waits for the
 * next one, and the answers about keys and pointer stay the same from one `BeginFrame` to the
 * next.
 */
#include "engine/input/Input.h"

#include "engine/base/Session.h"

#include <set>
#include <utility>

namespace engine::Input {
namespace {

using Kind = InputEvent::Kind;

struct State {
    std::vector<InputEvent> posted;
    std::vector<InputEvent> events;
    std::set<Key> held, wentDown, wentUp;
    Vec2 pointer;
    std::optional<Rect> textField;
};

}  // namespace

const std::vector<InputEvent>& Events() {
    return PerSession<State>().events;
}

bool IsDown(Key key) {
    return PerSession<State>().held.contains(key);
}

bool WentDown(Key key) {
    return PerSession<State>().wentDown.contains(key);
}

bool WentUp(Key key) {
    return PerSession<State>().wentUp.contains(key);
}

Vec2 Pointer() {
    return PerSession<State>().pointer;
}

std::optional<Rect> TextField() {
    return PerSession<State>().textField;
}

void SetTextField(std::optional<Rect> place) {
    PerSession<State>().textField = place;
}

void Post(InputEvent event) {
    PerSession<State>().posted.push_back(std::move(event));
}

void BeginFrame() {
    State& input = PerSession<State>();
    input.events = std::exchange(input.posted, {});
    input.wentDown.clear();
    input.wentUp.clear();
    for (const InputEvent& event : input.events) {
        switch (event.kind) {
            case Kind::keyDown:
                // The event itself stays in `events`, where the field's owner can read it.
                if (input.textField) break;
                input.held.insert(event.key);
                input.wentDown.insert(event.key);
                break;
            case Kind::keyUp:
                // A release counts only if its press did, so a key pressed in a text field stays
                // unheard even when it is let go after the field has closed. A press and release
                // within one frame leave the key out of `held` but show in both `wentDown` and
                // `wentUp`.
                if (input.held.erase(event.key)) input.wentUp.insert(event.key);
                break;
            case Kind::pointerDown:
            case Kind::pointerMove:
            case Kind::pointerUp:
                if (event.finger == 0) input.pointer = event.position;
                break;
            default: break;
        }
    }
}

}  // namespace engine::Input
