#include "engine/ui/Touches.h"

#include "engine/base/Session.h"
#include "engine/input/Input.h"
#include "engine/object/Scene.h"
#include "engine/platform/App.h"
#include "engine/ui/DrawPanel.h"
#include "engine/ui/HotKey.h"
#include "engine/ui/TouchArea.h"
#include "engine/ui/UiRoot.h"

namespace engine::Touches {
namespace {

constexpr float DragThreshold = 8;  // pixels

/// From the press to the release.
struct Gesture {
    void Tell(std::string_view operation, const Argument& argument = {}) const {
        for (const Ref<Object>& each : std::vector(hearers)) {
            if (each) each->Send(operation, argument);
        }
    }

    Ref<TouchArea> area;
    std::vector<Ref<Object>> hearers;  // the pressed object and its followers
    Vec2 told;                         // the position that they know of
    bool isDrag = false;
};

struct State {
    Vec2 position;
    bool isMouse = false;  // the pointer has moved unpressed, which no finger does
    Scheme scheme = Scheme::pointer;
    std::optional<Gesture> gesture;
    Ref<Object> hovered;
    Ref<Object> selected;
    Ref<Object> fallThrough;
    std::map<Key, Ref<Object>> heldByKey;
};

State& state() {
    return PerSession<State>();
}

bool IsOnScreen(Vec2 point) {
    return Rect::Between({}, App::Get().screenSize).Contains(point);
}

Ref<Object> ReceiverFor(const Ref<TouchArea>& area) {
    if (area) return &area->object();
    const Ref<Object>& receiver = state().fallThrough;
    return receiver && receiver->activeInHierarchy() ? receiver : nullptr;
}

Gesture GestureHere() {
    const Ref<TouchArea> area = AreaAt(position());
    Gesture gesture{area, area ? area->followers() : std::vector<Ref<Object>>(), position()};
    gesture.hearers.insert(gesture.hearers.begin(), ReceiverFor(area));
    return gesture;
}

/// Tells the object that held a role that it has lost it, and the new one that it has it.
void HandOver(Ref<Object>& holder, Ref<Object> next, std::string_view operation) {
    if (holder == next) return;
    if (const Ref<Object> last = std::exchange(holder, next)) last->Send(operation, false);
    if (next) next->Send(operation, true);
}

void MoveTo(Vec2 point) {
    State& self = state();
    self.position = point;
    if (!self.gesture) return HandOver(self.hovered, ReceiverFor(AreaAt(point)), "OnHover");

    Gesture& gesture = *self.gesture;
    const Vec2 moved = point - gesture.told;
    if (glm::length(moved) <= (gesture.isDrag ? 0 : DragThreshold)) return;
    gesture.told = point;
    if (!std::exchange(gesture.isDrag, true)) gesture.Tell("OnDragStart");
    gesture.Tell("OnDrag", moved);
}

void Release() {
    if (!state().gesture) return;
    const Gesture gesture = *std::exchange(state().gesture, std::nullopt);
    // A finger may slip on a button; a drag that has moved something is no click.
    const bool movedSomething = gesture.isDrag && (!gesture.area || gesture.hearers.size() > 1);
    const Ref<Object> pressed = gesture.hearers.front();
    const bool isClick = !movedSomething && ReceiverFor(AreaAt(position())) == pressed;

    if (gesture.isDrag) gesture.Tell("OnDragEnd");
    gesture.Tell("OnPress", false);
    if (isClick && pressed && pressed->activeInHierarchy()) pressed->Send("OnClick");
}

void Press() {
    const Gesture& gesture = state().gesture.emplace(GestureHere());
    Select(gesture.area ? &gesture.area->object() : nullptr);
    gesture.Tell("OnPress", true);
}

void Type(std::string_view operation, const Argument& argument) {
    const Ref<Object> receiver = selected() ? selected() : ReceiverFor(nullptr);
    if (receiver) receiver->Send(operation, argument);
}

Ref<Object> ReachedBy(Key key) {
    for (const Ref<HotKey>& hotKey : HotKey::All()) {
        if (std::ranges::count(hotKey->keys, key) == 0) continue;
        const Ref<TouchArea> area = hotKey->object().Get<TouchArea>();
        const Ref<UiRoot> root = hotKey->object().GetAbove<UiRoot>();
        if (area && root && AreaAt(root->WorldToScreen(Vec3(area->worldCenter(), 0))) == area) return &area->object();
    }
    return {};
}

void ReleaseKey(Key key) {
    if (const Ref<Object> held = std::exchange(state().heldByKey[key], {})) held->Send("OnPress", false);
}

void PressKey(Key key) {
    ReleaseKey(key);  // in case its way up was missed
    const Ref<Object> pressed = state().heldByKey[key] = Input::TextField() ? nullptr : ReachedBy(key);
    if (pressed) pressed->Send("OnPress", true);
    if (pressed && pressed->activeInHierarchy()) pressed->Send("OnClick");
}

void Take(const InputEvent& event) {
    switch (event.kind) {
        case InputEvent::Kind::pointerDown:
            if (state().gesture || !IsOnScreen(event.position)) break;
            state().scheme = Scheme::pointer;
            MoveTo(event.position);
            Press();
            break;
        case InputEvent::Kind::pointerMove:
            state().isMouse |= !state().gesture;
            MoveTo(event.position);
            break;
        case InputEvent::Kind::pointerUp:
            MoveTo(event.position);
            Release();
            MoveTo(event.position);  // what lies under the pointer now is hovered
            break;
        case InputEvent::Kind::wheel: GestureHere().Tell("OnScroll", event.wheel); break;
        case InputEvent::Kind::keyDown:
            state().scheme = Scheme::controller;
            PressKey(event.key);
            Type("OnKey", event.key);
            break;
        case InputEvent::Kind::text: Type("OnInput", event.text); break;
        case InputEvent::Kind::composing: Type("OnCompose", event.text); break;
        case InputEvent::Kind::keyUp: ReleaseKey(event.key); break;
    }
}

Vec2 WorldCenterOf(const Object& object) {
    if (Ref<TouchArea> area = object.Get<TouchArea>()) return area->worldCenter();
    if (Ref<UiRect> rect = object.Get<UiRect>()) return rect->worldRect().center();
    return object.position();
}

}  // namespace

Vec2 position() {
    return state().position;
}

Scheme scheme() {
    return state().scheme;
}

void SetFallThrough(Ref<Object> receiver) {
    state().fallThrough = receiver;
}

Ref<Object> fallThrough() {
    return state().fallThrough;
}

Ref<Object> selected() {
    const Ref<Object>& object = state().selected;
    return object && object->activeInHierarchy() ? object : nullptr;
}

void Select(Ref<Object> object) {
    HandOver(state().selected, object, "OnSelect");
}

Ref<TouchArea> AreaAt(Vec2 point) {
    if (!IsOnScreen(point)) return {};
    const std::vector<DrawPanel*> panels = DrawPanel::All();
    for (auto panel = panels.rbegin(); panel != panels.rend(); ++panel) {
        const Ref<UiRoot> root = (*panel)->object().GetAbove<UiRoot>();
        if (!root) continue;
        const Vec2 world = root->ScreenToWorld(point);
        if (const std::optional<Rect> clip = (*panel)->worldClip(); clip && !clip->Contains(world)) continue;
        const std::vector<DrawPanel::Item> items = (*panel)->items();
        for (auto item = items.rbegin(); item != items.rend(); ++item) {
            if (item->area && item->area->Contains(world)) return item->area;
        }
    }
    return {};
}

std::optional<Vec2> Locate(std::string_view nameOrPath) {
    const std::string ending = "/" + std::string(nameOrPath);
    std::optional<Vec2> found;
    for (const Ref<UiRoot>& root : Scene::FindComponents<UiRoot>()) {
        const bool isReached = root->object().Search(Among::active, [&](Object& each) {
            if (!("/" + each.path()).ends_with(ending)) return false;
            found = root->WorldToScreen(Vec3(WorldCenterOf(each), 0));
            const Ref<TouchArea> area = AreaAt(*found);
            return area && (area->object().IsWithin(each) || each.IsWithin(area->object()));
        });
        if (isReached) break;
    }
    return found;
}

void Route() {
    for (const InputEvent& event : Input::Events()) Take(event);
    if (state().isMouse) MoveTo(position());  // buttons come and go under a pointer that rests
}

}  // namespace engine::Touches
