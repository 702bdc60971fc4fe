/*
 * Computes a rectangle from size and pivot, carries it into other spaces, and places it by its
 * anchors. Rectangles with an anchor join a roster when enabled, and FollowAnchors goes through
 * it. Each finds its frame in the parent's space, works out its place there, and changes its size
 * and position only if that outcome differs from the last one.
 */
#include "engine/ui/UiRect.h"

#include "engine/object/Roster.h"

namespace engine {
namespace {

// Carries all four corners, because a rotation can make any of them the outermost; the result is
// the upright box around them.
template <class Carry>
Rect Carried(Rect rect, Carry carry) {
    const auto corner = [&](float x, float y) {
        const Vec2 point = carry(Vec3(rect.min() + rect.size() * Vec2(x, y), 0));
        return Rect::Between(point, point);
    };
    return Union(Union(corner(0, 0), corner(0, 1)), Union(corner(1, 1), corner(1, 0)));
}

bool AreAlike(Rect a, Rect b) {
    return glm::distance(a.min(), b.min()) + glm::distance(a.max(), b.max()) < 0.01f;
}

}  // namespace

Vec2 UiRect::size() const {
    if (size_.x > 0 && size_.y > 0) return size_;
    const Vec2 natural = naturalSize();
    return {size_.x > 0 ? size_.x : natural.x, size_.y > 0 ? size_.y : natural.y};
}

Rect UiRect::localRect() const {
    // The pivot is the origin: 100 wide with a share of 0.5 runs from -50 to 50.
    const Vec2 extent = size(), min = -extent * SharesOf(pivot);
    return {min.x, min.y, extent.x, extent.y};
}

Rect UiRect::RectIn(const Object& space) const {
    return Carried(localRect(), [&](Vec3 point) { return PointIn(space, object(), point); });
}

Rect UiRect::worldRect() const {
    return Carried(localRect(), [&](Vec3 point) { return object().ToWorld(point); });
}

void UiRect::SetAnchor(Anchor anchor) {
    anchor_ = std::move(anchor);
    outcome_.reset();
    // The qualified call joins the roster and follows the new anchor without running a subclass's
    // override a second time.
    if (isRunning()) UiRect::OnEnabled();
}

void UiRect::AnchorTo(Ref<UiRect> target, float left, float bottom, float right, float top) {
    using Side = Anchor::Side;
    SetAnchor({Side{left}, Side{bottom}, Side{right}, Side{top}, target});
}

void UiRect::FollowAnchors() {
    for (UiRect* rect : Roster<UiRect>::All()) rect->FollowAnchor();
}

void UiRect::OnCreated() {
    FollowAnchor();
}

void UiRect::OnEnabled() {
    if (!anchor_.isSet()) return;
    Roster<UiRect>::Join(*this);
    FollowAnchor();
}

void UiRect::OnDisabled() {
    Roster<UiRect>::Leave(*this);
}

// In the parent's space.
std::optional<Rect> UiRect::AnchorFrame() {
    const Ref<Object> parent = object().parent();
    if (!parent) return {};
    if (anchor_.target) {
        // The target settles first, so a chain of anchors comes right in one pass whatever the
        // roster's order.
        anchor_.target->FollowAnchor();
        return anchor_.target->RectIn(*parent);
    }
    // The search upwards is repeated only when the parent has changed or the rectangle found
    // before is gone.
    if (std::exchange(aboveFor_, parent.id()) != parent.id() || !above_) above_ = parent->GetAbove<UiRect>(Among::all);
    return above_ ? std::optional(above_->localRect()) : std::nullopt;
}

void UiRect::FollowAnchor() {
    if (!anchor_.isSet() || isFollowing_) return;
    isFollowing_ = true;  // anchors may run in a circle
    const std::optional<Rect> frame = AnchorFrame();
    isFollowing_ = false;
    if (!frame) return;

    const Vec2 extent = size();
    const Rect placed = anchor_.Place({0, 0, extent.x, extent.y}, *frame);
    if (outcome_ && AreAlike(*outcome_, placed)) return;
    outcome_ = placed;

    constexpr float least = 0.001f;  // 0 would stand for the natural length
    if (anchor_.left && anchor_.right) size_.x = std::max(placed.width, least);
    if (anchor_.bottom && anchor_.top) size_.y = std::max(placed.height, least);
    // Needs the new size, since localRect depends on it: a left edge at 10 with a local minimum of
    // -50 puts the origin at 60.
    const Vec2 origin = placed.min() - localRect().min();
    Vec3 position = object().localPosition();
    if (anchor_.left || anchor_.right) position.x = origin.x;
    if (anchor_.bottom || anchor_.top) position.y = origin.y;
    object().SetLocalPosition(position);
}

// Going by local poses also works while something above both is scaled to nothing, as an opening panel is.
Vec3 PointIn(const Object& space, const Object& object, Vec3 point) {
    if (&object == &space) return point;
    // Here the target space lies below the object, so the point is first brought into the space's
    // parent, then that last pose is undone. A scale of 0 is replaced by 1 to avoid dividing by
    // it.
    if (space.IsWithin(object)) {
        const Vec3 scale = space.localScale();
        const Vec3 moved = PointIn(*space.parent(), object, point) - space.localPosition();
        return glm::inverse(space.localRotation()) * moved / glm::mix(scale, Vec3(1), glm::equal(scale, Vec3(0)));
    }
    // Otherwise the point climbs one parent at a time until a case above applies or the top is
    // reached.
    const Vec3 outside = object.localPosition() + object.localRotation() * (object.localScale() * point);
    return object.parent() ? PointIn(space, *object.parent(), outside) : space.ToLocal(outside);
}

Rect Union(Rect a, Rect b) {
    return Rect::Between(glm::min(a.min(), b.min()), glm::max(a.max(), b.max()));
}

}  // namespace engine
