/*
 * Writes the mixed value of a tweener to its object's pose or widget, once for each Sample.
 */
#include "engine/ui/Tweeners.h"

#include "engine/ui/Widget.h"

namespace engine {

void TweenPosition::Show(Vec3 position) {
    if (worldSpace) return object().SetPosition(position);
    if (from.z == 0 && to.z == 0) position.z = object().localPosition().z;
    object().SetLocalPosition(position);
}

void TweenScale::Show(Vec3 scale) {
    object().SetLocalScale(scale);
}

void TweenRotation::Show(Vec3 degrees) {
    object().SetLocalEuler(degrees);
}

void TweenAlpha::Show(float alpha) {
    Ref<UiRect> rect = object().Get<UiRect>();
    if (!rect) rect = object().Add<Widget>();
    // An ease may overshoot its ends, so the mixed alpha can leave 0..1 and is clamped here, as
    // the colour's channels are below.
    rect->SetAlpha(Clamp01(alpha));
}

void TweenColor::Show(Color color) {
    object().GetOrAdd<Widget>()->color = {Clamp01(color.r), Clamp01(color.g), Clamp01(color.b), Clamp01(color.a)};
}

}  // namespace engine
