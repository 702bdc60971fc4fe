#include "engine/input/Input.h"

#include "engine/base/Session.h"

#include <algorithm>
#include <set>
#include <utility>

namespace engine::Input {
namespace {

using Kind = InputEvent::Kind;

struct State {
    std::vector<InputEvent> posted;
    std::vector<InputEvent> events;
    std::set<Key> held;
    Vec2 pointer;
};

bool Happened(Kind kind, Key key) {
    return std::ranges::any_of(Events(),
                               [&](const InputEvent& event) { return event.kind == kind && event.key == key; });
}

}  // namespace

const std::vector<InputEvent>& Events() {
    return PerSession<State>().events;
}

bool IsDown(Key key) {
    return PerSession<State>().held.contains(key);
}

bool WentDown(Key key) {
    return Happened(Kind::keyDown, key);
}

bool WentUp(Key key) {
    return Happened(Kind::keyUp, key);
}

Vec2 Pointer() {
    return PerSession<State>().pointer;
}

void Post(InputEvent event) {
    PerSession<State>().posted.push_back(std::move(event));
}

void BeginFrame() {
    State& input = PerSession<State>();
    input.events = std::exchange(input.posted, {});
    for (const InputEvent& event : input.events) {
        switch (event.kind) {
            case Kind::keyDown: input.held.insert(event.key); break;
            case Kind::keyUp: input.held.erase(event.key); break;
            case Kind::text: break;
            default: input.pointer = event.position;
        }
    }
}

}  // namespace engine::Input
