// Slides its object, at its own height, to where the main camera looks. So a small floor or a small shower of rain
// covers a map of any size.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"
#include "engine/render/Camera.h"

class StayInView : public Component {
public:
    void OnLateFrame() override {
        const Ref<engine::Camera> camera = engine::Camera::Main();
        if (!camera) return;
        const Vec3 eye = camera->object().position(), sight = camera->object().forward(), here = object().position();
        if (sight.y > -LeastDip) return;

        Vec3 seen = eye + sight * ((here.y - eye.y) / sight.y);
        if (step > 0) seen = glm::round(seen / step) * step;
        seen.y = here.y;
        if (seen != here) object().SetPosition(seen);
    }

    static void Describe(auto& d) { d.Field("step", &StayInView::step); }

    float step = 0;  // it moves by whole steps, so that a pattern which repeats as often seems to stand still

private:
    static constexpr float LeastDip = 0.1f;  // a camera that looks at the horizon looks at no place
};
