#include "enginekit/animation/TweenExtension.h"

#include "engine/animation/Tweens.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Widget.h"
#include "enginekit/objects/TransformExtension.h"

namespace Zelkin::TweenExtension {

using engine::ProgressBar;
using engine::Tween;
using engine::Widget;
namespace Tweens = engine::Tweens;

Tween TweenColor(Widget& widget, Color endValue, float duration) {
    auto get = [&widget] { return widget.color; };
    auto set = [&widget](Color color) { widget.color = color; };
    return Tweens::To(&widget, get, set, endValue, duration);
}

Tween TweenFade(Widget& widget, float endValue, float duration) {
    return Tweens::To(&widget, std::bind_front(&Widget::alpha, &widget), std::bind_front(&Widget::SetAlpha, &widget),
                      endValue, duration);
}

Tween TweenProgress(ProgressBar& bar, float endValue, float duration) {
    return Tweens::To(&bar, std::bind_front(&ProgressBar::value, &bar), std::bind_front(&ProgressBar::SetValue, &bar),
                      endValue, duration);
}

Tween TweenRotateAround(Object& object, Vec3 pivot, Vec3 axis, float degrees, float duration, bool checkLast) {
    auto show = [=, &object, position = object.position(), rotation = object.rotation()](float share) {
        Quat turn = engine::AngleAxis(degrees * share, axis);
        object.SetPosition(pivot + turn * (position - pivot));
        object.SetRotation(turn * rotation);
    };
    Tween tween = Tweens::FromTo(&object, 0.f, 1.f, duration, show);
    auto complete = [show, &object] {
        show(1);
        TransformExtension::Flush(object);
    };
    return checkLast ? tween.OnComplete({&object, complete}) : tween;
}

}  // namespace Zelkin::TweenExtension
