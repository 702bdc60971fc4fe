// The marks with which a tutorial's screens point at things. Here are TutorialFocus and Tutorial2DFocus.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"
#include "model/enums/Screens.h"

#include <string>

namespace engine {
class Camera;
}

namespace FocusMarks {

Ref<engine::Camera> GetUICamera();
/// Puts the mark where `camera` shows the point, plus the x and y of an offset on the canvas.
void SetPos(Object& mark, const engine::Camera& camera, const Object& point, Vec3 offset = {});

}  // namespace FocusMarks

/// Announces its mark while it is shown, for the scene's focus control to place.
class TutorialFocus : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

    static void Describe(auto& d) {
        d.Field("focusMark", &TutorialFocus::focusMark);
        d.Field("focusType", &TutorialFocus::focusType);
    }

    Ref<Object> focusMark;
    TutorialFocusType focusType = TutorialFocusType::None;
};

/// Keeps its object on another one of the interface.
class Tutorial2DFocus : public Component {
public:
    void OnEnabled() override;
    void OnFrame() override;

    static void Describe(auto& d) {
        d.Field("targetTag", &Tutorial2DFocus::targetTag);
        d.Field("target", &Tutorial2DFocus::target);
    }

    std::string targetTag;
    Ref<Object> target;  // the object with that tag, unless given
};
