// What the library's list (`ScrollViewListBase`) and the game's (`ScrollViewBase`) have in common: a few item objects
// that wrap round in a scroll view, the measures of that view, and the two animations. It knows how many records there
// are, but nothing of them.
#pragma once

#include "engine/ui/ScrollView.h"
#include "engine/ui/WrapContent.h"
#include "ui/kit/lists/RecycledItem.h"

namespace Zelkin {

class RecycledList : public Component {
public:
    bool IsVertical() const { return scrollView->movement == engine::ScrollView::Movement::vertical; }
    /// From one item to the next.
    virtual int GetItemSize() const { return std::max(wrapContent->itemSize, 1); }
    virtual float GetItemHalfSize() const { return GetItemSize() * 0.5f; }
    /// Along the list.
    float GetClipAreaSize() const { return glm::dot(scrollView->panel().size(), scrollView->axis()); }
    int GetVisibleItemCount() const { return static_cast<int>(GetClipAreaSize() / GetItemSize()); }
    int GetMaxItemNum() const { return GetVisibleItemCount() + 4; }
    bool IsAllItemInClipArea(float padding = 0) const { return overhang() <= padding; }

    static void Describe(auto& d) {
        d.Field("wrapContent", &RecycledList::wrapContent);
        d.Field("scrollView", &RecycledList::scrollView);
        d.Field("distLimit", &RecycledList::distLimit);
        d.Field("scaleMax", &RecycledList::scaleMax);
        d.Field("scaleFactor", &RecycledList::scaleFactor);
        d.Field("itemDistanceAct", &RecycledList::itemDistanceAct);
        d.Field("maxDistanceMark", &RecycledList::maxDistanceMark);
        d.Field("centerMark", &RecycledList::centerMark);
    }

    Ref<engine::WrapContent> wrapContent;
    Ref<engine::ScrollView> scrollView;

    // Items may swell near the middle of the screen.
    float distLimit = 1;  // world units
    float scaleMax = 1;   // what is added in the very middle
    float scaleFactor = 1;
    // Their children may move away from the centre mark, the further the nearer they are to the other mark.
    bool itemDistanceAct = false;
    Ref<Object> maxDistanceMark, centerMark;

protected:
    /// A stretch of the list, measured in the direction of reading from the middle of the first record.
    struct Span {
        float start, end;
    };
    /// The two marks, along the world's x.
    struct Spread {
        float centre, reach;
    };

    virtual int recordCount() const = 0;

    /// The object at that place of the pool.
    Ref<Object> MakeItem(const Object& original, int poolIndex);
    /// Tells the wrapping content how many records there are, and has it fill every item.
    void Rewrap(decltype(engine::WrapContent::onItem) onItem);

    engine::Rect clipRect() const { return scrollView->panel().RectIn(wrapContent->object()); }
    Span clip() const;
    Span SpanOf(int index, float size) const;
    /// By how much the list is longer than its view.
    float overhang() const { return float(recordCount()) * GetItemSize() - GetClipAreaSize(); }
    /// From the beginning, in the direction of reading.
    float scrolled() const { return glm::dot(-scrollView->panel().clipOffset(), Onwards(1)); }
    /// The move of the content that scrolls on by that distance.
    Vec2 Onwards(float distance) const { return IsVertical() ? Vec2(0, distance) : Vec2(-distance, 0); }

    /// The wrapping content keeps up with a move of any length.
    void ScrollOn(float distance) { scrollView->MoveRelative(Onwards(distance)); }
    void ResetPosition() { scrollView->MoveRelative(scrollView->panel().clipOffset()); }
    /// After the records have changed: stays where it is, unless that would leave no more than the last one in sight.
    void KeepPosition();

    void ScaleItem(RecycledItem& item) const;
    Spread spread() const;
    static void SpreadItem(RecycledItem& item, Spread spread);
};

}  // namespace Zelkin
