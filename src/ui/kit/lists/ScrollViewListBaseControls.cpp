// The list's page buttons, its scroll bar and its two animations.
#include "ui/kit/lists/ScrollViewListBase.h"

namespace Zelkin {
namespace {

constexpr float ItemRounding = 0.05f;  // an item this near to an edge is still in sight
constexpr float BarSpringStrength = 8;

}  // namespace

// The first item that is whole in sight becomes the last one.
void ScrollViewListBase::OnClick_ScrollUp() {
    std::vector<float> heights = ItemHeights();
    std::erase_if(heights, [](float height) { return height > ItemRounding; });
    // The topmost whole item, at height h, has to come down to the last place, which lies at item
    // size less clip size. With a clip of 400, items of 100 and h = -30, the amount is -(400 - 100
    // - 30) = -270, and the item lands at -300.
    if (!heights.empty()) TurnPage(-(GetClipAreaSize() - GetItemSize() + std::ranges::max(heights)));
}

// The last becomes the first.
void ScrollViewListBase::OnClick_ScrollDn() {
    std::vector<float> heights = ItemHeights();
    // Heights fall below 0 on the way down, so with those sizes an item is whole down to -300. If
    // the lowest one kept is at -270, the content moves up by 270 and that item stands at 0.
    std::erase_if(heights, [this](float height) { return height < GetItemSize() - GetClipAreaSize() - ItemRounding; });
    if (!heights.empty()) TurnPage(-std::ranges::min(heights));
}

std::vector<float> ScrollViewListBase::ItemHeights() const {
    std::vector<float> heights;
    for (const auto& item : itemList) heights.push_back(item->object().localPosition().y - uiPanel().clipOffset().y);
    return heights;
}

void ScrollViewListBase::TurnPage(float amount) {
    Move(amount);
    // A page can overshoot near an end. The bounds come first, so that the bar is set from the
    // corrected place.
    KeepWithinBounds();
    UpdateScrollBar(true);
}

void ScrollViewListBase::UpdateScrollBar(bool directly) {
    if (!scrollbar) return;
    followsScrollBar_ = false;
    // Records that fit the view leave no overhang to divide by, and the bar goes to its beginning.
    float value = overhang() > 0 ? std::clamp(scrolled() / overhang(), 0.f, 100.f) : 0;
    if (!directly) value = engine::Lerp(scrollbar->value(), value, 0.2f);
    // Steps of a fifth come ever nearer to an end without reaching it, so the last thousandth is
    // jumped.
    scrollbar->SetValue(value < 0.001f ? 0 : value > 0.999f ? 1 : value);
}

void ScrollViewListBase::InitScrollBar() {
    if (!scrollbar) return;
    scrollbar->SetValue(0);
    for (const Ref<engine::Widget>& part : {scrollbar->foreground, scrollbar->background}) {
        if (!part) continue;
        const Ref<engine::TouchArea> area = part->object().GetOrAdd<engine::TouchArea>();
        area->onPress.Add({this, &ScrollViewListBase::OnScrollBarPressed});
        area->onDrag.Add({this, &ScrollViewListBase::OnScrollBarDragged});
    }
    scrollView->onDragStarted.Add({this, &ScrollViewListBase::OnDragStarted});
    scrollView->onDragFinished.Add({this, &ScrollViewListBase::OnDragFinished});
    scrollView->onMomentumMove.Add({this, &ScrollViewListBase::OnMomentumMove});
    scrollView->onStoppedMoving.Add({this, &ScrollViewListBase::OnStoppedMoving});
}

// A list that glided on would pull the handle from under the finger.
void ScrollViewListBase::OnScrollBarPressed(bool isDown) {
    // Letting go counts as a change, so a press without a drag moves the list as well.
    isDown ? scrollView->Stop() : OnScrollBarChanged();
}

void ScrollViewListBase::OnScrollBarChanged() {
    followsScrollBar_ = true;
    // With an overhang of 800, a bar at 0.25 and 50 already scrolled, the goal is 200 and the
    // spring has 150 to cover.
    const float goal = scrollbar->value() * std::max(overhang(), 0.f);
    const Action settle{this, [this] { scrollView->RestrictWithinBounds(false); }};
    scrollView->SpringBy(Onwards(goal - scrolled()), settle, BarSpringStrength);
}

void ScrollViewListBase::OnDragStarted() {
    taskUpdateScrollBar_.Stop();
    taskUpdateScrollBar_ = StartRoutine(DoUpdateScrollBar());
}

void ScrollViewListBase::OnMomentumMove() {
    // While the list still travels to where the bar was put, writing its place back would draw the
    // bar away from there.
    if (!followsScrollBar_) UpdateScrollBar();
}

// The bar lags behind, and would stay short of its place.
void ScrollViewListBase::OnStoppedMoving() {
    taskUpdateScrollBar_.Stop();
    UpdateScrollBar(true);
}

Routine ScrollViewListBase::DoUpdateScrollBar() {
    co_await engine::NextFrame();
    while (true) {
        co_await engine::EndOfFrame();
        UpdateScrollBar();
    }
}

void ScrollViewListBase::StartAnimation() {
    if (!started_) return;
    StartScaleAnimation();
    StartDistanceAnimation();
}

void ScrollViewListBase::StartScaleAnimation() {
    StopScaleAnimation();
    if (itemScaleAct && isRunning()) doScaleAnimation_ = StartRoutine(DoScaleAnimation());
}

void ScrollViewListBase::StopScaleAnimation() {
    if (itemScaleAct) doScaleAnimation_.Stop();
}

void ScrollViewListBase::StartDistanceAnimation() {
    StopDistanceAnimation();
    if (itemDistanceAct && isRunning()) doDistanceAnimation_ = StartRoutine(DoDistanceAnimation());
}

void ScrollViewListBase::StopDistanceAnimation() {
    if (itemDistanceAct) doDistanceAnimation_.Stop();
}

// Stops both whatever the flags say: a flag may have been turned off since its routine began, and
// the routines do not look at it.
void ScrollViewListBase::OnDisabled() {
    doScaleAnimation_.Stop();
    doDistanceAnimation_.Stop();
}

Routine ScrollViewListBase::DoScaleAnimation() {
    while (true) {
        for (const Ref<ScrollViewItemBase>& item : itemList) ScaleItem(*item);
        co_await engine::NextFrame();
    }
}

Routine ScrollViewListBase::DoDistanceAnimation() {
    // Taken once, so that each frame works from the same start; a restart takes it anew.
    const Spread atStart = spread();
    while (true) {
        for (const Ref<ScrollViewItemBase>& item : itemList) SpreadItem(*item, atStart);
        co_await engine::NextFrame();
    }
}

}  // namespace Zelkin
