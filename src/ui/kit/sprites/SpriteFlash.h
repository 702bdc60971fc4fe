// Lights the flat sprite beside it up in one colour, which then fades away.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/time/Time.h"

namespace Zelkin {

class SpriteFlash : public Component {
public:
    /// From full strength, also during a flash.
    void Flash() {
        task_.Stop();
        task_ = StartRoutine(Fade());
    }

    void OnCreated() override { mat_ = object().Get<engine::SpriteRenderer>()->OwnMaterial(); }
    void OnFirstFrame() override { mat_->values.colors["_FlashColor"] = color; }
    /// Or a sprite that was hidden during a flash would come back lit, and stay so.
    void OnDisabled() override {
        task_.Stop();
        SetAmount(0);
    }

    static void Describe(auto& d) {
        d.Field("color", &SpriteFlash::color);
        d.Field("duration", &SpriteFlash::duration);
        d.Operation("Flash", &SpriteFlash::Flash);
    }

    Color color;
    float duration = 0;  // seconds

private:
    Routine Fade() {
        for (float elapsed = 0; elapsed < duration;) {
            elapsed += engine::Time::Delta();
            SetAmount(1 - elapsed / duration);
            co_await engine::NextFrame();
        }
        SetAmount(0);
    }
    void SetAmount(float amount) { mat_->values.floats["_FlashAmount"] = amount; }

    std::shared_ptr<engine::SpriteMaterial> mat_;
    engine::RoutineHandle task_;
};

}  // namespace Zelkin
