// Takes the input that no widget has taken and passes it on as events, so that a map can be dragged and pinched, or a
// background tapped, without a widget of its own.
//
//     FallThroughCatcher::instance().onPinch.Add({this, &Map::Zoom});
#pragma once

#include "engine/input/Input.h"
#include "enginekit/objects/SingletonMB.h"

namespace Zelkin {

class FallThroughCatcher : public SingletonMB<FallThroughCatcher> {
public:
    /// Takes the place of any other receiver.
    void OnCreated() override;

    static void Describe(auto& d) {
        d.Operation("OnPress", &FallThroughCatcher::OnPress);
        d.Operation("OnSelect", &FallThroughCatcher::OnSelect);
        d.Operation("OnClick", &FallThroughCatcher::OnClick);
        d.Operation("OnDoubleClick", &FallThroughCatcher::OnDoubleClick);
        d.Operation("OnDragStart", &FallThroughCatcher::OnDragStart);
        d.Operation("OnDragEnd", &FallThroughCatcher::OnDragEnd);
        d.Operation("OnDrag", &FallThroughCatcher::OnDrag);
        d.Operation("OnDragOver", &FallThroughCatcher::OnDragOver);
        d.Operation("OnDragOut", &FallThroughCatcher::OnDragOut);
        d.Operation("OnDrop", &FallThroughCatcher::OnDrop);
        d.Operation("OnHover", &FallThroughCatcher::OnHover);
        d.Operation("OnScroll", &FallThroughCatcher::OnScroll);
        d.Operation("OnKey", &FallThroughCatcher::OnKey);
        d.Operation("OnInput", &FallThroughCatcher::OnInput);
        d.Operation("OnSubmit", &FallThroughCatcher::OnSubmit);
        d.Operation("OnTooltip", &FallThroughCatcher::OnTooltip);
    }

    Listeners<bool> onPress;
    Listeners<> onPressStart, onPressEnd;  // after `onPress`
    Listeners<bool> onSelect;
    Listeners<> onClick, onDoubleClick;
    Listeners<> onDragStart, onDragEnd;
    Listeners<Vec2> onDrag;                                // pixels; one finger only, and never its first move
    Listeners<Ref<Object>> onDragOver, onDragOut, onDrop;  // of what is dragged
    Listeners<float> onPinch;                              // how far the fingers are apart; 1 is as at the start
    Listeners<> onPinchStart, onPinchEnd;
    Listeners<bool> onHover;
    Listeners<float> onScroll;
    Listeners<engine::Key> onKey;
    Listeners<const std::string&> onInput;
    Listeners<> onSubmit;
    Listeners<bool> onTooltip;

    bool isRunningPinch = false;
    bool isRunningDrag = false;
    bool isPressing = false;  // the last finger to come or go has come

private:
    void OnPress(bool pressed);
    void OnDrag(Vec2 delta);
    void OnDragEnd();
    void Pinch(float distance);

    void OnSelect(bool selected) { onSelect.Notify(selected); }
    void OnClick() { onClick.Notify(); }
    void OnDoubleClick() { onDoubleClick.Notify(); }
    void OnDragStart() { onDragStart.Notify(); }
    void OnDragOver(Ref<Object> dragged) { onDragOver.Notify(dragged); }
    void OnDragOut(Ref<Object> dragged) { onDragOut.Notify(dragged); }
    void OnDrop(Ref<Object> dropped) { onDrop.Notify(dropped); }
    void OnHover(bool isOver) { onHover.Notify(isOver); }
    void OnScroll(float notches) { onScroll.Notify(notches); }
    void OnKey(engine::Key key) { onKey.Notify(key); }
    void OnInput(const std::string& text) { onInput.Notify(text); }
    void OnSubmit() { onSubmit.Notify(); }
    void OnTooltip(bool show) { onTooltip.Notify(show); }

    float initialDistanceOfPinch_ = 0;  // pixels
};

}  // namespace Zelkin
