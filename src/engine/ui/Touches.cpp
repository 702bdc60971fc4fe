/*
 * Turns input events into messages to the objects under the pointer, the selected object and the
 * holders of hot keys. Route takes the events in order. A press starts a Gesture for its finger
 * that fixes who hears of it; moves feed that gesture, and the release ends it and may make a
 * click. Where no touch area is hit, the fall-through receiver stands in. All state lives in one
 * State per session. Handlers may change that state while being told, so it is updated before
 * messages go out.
 */
#include "engine/ui/Touches.h"

#include "engine/base/Session.h"
#include "engine/input/Input.h"
#include "engine/object/Scene.h"
#include "engine/platform/App.h"
#include "engine/time/Time.h"
#include "engine/ui/DrawPanel.h"
#include "engine/ui/HotKey.h"
#include "engine/ui/TouchArea.h"
#include "engine/ui/UiRoot.h"

namespace engine::Touches {
namespace {

constexpr float DragThreshold = 8;                          // pixels
constexpr double DoubleClickTime = 0.35, TooltipDelay = 1;  // seconds

/// From the press to the release.
struct Gesture {
    void Tell(std::string_view operation, const Argument& argument = {}) const {
        // Goes through a copy, as a handler may change the gestures during the call. Objects that
        // are gone by their turn are skipped.
        for (const Ref<Object>& each : std::vector(hearers)) {
            if (each) each->Send(operation, argument);
        }
    }

    /// False while the finger has not gone far enough to be told of.
    bool DragTo(Vec2 point) {
        position = point;
        // Measured from what was last told, so the first drag includes the threshold. After a
        // press at 100, a move to 105 stays silent and one to 110 tells a drag of 10.
        const Vec2 moved = point - told;
        if (glm::length(moved) <= (isDrag ? 0 : DragThreshold)) return false;
        told = point;
        if (!std::exchange(isDrag, true)) Tell("OnDragStart");
        Tell("OnDrag", moved);
        return true;
    }

    /// Tells what the drag has left, and what it has come over.
    void PassOver(Ref<Object> next) {
        // Being over the pressed object itself counts as being over nothing.
        if (next == pressed()) next = nullptr;
        if (next == over) return;
        if (const Ref<Object> last = std::exchange(over, next)) last->Send("OnDragOut", pressed());
        if (next) next->Send("OnDragOver", pressed());
    }

    void End() const {
        if (isDrag) Tell("OnDragEnd");
        Tell("OnPress", false);
    }

    // The list must never be empty. Its first place is kept even when nothing was pressed, and
    // then holds null.
    Ref<Object> pressed() const { return hearers.front(); }
    bool Reaches(const Ref<Object>& object) const { return object && std::ranges::count(hearers, object) > 0; }

    int finger = 0;
    Ref<TouchArea> area;
    std::vector<Ref<Object>> hearers;  // the pressed object and its followers
    Vec2 position;
    Vec2 told;  // the position that they know of
    bool isDrag = false;
    Ref<Object> over;
};

struct State {
    Vec2 position;
    bool isMouse = false;  // the pointer has moved unpressed, which no finger does
    Scheme scheme = Scheme::pointer;
    std::vector<Gesture> gestures;  // one for each finger that is down
    Ref<Object> clicked;            // last, unless that made a double click,
    double clickedAt = 0;           // and the real time of that
    double restingSince = 0;
    Ref<Object> tipped;  // shows its tooltip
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
    // No area means that the point hit nothing, which leaves it to the fall-through receiver while
    // that is active.
    if (area) return &area->object();
    const Ref<Object>& receiver = state().fallThrough;
    return receiver && receiver->activeInHierarchy() ? receiver : nullptr;
}

Gesture GestureAt(Vec2 point, int finger = 0) {
    const Ref<TouchArea> area = AreaAt(point);
    Gesture gesture{finger, area, area ? area->followers() : std::vector<Ref<Object>>(), point, point};
    // Put in front of the followers, where `pressed` looks for it.
    gesture.hearers.insert(gesture.hearers.begin(), ReceiverFor(area));
    return gesture;
}

Gesture* GestureOf(int finger) {
    // The pointer leads into the vector, so it holds only until a gesture is added or removed.
    const auto found = std::ranges::find(state().gestures, finger, &Gesture::finger);
    return found == state().gestures.end() ? nullptr : &*found;
}

Gesture Lift(Gesture& gesture) {
    Gesture lifted = std::move(gesture);
    // Removed before the release is told, so handlers no longer find this finger down.
    std::erase_if(state().gestures, [&](const Gesture& each) { return each.finger == lifted.finger; });
    return lifted;
}

/// Ends what another finger does with those that hear of this one. That finger is deaf until it lifts.
void TakeOver(const Gesture& gesture) {
    for (Gesture& other : state().gestures) {
        // Sharing the fall-through receiver is allowed; that is how several fingers can work on it
        // together.
        const bool isShared = std::ranges::any_of(other.hearers, [&](const Ref<Object>& each) {
            return each != state().fallThrough && gesture.Reaches(each);
        });
        if (!isShared) continue;
        other.PassOver(nullptr);
        // The finger keeps an entry without hearers. Its further moves and its release then find a
        // gesture, but nobody to tell and nothing to click.
        std::exchange(other, Gesture{.finger = other.finger, .hearers = {nullptr}}).End();
    }
}

/// Tells the object that held a role that it has lost it, and the new one that it has it.
void HandOver(Ref<Object>& holder, Ref<Object> next, std::string_view operation) {
    if (holder == next) return;
    // The role changes hands before either side hears of it, so a handler that asks already sees
    // the new holder.
    if (const Ref<Object> last = std::exchange(holder, next)) last->Send(operation, false);
    if (next) next->Send(operation, true);
}

void Drag(Gesture& gesture) {
    // What lies below is looked up only once the drag has begun and if there is an object to drop.
    if (gesture.DragTo(position()) && gesture.pressed()) gesture.PassOver(ReceiverFor(AreaAt(position())));
}

void MoveTo(Vec2 point) {
    State& self = state();
    // Only a real change of place restarts the wait for the tooltip, as Route calls this every
    // time for a resting mouse.
    if (std::exchange(self.position, point) != point) self.restingSince = Time::Now(Clock::real);
    // While the pointer is down, the hovered object stays as it was.
    if (Gesture* gesture = GestureOf(0)) return Drag(*gesture);
    HandOver(self.hovered, ReceiverFor(AreaAt(point)), "OnHover");
}

void Click(Ref<Object> object) {
    State& self = state();
    const double now = Time::Now(Clock::real);
    const bool isSecond = self.clicked == object && now - self.clickedAt <= DoubleClickTime;
    // Forgotten after a double click, so a third quick click counts as a first one. Clicks at 0,
    // 0.2 and 0.4 seconds give one double click, at 0.2.
    self.clicked = isSecond ? nullptr : object;
    self.clickedAt = now;
    object->Send("OnClick");
    // The first message may have destroyed or hidden the object.
    if (isSecond && object && object->activeInHierarchy()) object->Send("OnDoubleClick");
}

void Release(int finger = 0) {
    if (!GestureOf(finger)) return;
    Gesture gesture = Lift(*GestureOf(finger));
    // A finger may slip on a button; a drag that has moved something is no click.
    const bool movedSomething = gesture.isDrag && (!gesture.area || gesture.hearers.size() > 1);
    // A further finger that hit no area never clicks.
    const bool isPinch = !gesture.area && finger != 0;
    const Ref<Object> pressed = gesture.pressed();
    // Decided before any message is sent, since handlers may move or hide what lies here. The
    // pointer must still be over the pressed object.
    const bool isClick = !movedSomething && !isPinch && ReceiverFor(AreaAt(position())) == pressed;

    // The order is fixed: the drop, leaving the target, the end of the drag, the release, and the
    // click last.
    if (gesture.over && pressed) gesture.over->Send("OnDrop", pressed);
    gesture.PassOver(nullptr);
    gesture.End();
    if (isClick && pressed && pressed->activeInHierarchy()) Click(pressed);
}

void Press(int finger = 0) {
    const Gesture gesture = GestureAt(position(), finger);
    // Must come before the new gesture is stored, or it would end itself.
    TakeOver(gesture);
    state().gestures.push_back(gesture);
    // Every press moves the selection, so pressing elsewhere takes the caret from a text field.
    Select(gesture.pressed());
    gesture.Tell("OnPress", true);
}

void TakeFurtherFinger(const InputEvent& event) {
    // The functions below read the shared position, so it is lent to this finger and given back at
    // the end. Hovering and the tooltip thus follow the first finger alone.
    const Vec2 first = std::exchange(state().position, event.position);
    if (Gesture* gesture = GestureOf(event.finger)) {
        Drag(*gesture);
        if (event.kind == InputEvent::Kind::pointerUp) Release(event.finger);
    } else if (event.kind == InputEvent::Kind::pointerDown && IsOnScreen(event.position)) {
        Press(event.finger);
    }
    state().position = first;
}

void OfferTooltip() {
    State& self = state();
    // The wait begins anew when the last finger lifts, and a press takes away a tooltip that
    // shows.
    if (!self.gestures.empty()) self.restingSince = Time::Now(Clock::real);
    const bool isResting = Time::Now(Clock::real) - self.restingSince >= TooltipDelay && IsOnScreen(self.position);
    HandOver(self.tipped, isResting ? self.hovered : nullptr, "OnTooltip");
}

void Type(std::string_view operation, const Argument& argument) {
    // With nothing selected, typing goes to the fall-through receiver.
    const Ref<Object> receiver = selected() ? selected() : ReceiverFor(nullptr);
    if (receiver) receiver->Send(operation, argument);
}

void TypeKey(Key key) {
    // Asked before the key is sent: TextInput closes the text field on enter, and asking
    // afterwards would submit a second time.
    const bool submits = key == Key::enter && !Input::TextField();  // a text field does that itself, and lets go
    Type("OnKey", key);
    if (submits) Type("OnSubmit", {});
}

Ref<Object> ReachedBy(Key key) {
    for (const Ref<HotKey>& hotKey : HotKey::All()) {
        if (std::ranges::count(hotKey->keys, key) == 0) continue;
        const Ref<TouchArea> area = hotKey->object().Get<TouchArea>();
        const Ref<UiRoot> root = hotKey->object().GetAbove<UiRoot>();
        // A hot key works only if a touch at the centre of its area would hit that very area. A
        // button covered by a window therefore cannot be reached by its key either.
        if (area && root && AreaAt(root->WorldToScreen(Vec3(area->worldCenter(), 0))) == area) return &area->object();
    }
    return {};
}

void ReleaseKey(Key key) {
    // The entry is emptied first, so a repeated release tells nobody twice.
    if (const Ref<Object> held = std::exchange(state().heldByKey[key], {})) held->Send("OnPress", false);
}

void PressKey(Key key) {
    ReleaseKey(key);  // in case its way up was missed
    // While a text field is open, keys belong to the typing. The object is remembered so that the
    // release goes to it even if the key would reach another by then.
    const Ref<Object> pressed = state().heldByKey[key] = Input::TextField() ? nullptr : ReachedBy(key);
    if (pressed) pressed->Send("OnPress", true);
    // OnPress may have hidden or destroyed the object.
    if (pressed && pressed->activeInHierarchy()) pressed->Send("OnClick");
}

void Take(const InputEvent& event) {
    if (event.finger != 0) return TakeFurtherFinger(event);
    switch (event.kind) {
        case InputEvent::Kind::pointerDown:
            // A second press without a release, or one off the screen, starts nothing.
            if (GestureOf(0) || !IsOnScreen(event.position)) break;
            state().scheme = Scheme::pointer;
            MoveTo(event.position);
            Press();
            break;
        case InputEvent::Kind::pointerMove:
            // Stays set once a pointer has moved without being pressed.
            state().isMouse |= !GestureOf(0);
            MoveTo(event.position);
            break;
        case InputEvent::Kind::pointerUp:
            MoveTo(event.position);
            Release();
            MoveTo(event.position);  // what lies under the pointer now is hovered
            break;
        // This gesture is never stored; it only finds who would hear of a press here.
        case InputEvent::Kind::wheel: GestureAt(position()).Tell("OnScroll", event.wheel); break;
        case InputEvent::Kind::keyDown:
            state().scheme = Scheme::controller;
            PressKey(event.key);
            TypeKey(event.key);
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

std::vector<Vec2> fingers() {
    std::vector<Vec2> points;
    for (const Gesture& gesture : state().gestures) {
        // Fingers on a touch area are left out, so the fall-through receiver gets only those meant
        // for it.
        if (gesture.Reaches(state().fallThrough)) points.push_back(gesture.position);
    }
    return points;
}

Scheme scheme() {
    return state().scheme;
}

void SetFallThrough(Ref<Object> receiver) {
    const Ref<Object> last = std::exchange(state().fallThrough, receiver);
    // The old receiver must not go on getting the keys.
    if (last && last == state().selected) Select(nullptr);
}

Ref<Object> fallThrough() {
    return state().fallThrough;
}

Ref<Object> selected() {
    const Ref<Object>& object = state().selected;
    // A hidden object gets no typing but keeps its place, and is selected again if it comes back
    // before something else is chosen.
    return object && object->activeInHierarchy() ? object : nullptr;
}

void Select(Ref<Object> object) {
    HandOver(state().selected, object, "OnSelect");
}

Ref<TouchArea> AreaAt(Vec2 point) {
    if (!IsOnScreen(point)) return {};
    const Scratch<DrawPanel*> panels = DrawPanel::All();
    // Backwards, because what is drawn last lies on top and takes the touch.
    for (auto panel = panels.rbegin(); panel != panels.rend(); ++panel) {
        const Ref<UiRoot> root = (*panel)->object().GetAbove<UiRoot>();
        if (!root) continue;
        const Vec2 world = root->ScreenToWorld(point);
        // Parts scrolled out of a clipped panel cannot be touched.
        if (const std::optional<Rect> clip = (*panel)->worldClip(); clip && !clip->Contains(world)) continue;
        const Scratch<DrawPanel::Item> items = (*panel)->items();
        for (auto item = items.rbegin(); item != items.rend(); ++item) {
            if (item->area && item->area->Contains(world)) return item->area;
        }
    }
    return {};
}

std::optional<Vec2> Locate(std::string_view nameOrPath) {
    // The slash makes whole names match: "Ok" finds "Menu/Ok" but not "Menu/NotOk".
    const std::string ending = "/" + std::string(nameOrPath);
    std::optional<Vec2> found;
    for (const Ref<UiRoot>& root : Scene::FindComponents<UiRoot>()) {
        const bool isReached = root->object().Search(Among::active, [&](Object& each) {
            if (!("/" + each.path()).ends_with(ending)) return false;
            // Noted before the test, so if each match is covered, the place of the last one is
            // still returned.
            found = root->WorldToScreen(Vec3(WorldCenterOf(each), 0));
            const Ref<TouchArea> area = AreaAt(*found);
            // The hit may be a part of the object or something that contains it, such as the
            // button around a label.
            return area && (area->object().IsWithin(each) || each.IsWithin(area->object()));
        });
        if (isReached) break;
    }
    return found;
}

void Route() {
    for (const InputEvent& event : Input::Events()) Take(event);
    // Fingers alone neither hover nor get tooltips.
    if (!state().isMouse) return;
    MoveTo(position());  // buttons come and go under a pointer that rests
    OfferTooltip();
}

}  // namespace engine::Touches
