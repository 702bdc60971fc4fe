// The base of the components that move a widget between two values, on the engine's clock (engine/ui/Tweeners.h).
// A tweener plays while it is enabled on an active object. At its goal it switches itself off and reports, exactly once
// a play: backwards too, and also when it stood there already.
#pragma once

#include "engine/animation/Ease.h"
#include "engine/object/CallList.h"

namespace engine {

class Tweener : public Component {
public:
    NESTED_NAMED_ENUM(Style, once, loop, pingPong);

    /// The object's tweener of that class, or a new one, playing once from the start. The caller sets its values.
    template <class T>
    static Ref<T> Begin(Object& object, float duration);

    /// Both go on from the present factor. The delay comes only before a forward play from the start.
    void PlayForward();
    void PlayReverse();
    /// Shows the start. An enabled tweener plays on from there, forwards.
    void ResetToBeginning();
    /// Switches it off and shows the start (0) or the end (1), without a report.
    void StopAt(float factor);
    /// Sets the factor and shows it.
    void Sample(float factor);

    /// The loop's call.
    static void StepAll();

    void OnEnabled() override;
    void OnDisabled() override;

    static void Describe(auto& d) {
        d.Field("delay", &Tweener::delay);
        d.Field("duration", &Tweener::duration);
        d.Field("ease", &Tweener::ease);
        d.Field("style", &Tweener::style);
        d.Field("onFinished", &Tweener::onFinished);
        d.Operation("PlayForward", &Tweener::PlayForward);
        d.Operation("PlayReverse", &Tweener::PlayReverse);
    }

    float delay = 0;  // seconds
    float duration = 1;
    Ease ease = Ease::linear;
    Style style = Style::once;  // the other two never finish
    float factor = 0;           // 0 at the start, 1 at the end
    CallList onFinished;

protected:
    /// `share` is the eased factor, which may leave 0..1.
    virtual void Apply(float share) = 0;

private:
    void Step(float seconds);

    bool isReversed_ = false;
    float waited_ = 0;
};

template <class T>
Ref<T> Tweener::Begin(Object& object, float duration) {
    const Ref<T> made = object.GetOrAdd<T>();
    Tweener& tweener = *made;
    tweener.delay = tweener.factor = 0;
    tweener.duration = duration;
    tweener.style = Style::once;
    tweener.PlayForward();
    return made;
}

}  // namespace engine
