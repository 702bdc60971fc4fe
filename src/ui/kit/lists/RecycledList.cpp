/*
 * Measures a wrapping list in one coordinate that grows in the direction of reading, whichever way
 * the list runs, and scrolls by it. Rewrap sets the limits for the current number of records, and
 * fills the items through the callback it is given. ScaleItem and SpreadItem work from world
 * positions instead.
 */
#include "ui/kit/lists/RecycledList.h"

#include "core/text/Format.h"
#include "ui/widgets/WidgetUtil.h"

namespace Zelkin {

Ref<Object> RecycledList::MakeItem(const Object& original, int poolIndex) {
    const Ref<Object> made = ::WidgetUtil::AddChild(&wrapContent->object(), original);
    made->name = Format("{0:00}", poolIndex);
    return made;
}

void RecycledList::Rewrap(decltype(engine::WrapContent::onItem) onItem) {
    // A vertical list counts downwards: 10 records give -9 to 0.
    wrapContent->minIndex = IsVertical() ? -std::max(recordCount() - 1, 1) : 0;
    wrapContent->maxIndex = IsVertical() ? 0 : recordCount() - 1;
    wrapContent->onItem = std::move(onItem);
    wrapContent->Refresh();
    if (IsAllItemInClipArea()) scrollView->disableDragIfFits = true;
}

RecycledList::Span RecycledList::clip() const {
    const engine::Rect rect = clipRect();
    // y grows upwards but reading goes down, so a rect from y -500 to 100 becomes the span -100 to
    // 500.
    return IsVertical() ? Span{-rect.max().y, -rect.y} : Span{rect.x, rect.max().x};
}

RecycledList::Span RecycledList::SpanOf(int index, float size) const {
    const float middle = float(index) * GetItemSize();
    return {middle - size / 2, middle + size / 2};
}

void RecycledList::KeepPosition() {
    if (IsAllItemInClipArea()) return ResetPosition();
    scrollView->Stop();
    const Span last = SpanOf(recordCount() - 1, 2 * GetItemHalfSize());
    // With 5 records of size 100 the last spans 350 to 450. A view at 400 to 700 scrolls by 450 -
    // 700 = -250, back to 150 to 450.
    if (clip().start >= last.start) ScrollOn(last.end - clip().end);
}

void RecycledList::ScaleItem(RecycledItem& item) const {
    const float distance = std::abs(item.GetScaleTarget().position()[IsVertical()]);
    // Half way to distLimit gives 0.5, squared 0.25; with scaleMax 1 the item gets 1.25 times
    // scaleFactor.
    const float nearness = distance < distLimit ? (distLimit - distance) / distLimit : 0;
    item.SetScale((1 + scaleMax * nearness * nearness) * scaleFactor);
}

RecycledList::Spread RecycledList::spread() const {
    const float centre = centerMark->position().x;
    return {centre, std::abs(centre - maxDistanceMark->position().x)};
}

void RecycledList::SpreadItem(RecycledItem& item, Spread spread) {
    const float offset = item.object().position().x - spread.centre;
    const float rate = std::abs(offset) < spread.reach ? std::abs(offset) / spread.reach : 1;
    offset < 0 ? item.MoveVisualToLeft(rate) : item.MoveVisualToRight(rate);
}

}  // namespace Zelkin
