/*
 * Moves one coordinate of an object, in world or local space, and shifts the anchors of a local
 * widget by the same distance.
 */
#include "ui/kit/tweens/TweenPositionProp.h"

#include "engine/ui/UiRect.h"

namespace Zelkin {

void TweenPositionProp::MoveAlong(int axis, float coordinate) {
    Vec3 goal = position();
    // The exchange puts the new coordinate into `goal` and yields the old: 30 to 50 gives 20.
    const float distance = coordinate - std::exchange(goal[axis], coordinate);
    if (worldSpace) return object().SetPosition(goal);

    if (const Ref<engine::UiRect> rect = object().Get<engine::UiRect>(); rect && rect->anchor().isSet()) {
        engine::Anchor anchor = rect->anchor();
        for (auto* side : {axis == 0 ? &anchor.left : &anchor.bottom, axis == 0 ? &anchor.right : &anchor.top}) {
            if (*side) (*side)->offset += distance;
        }
        rect->SetAnchor(anchor);
    }
    object().SetLocalPosition(goal);
}

}  // namespace Zelkin
