/*
 * Lets a few children stand for a long list by moving them to the places around the middle of the
 * view. Refresh hooks Wrap to the panel's clip movement, sets the starting position and forgets
 * the known places, so the Wrap that follows fills each child. Later scrolling calls Wrap alone,
 * which touches only children whose place has changed.
 */
#include "engine/ui/WrapContent.h"

#include "engine/ui/CenterOnChild.h"
#include "engine/ui/ScrollView.h"

namespace engine {

void WrapContent::SortByName() {
    std::vector<Ref<Object>> children = object().children();
    std::ranges::stable_sort(children, {}, [](const Ref<Object>& child) { return child->name; });
    for (size_t i = 0; i < children.size(); ++i) children[i]->SetSiblingIndex(static_cast<int>(i));
    Refresh();
}

void WrapContent::Refresh() {
    view().panel().onClipMoved.Add({this, &WrapContent::Wrap});
    TakeStartingPosition();
    placeOf_.clear();
    Wrap();
}

Rect WrapContent::bounds() const {
    const auto [first, last] = places();
    const Vec2 origin = object().localPosition(), half(itemSize / 2.f);
    const Vec2 a = origin + step() * float(first), b = origin + step() * float(last);
    return Rect::Between(glm::min(a, b) - half, glm::max(a, b) + half);
}

void WrapContent::OnFirstFrame() {
    isReady_ = true;
    Refresh();
}

ScrollView& WrapContent::view() const {
    return ScrollView::Around(object());
}

bool WrapContent::isVertical() const {
    return view().movement == ScrollView::Movement::vertical;
}

Vec2 WrapContent::step() const {
    return (isVertical() ? Vec2(0, -1) : Vec2(1, 0)) * float(std::max(itemSize, 1));
}

// Children that do not even fill the view are the whole list, whatever the indices say.
WrapContent::Places WrapContent::places() const {
    // Vertical places are negated indices: minIndex -9 and maxIndex 0 give first 0 and last 9.
    const int first = isVertical() ? -maxIndex : minIndex, last = isVertical() ? -minIndex : maxIndex;
    const int count = std::max(object().childCount(), 1);
    const bool recycles = count * itemSize > glm::dot(view().panel().size(), view().axis());
    // At least `count` places come out, which keeps the lower bound of the clamp in Wrap from
    // passing the upper one.
    return {first, recycles ? std::max(last, first + count - 1) : first + count - 1};
}

void WrapContent::TakeStartingPosition() {
    const DrawPanel& panel = view().panel();
    const Rect clip = panel.localRect();
    const Vec2 start = Vec2(clip.x, clip.max().y) + step() / 2.f;
    const Vec2 goal = (object().Get<CenterOnChild>() ? clip.center() : start) - panel.clipOffset();
    Vec3 position = object().localPosition();
    // The flag serves as the index: 0 is x, 1 is y. The other coordinates stay.
    position[isVertical()] = goal[isVertical()];
    object().SetLocalPosition(position);
}

// Child i always stands on a place whose number leaves the remainder i, so a move of any length is one step.
void WrapContent::Wrap() {
    const std::vector<Ref<Object>> children = object().children();
    const int count = static_cast<int>(children.size());
    if (count == 0) return;
    const auto [first, last] = places();
    const Vec2 toMiddle = view().panel().localRect().center() - Vec2(object().localPosition());
    const float middle = glm::dot(toMiddle, step()) / glm::dot(step(), step());
    // The children are spread evenly about the middle: 5 of them around place 7 begin at 5 and end
    // at 9.
    const int firstShown = std::clamp(RoundToInt(middle - (count - 1) / 2.f), first, last - count + 1);

    for (int i = 0; i < count; ++i) {
        if (!children[i]) continue;
        // The second `+ count` mends the negative remainder of C++. With first 0, count 5,
        // firstShown 7 and i 1, -6 leaves -1, then 4, so the child goes to place 11.
        const int place = firstShown + ((first + i - firstShown) % count + count) % count;
        const auto [known, isNew] = placeOf_.try_emplace(children[i].id(), place);
        // The new place is stored even when the child is skipped; a new entry already holds it,
        // hence the test of isNew.
        if (std::exchange(known->second, place) == place && !isNew) continue;
        children[i]->SetLocalPosition(Vec3(step() * float(place), 0));
        Guarded(onItem, *children[i], i, isVertical() ? -place : place);
    }
}

}  // namespace engine
