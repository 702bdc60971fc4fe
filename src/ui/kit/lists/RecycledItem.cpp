/*
 * Shifts an item's children by a distance from their recorded x, so repeated shifts do not add up.
 */
#include "ui/kit/lists/RecycledItem.h"

namespace Zelkin {

void RecycledItem::MoveVisual(float distance) {
    if (std::exchange(curMoveX_, distance) == distance) return;
    for (const auto& [child, originX] : children_) {
        child->SetLocalPosition(engine::WithX(child->localPosition(), originX + distance));
    }
}

void RecycledItem::RecordChildren() {
    // Without a mark children_ stays empty, and MoveVisual has nothing to move.
    if (!moveLimitMark) return;
    moveLimit_ = std::abs(moveLimitMark->localPosition().x);
    for (const Ref<Object>& child : object().children()) children_.push_back({child, child->localPosition().x});
}

}  // namespace Zelkin
