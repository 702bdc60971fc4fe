/*
 * Looks at the end of each frame for the first listed item near the pivot, and plays the sound
 * when it is neither of the two remembered ones. Init starts this over with a new list.
 */
#include "ui/kit/layout/UIScrollViewSFX.h"

namespace Zelkin {

void UIScrollViewSFX::Init(std::vector<Ref<Object>> itemList, Ref<Object> item) {
    itemList_ = std::move(itemList);
    prevItem_ = FirstInTarget();
    currItem_ = item;
    update_.Stop();
    Play();
    update_ = StartRoutine(Watch());
}

bool UIScrollViewSFX::IsInTarget(const Object& item) const {
    const bool checkH = rangeH > 0, checkV = rangeV > 0;
    // Without the second test, two ranges of 0 would let every active item through.
    if (!item.activeSelf() || (!checkH && !checkV)) return false;
    return (!checkH || IsInRangeH(item)) && (!checkV || IsInRangeV(item));
}

Ref<Object> UIScrollViewSFX::FirstInTarget() const {
    for (const Ref<Object>& item : itemList_) {
        if (item && IsInTarget(*item)) return item;
    }
    return {};
}

Routine UIScrollViewSFX::Watch() {
    while (true) {
        co_await engine::EndOfFrame();
        const Ref<Object> item = FirstInTarget();
        if (!item || item == prevItem_ || item == currItem_) continue;
        // After A and B, reaching C leaves B and C silent, so A sounds again.
        prevItem_ = std::exchange(currItem_, item);
        Play();
    }
}

}  // namespace Zelkin
