/*
 * Checks what reaches the FallThroughCatcher, which hears of touches, mouse and keys that no
 * widget takes. Note hangs a listener on an event that appends the event's name and argument to
 * one string, input is posted, and Heard returns that string and empties it. The order of events
 * is thus checked along with their number. Events without a Note leave no trace in the string, so
 * each test hears only what it asked for.
 */
#include "KitTesting.h"
#include "engine/ui/TouchArea.h"
#include "ui/kit/touch/FallThroughCatcher.h"

namespace {

class FallingThrough : public KitTest {
protected:
    // The name is captured by copy, since the caller's string is gone by the time the event fires.
    void Note(const std::string& name, Listeners<>& event) {
        event.Add([=, this] { heard_ += name + " "; });
    }
    template <class T>
    void Note(const std::string& name, Listeners<T>& event) {
        event.Add([=, this](T what) { heard_ += name + ":" + TextOf(what) + " "; });
    }
    // Emptying on reading means that each expectation covers only what came since the one before.
    std::string Heard() { return std::exchange(heard_, ""); }

    // Each step gets a frame of its own, so that moves of several fingers are handled one after
    // another.
    static void Finger(int finger, Kind kind, Vec2 point) {
        engine::Input::Post({.kind = kind, .position = OnScreen(point), .finger = finger});
        RunFrames();
    }

    Zelkin::FallThroughCatcher& catcher = Zelkin::FallThroughCatcher::instance();

private:
    // The overloads below win for their exact types, and what is left goes through Value. A Vec2
    // is noted by its x alone, which is enough because the drags here run sideways.
    static std::string TextOf(const auto& what) { return Value(what).AsText(); }
    static std::string TextOf(Vec2 delta) { return TextOf(delta.x); }
    static std::string TextOf(engine::Key key) { return engine::EnumName(key); }
    static std::string TextOf(Ref<Object> object) { return object->name; }

    std::string heard_;
};

TEST_F(FallingThrough, TwoQuickTapsAreADoubleClick) {
    Note("press", catcher.onPress);
    Note("start", catcher.onPressStart);
    Note("end", catcher.onPressEnd);
    Note("click", catcher.onClick);
    Note("double", catcher.onDoubleClick);
    const std::string tap = "press:True start press:False end click ";
    Tap();
    // Half a second is too long for a double click, so the first two taps stay single.
    RunSeconds(0.5);
    Tap();
    EXPECT_EQ(Heard(), tap + tap);
    // This tap closely follows the second and makes the pair, with "double" after its own click.
    // The next one is just as quick but begins anew, as a tap counts in one pair only.
    Tap();
    Tap();
    EXPECT_EQ(Heard(), tap + "double " + tap);
}

TEST_F(FallingThrough, ADragLosesItsFirstMoveAndASecondFingerMakesItAPinch) {
    Note("drag", catcher.onDrag);
    Note("pinching", catcher.onPinchStart);
    Note("pinch", catcher.onPinch);
    Note("pinched", catcher.onPinchEnd);
    Note("click", catcher.onClick);
    Finger(0, Kind::pointerDown, {});
    // The first move only sets the drag going and is not reported. The next covers 60 units of the
    // root, which the event gives as 30.
    Finger(0, Kind::pointerMove, {40, 0});
    Finger(0, Kind::pointerMove, {100, 0});
    EXPECT_EQ(Heard(), "drag:30 ");

    Finger(1, Kind::pointerDown, {200, 0});
    // The pinch starts with this move, and the distance it leaves, 300 - 100 = 200, counts as 1.
    // The other finger then goes to -100, making it 400, and 400 / 200 = 2.
    Finger(1, Kind::pointerMove, {300, 0});
    Finger(0, Kind::pointerMove, {-100, 0});
    EXPECT_EQ(Heard(), "pinching pinch:1 pinch:2 ");

    Finger(2, Kind::pointerDown, {0, 500});
    Finger(2, Kind::pointerUp, {0, 500});
    EXPECT_EQ(Heard(), "") << "two are still down";
    // Lifting one of the two fingers ends the pinch. The finger that is left gives neither a click
    // nor a second end.
    Finger(1, Kind::pointerUp, {300, 0});
    Finger(0, Kind::pointerUp, {-100, 0});
    EXPECT_EQ(Heard(), "pinched ");
    EXPECT_FALSE(catcher.isRunningDrag || catcher.isPressing);
}

TEST_F(FallingThrough, APinchThatBeginsInOnePointStaysAtOne) {
    Note("pinch", catcher.onPinch);
    Finger(0, Kind::pointerDown, {});
    Finger(1, Kind::pointerDown, {100, 0});
    // The move to 50 only sets the drag going. At 100 both fingers are in one point, so the pinch
    // begins with a distance of 0. A later distance of 200 cannot be divided by that, and the
    // scale stays 1.
    for (float x : {50, 100, 300}) Finger(0, Kind::pointerMove, {x, 0});
    EXPECT_EQ(Heard(), "pinch:1 pinch:1 ");
}

TEST_F(FallingThrough, AFingerOnAWidgetTakesNoPartInAPinch) {
    Note("press", Show("components: {Widget: , TouchArea: }")->Get<engine::TouchArea>()->onPress);
    Note("drag", catcher.onDrag);
    Note("pinch", catcher.onPinch);
    // This finger lands on the widget and belongs to it. The other one is then alone for the
    // catcher, so its moves are a plain drag, again with the first one lost.
    Finger(1, Kind::pointerDown, {});
    Finger(0, Kind::pointerDown, {200, 0});
    for (const float x : {240, 300}) Finger(0, Kind::pointerMove, {x, 0});
    EXPECT_EQ(Heard(), "press:True drag:30 ");
}

TEST_F(FallingThrough, WhatIsDraggedOffAWidgetCanBeDropped) {
    Show("name: Card\ncomponents: {Widget: , TouchArea: }");
    Note("over", catcher.onDragOver);
    Note("out", catcher.onDragOut);
    Note("drop", catcher.onDrop);
    Touch(Kind::pointerDown, {});
    Touch(Kind::pointerMove, {300, 0});
    // The finger is back on the card when it lifts, so the catcher hears that the card has left,
    // but of no drop.
    Touch(Kind::pointerUp, {});
    EXPECT_EQ(Heard(), "over:Card out:Card ");
    Drag({}, {300, 0}, 0);
    EXPECT_EQ(Heard(), "over:Card drop:Card out:Card ");

    Note("start", catcher.onDragStart);
    Note("end", catcher.onDragEnd);
    Drag({300, 0}, {-300, 0}, 0);
    EXPECT_EQ(Heard(), "start end ") << "nothing is dropped on itself";
}

TEST_F(FallingThrough, TheMouseAndTheKeysComeThrough) {
    Show("components: {Widget: , TouchArea: }");
    Note("hover", catcher.onHover);
    Note("tip", catcher.onTooltip);
    Note("select", catcher.onSelect);
    Note("scroll", catcher.onScroll);
    Note("key", catcher.onKey);
    Note("submit", catcher.onSubmit);
    Note("input", catcher.onInput);

    Touch(Kind::pointerMove, {300, 0});
    // The tooltip needs about a second of rest: nothing after 0.9 seconds, shown after 1.1. The
    // tap that follows selects and takes it away again.
    RunSeconds(0.9);
    EXPECT_EQ(Heard(), "hover:True ");
    RunSeconds(0.2);
    Tap({300, 0});
    EXPECT_EQ(Heard(), "tip:True select:True tip:False ");

    engine::Input::Post({.kind = Kind::wheel, .wheel = -2});
    engine::Input::Post({.kind = Kind::text, .text = "go"});
    // Enter is heard twice, as a key and as a submit. The tap after it hits the widget, which
    // takes both hover and selection from the catcher.
    PressKey(engine::Key::enter);
    Tap();
    EXPECT_EQ(Heard(), "scroll:-2 input:go key:enter submit hover:False select:False ");
}

}  // namespace
