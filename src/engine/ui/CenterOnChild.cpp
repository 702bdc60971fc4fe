/*
 * Picks a child and has the scroll view glide until that child is in the middle. Recenter chooses
 * by distance, Step by reading order, and both end in CenterOn, which remembers the choice and
 * tells the listeners. Positions are compared in the view's space.
 */
#include "engine/ui/CenterOnChild.h"

#include "engine/ui/ScrollView.h"
#include "engine/ui/WrapContent.h"

namespace engine {

void CenterOnChild::CenterOn(Object& child) {
    centered_ = &child;
    view().SpringBy(view().panel().localRect().center() - PositionOf(child));
    onCenter.Notify(child);
}

void CenterOnChild::Recenter(Vec2 afterMove) {
    const std::vector<Ref<Object>> children = stops();
    if (children.empty()) return;
    // Moving the middle back equals moving all children on: with the middle at 0 and a move of
    // -300, the child now at 300 wins.
    const Vec2 middle = view().panel().localRect().center() - afterMove, axis = view().axis();
    CenterOn(*std::ranges::min(
        children, {}, [&](const Ref<Object>& child) { return std::abs(glm::dot(PositionOf(*child) - middle, axis)); }));
}

void CenterOnChild::Step(int direction) {
    const std::vector<Ref<Object>> children = stops();
    const auto current = std::ranges::find(children, centered_);
    // The remembered child may be gone or inactive by now; then the nearest one takes its place.
    if (current == children.end()) return Recenter();
    const auto next = current - children.begin() + direction;
    if (next >= 0 && next < std::ssize(children)) CenterOn(*children[next]);
}

Rect CenterOnChild::WithRoomToCentre(Rect bounds) const {
    Rect centers = bounds;
    if (const Ref<WrapContent> list = object().Get<WrapContent>()) {
        // With items of 100 in bounds from 0 to 1000, the outer centres are 50 and 950; a panel
        // 400 wide widens that to -150 and 1150.
        centers = Rect::Between(bounds.min() + list->itemSize / 2.f, bounds.max() - list->itemSize / 2.f);
    } else if (const std::vector<Ref<Object>> children = stops(); !children.empty()) {
        const Vec2 first = PositionOf(*children.front()), last = PositionOf(*children.back());
        centers = Rect::Between(glm::min(first, last), glm::max(first, last));
    }
    const Vec2 half = view().panel().size() / 2.f;
    return Rect::Between(centers.min() - half, centers.max() + half);
}

void CenterOnChild::OnFirstFrame() {
    if (!centered_) Recenter();
}

ScrollView& CenterOnChild::view() const {
    return ScrollView::Around(object());
}

std::vector<Ref<Object>> CenterOnChild::stops() const {
    std::vector<Ref<Object>> children = object().children();
    std::erase_if(children, [](const Ref<Object>& child) { return !child->activeSelf(); });
    // Y points up, so on a vertical axis this is (0, -1) and the topmost child sorts first.
    const Vec2 onwards = Vec2(1, -1) * view().axis();
    std::ranges::stable_sort(children, {},
                             [&](const Ref<Object>& each) { return glm::dot(PositionOf(*each), onwards); });
    return children;
}

Vec2 CenterOnChild::PositionOf(const Object& child) const {
    return PointIn(view().object(), child);
}

}  // namespace engine
