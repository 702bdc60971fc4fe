// A touch area that calls its click list and bounces under the finger. `SetEnabled(false)` turns it and the widgets
// below it grey; it then calls nobody, but still swallows taps.
#pragma once

#include "engine/object/CallList.h"
#include "engine/ui/TouchArea.h"

namespace engine {

class Button : public TouchArea {
public:
    NESTED_NAMED_ENUM(State, normal, hover, pressed, disabled);

    State state() const { return enabled() ? state_ : State::disabled; }
    /// Touches do this; code may force a look too.
    virtual void SetState(State state, bool immediate = false);
    /// The bounce is only drawn: the object's own scale stays free for tweens and code.
    float drawnScale() const;

    bool takesTouches() const override { return true; }
    void OnPress(bool isDown) override;
    void OnHover(bool isOver);
    void OnDragStart();
    virtual void OnClick();

    void OnEnabled() override;
    void OnDisabled() override;

    static void Describe(auto& d) {
        TouchArea::Describe(d);
        d.Field("onClick", &Button::onClick);
        d.Field("sound", &Button::sound);
        d.Field("pressedScale", &Button::pressedScale);
        d.Field("greysOut", &Button::greysOut);
        d.Operation("OnHover", &Button::OnHover);
        d.Operation("OnDragStart", &Button::OnDragStart);
        d.Operation("OnClick", &Button::OnClick);
    }

    CallList onClick;
    std::string sound;          // the item of content/settings/Sounds.yaml that a click plays
    float pressedScale = 0.9f;  // 1 keeps it still
    bool greysOut = true;

private:
    State state_ = State::normal;
    bool isHovered_ = false;
    bool isHeld_ = false;
    float scaleBefore_ = 1;            // when the state last changed,
    std::optional<double> changedAt_;  // and the real time of that
};

}  // namespace engine
