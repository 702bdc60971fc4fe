// The base of what hears of focus marks as they come and go, and places them.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"
#include "engine/render/Camera.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"
#include "ui/ingame/coach/FocusMarks.h"

template <class Control>
class TutorialFocusPosControlBase : public Component {
public:
    static Ref<Control> Create() {
        return instance = Object::Create(engine::ClassName(typeid(Control)))->Add<Control>();
    }

    void OnCreated() override {
        using Self = TutorialFocusPosControlBase;
        G.ED->AddEventListener(PlimboEventType::ENABLE_TUTORIAL_FOCUS, this, &Self::OnEnableTutorialFocus);
        G.ED->AddEventListener(PlimboEventType::DISABLE_TUTORIAL_FOCUS, this, &Self::OnDisableTutorialFocus);
        gameCam = engine::Camera::Main();
        uiCam = FocusMarks::GetUICamera();
    }

    static inline Ref<Control> instance;
    Ref<engine::Camera> gameCam, uiCam;

protected:
    virtual void OnEnableTutorialFocus(const EUIEvent& event) = 0;
    virtual void OnDisableTutorialFocus(const EUIEvent& event) = 0;

    void SetPos(Object& target, const engine::Camera& camera, const Object& point, Vec3 offset = {}) const {
        FocusMarks::Place(target, *uiCam, point, camera, offset);
    }
};
