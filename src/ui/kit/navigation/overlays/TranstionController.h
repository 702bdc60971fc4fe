// The overlays that cover the screen when a scene is left (`Exit`) and uncover it when the next has started (`Enter`).
// Each call takes the place of one that has not reported yet.
#pragma once

#include "Common.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tweeners.h"
#include "enginekit/tasks/Task.h"

namespace Zelkin {

/// Only shows its object, and lets the time pass.
class TranstionControllerBase : public Component {
public:
    virtual void ToggleVisible(bool visible) { object().SetActive(visible); }
    virtual void Enter(Action onFinished) { ReportAfter(enterDuration, std::move(onFinished)); }
    virtual void Exit(Action onFinished) { ReportAfter(exitDuration, std::move(onFinished)); }
    void OnFinished() { std::exchange(onFinished_, {})(); }

    static void Describe(auto& d) {
        d.Field("enterDuration", &TranstionControllerBase::enterDuration);
        d.Field("exitDuration", &TranstionControllerBase::exitDuration);
    }

    float enterDuration = 1;  // seconds
    float exitDuration = 0.3f;

protected:
    void Begin(Action onFinished);

private:
    void ReportAfter(float seconds, Action onFinished);

    Action onFinished_;
    Task delayCall_;
};

/// Fades to black and back.
class TranstionController : public TranstionControllerBase {
public:
    void ToggleVisible(bool visible) override;
    void Enter(Action onFinished) override { Fade(1, 0, enterDuration, std::move(onFinished)); }
    void Exit(Action onFinished) override { Fade(0, 1, exitDuration, std::move(onFinished)); }

    void OnCreated() override;

    static void Describe(auto& d) {
        TranstionControllerBase::Describe(d);
        d.Field("tweenColor", &TranstionController::tweenColor);
    }

    Ref<engine::TweenColor> tweenColor;
    Ref<engine::Sprite> sprite;  // the first below it

private:
    void Fade(float fromAlpha, float toAlpha, float seconds, Action onFinished);
};

}  // namespace Zelkin
