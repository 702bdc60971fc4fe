// The base of what hears of focus marks as they come and go.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"

// Gives each Control class one shared instance and subscribes it to the scene's two focus events,
// which the derived class has to handle. Create makes a new object named after the class and
// points `instance` at it.
template <class Control>
class TutorialFocusPosControlBase : public Component {
public:
    static Ref<Control> Create() {
        return instance = Object::Create(engine::ClassName(typeid(Control)))->Add<Control>();
    }

    // A Control with its own OnCreated must call this one, or it hears neither event.
    void OnCreated() override {
        using Self = TutorialFocusPosControlBase;
        const auto& events = EventDispatcher::OfScene();
        events->AddEventListener(PlimboEventType::ENABLE_TUTORIAL_FOCUS, this, &Self::OnEnableTutorialFocus);
        events->AddEventListener(PlimboEventType::DISABLE_TUTORIAL_FOCUS, this, &Self::OnDisableTutorialFocus);
    }

    static inline Ref<Control> instance;

protected:
    virtual void OnEnableTutorialFocus(const EUIEvent& event) = 0;
    virtual void OnDisableTutorialFocus(const EUIEvent& event) = 0;
};
