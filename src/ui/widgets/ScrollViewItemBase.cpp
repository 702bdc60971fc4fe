/*
 * Ties an item to its list and slides its children sideways together.
 */
#include "ui/widgets/ScrollViewItemBase.h"

#include "ui/widgets/ScrollViewBase.h"

void ScrollViewItemBase::Init(int wrapIndex, Ref<ScrollViewBase> list) {
    WrapIndex = wrapIndex;
    scrollView = list;
    if (!moveLimitMark) return;
    moveLimit_ = std::abs(moveLimitMark->localPosition().x);
    for (const Ref<Object>& child : object().children()) children_.push_back({child, child->localPosition().x});
}

void ScrollViewItemBase::MoveVisual(float moveX) {
    if (std::exchange(curMoveX_, moveX) == moveX) return;
    for (const auto& [child, originX] : children_) {
        // Counted from the x recorded at Init, so moves do not add up: 10 and then 15 ends at
        // originX + 15.
        child->SetLocalPosition(engine::WithX(child->localPosition(), originX + moveX));
    }
}
