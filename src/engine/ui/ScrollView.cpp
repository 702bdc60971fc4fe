/*
 * Scrolls by moving its object and shifting the clip region against it, both in Shift. A drag
 * moves the content at once and OnFrame measures its speed; after release, OnFrame lets that speed
 * run out or follows a spring. At most one of these drives a frame: the finger, then the spring,
 * then the flick. A flick that has become slow ends in a spring back to the bounds, and the end of
 * a spring is what notifies onStoppedMoving.
 */
#include "engine/ui/ScrollView.h"

#include "engine/time/Time.h"
#include "engine/ui/CenterOnChild.h"
#include "engine/ui/Spring.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/Widget.h"
#include "engine/ui/WrapContent.h"

namespace engine {
namespace {

// Strengths, as `SpringShare` takes them.
constexpr float Friction = 3;
constexpr float FrictionBeyondTheEdge = 40;
constexpr float SpeedTracking = 30;

constexpr float SlowestFlick = 40;  // a second
constexpr float WheelNotch = 180;

}  // namespace

ScrollView& ScrollView::Around(Object& content) {
    if (const Ref<ScrollView> view = content.GetAbove<ScrollView>(Among::all)) return *view;
    throw MissingObject(fmt::format("'{}' needs a ScrollView above it", content.path()));
}

DrawPanel& ScrollView::panel() const {
    return *object().GetOrAdd<DrawPanel>();
}

void ScrollView::MoveRelative(Vec2 amount) {
    Stop();
    Shift(amount);
}

void ScrollView::SpringBy(Vec2 amount, Action onArrived, float strength) {
    Stop();
    spring_ = Spring{amount * axis(), std::move(onArrived), strength};
}

// A spring that is dropped here never calls its onArrived.
void ScrollView::Stop() {
    spring_.reset();
    velocity_ = {};
}

Rect ScrollView::contentBounds() const {
    const Ref<WrapContent> list = object().GetBelow<WrapContent>();
    // A list's own bounds go before measured ones. With no widgets to measure, the content counts
    // as being as large as the panel.
    const Rect bounds = list ? list->bounds() : Widget::BoundsOf(object(), object()).value_or(panel().localRect());
    const Ref<CenterOnChild> centring = object().GetBelow<CenterOnChild>();
    return centring && centring->enabled() ? centring->WithRoomToCentre(bounds) : bounds;
}

// Measures as if the content had already moved by `afterMove`. The two candidates are the moves
// that make the low or the high edges meet. For a clip of 0..100 and content of 10..210 they are
// -10 and -110, and clamping 0 between them gives -10. Content of 0..60 fits, with 0 and 40, and
// the pivot picks a point between these.
Vec2 ScrollView::ConstrainOffset(Vec2 afterMove) const {
    const Rect clip = panel().localRect(), content = contentBounds();
    const int i = movement == Movement::horizontal ? 0 : 1;
    const float alignLow = clip.min()[i] - content.min()[i] - afterMove[i];
    const float alignHigh = clip.max()[i] - content.max()[i] - afterMove[i];
    const bool fits = alignLow <= alignHigh;
    return axis() *
           (fits ? Lerp(alignLow, alignHigh, SharesOf(contentPivot)[i]) : std::clamp(0.f, alignHigh, alignLow));
}

void ScrollView::RestrictWithinBounds(bool instant) {
    if (instant) return MoveRelative(ConstrainOffset());
    SpringBy(ConstrainOffset());
}

void ScrollView::ResetPosition() {
    const Rect clip = panel().localRect(), content = contentBounds();
    MoveRelative(Vec2(clip.x - content.x, clip.max().y - content.max().y) * axis());
    // The step above lines up the beginnings; content that fits may still have to go where its
    // pivot says.
    RestrictWithinBounds(true);
}

void ScrollView::OnPress(bool isDown) {
    TouchArea::OnPress(isDown);
    if (!isRunning()) return;
    if (isDown && CanDrag()) {
        isHeld_ = true;
        Stop();
    } else if (std::exchange(isHeld_, false)) {
        LetGo();
    }
}

void ScrollView::OnDrag(Vec2 pixels) {
    TouchArea::OnDrag(pixels);
    const Ref<UiRoot> root = object().GetAbove<UiRoot>();
    if (!isHeld_ || !root) return;
    if (!std::exchange(isDragging_, true)) onDragStarted.Notify();

    const auto local = [&](Vec2 point) { return Vec2(object().ToLocal(root->ScreenToWorld(point))); };
    // Subtracting the converted origin leaves only the distance, without the place of the object.
    Vec2 amount = (local(pixels) - local({})) * axis();
    // Beyond its edge the content pulls back like rubber.
    if (const Vec2 back = ConstrainOffset(amount); glm::dot(back, amount) < 0) {
        // Only the part of the move beyond the edge is slowed. A move of 50 that passes the edge
        // by 20 becomes 38; when the content was outside already, the whole move counts.
        const Vec2 beyond = glm::length(back) < glm::length(amount) ? -back : amount;
        amount -= beyond * 0.6f;
    }
    dragged_ += amount;
    Shift(amount);
}

void ScrollView::OnScroll(float notches) {
    if (!isRunning() || isHeld_ || !CanDrag()) return;
    const Vec2 onwards = Vec2(-1, 1) * axis() * -notches;
    if (const Ref<CenterOnChild> centring = object().GetBelow<CenterOnChild>(); centring && centring->enabled()) {
        return centring->Step(notches < 0 ? 1 : -1);
    }
    // Adds what the running spring still has to go, so quick notches add up: 100 left and one more
    // notch make 280. This has to be read before SpringBy drops that spring.
    const Vec2 amount = (spring_ ? spring_->rest : Vec2(0)) + onwards * WheelNotch;
    SpringBy(amount + ConstrainOffset(amount));
}

void ScrollView::OnCreated() {
    panel().clips = true;
}

void ScrollView::OnFrame() {
    const float seconds = Time::Delta(Clock::real);
    if (seconds <= 0) return;
    if (isHeld_) {
        // Smoothed over frames. A finger that rests adds no distance, so the speed sinks and
        // letting go then makes no flick.
        velocity_ = Lerp(velocity_, std::exchange(dragged_, {}) / seconds, SpringShare(SpeedTracking, seconds));
    } else if (spring_) {
        FollowSpring(seconds);
    } else if (velocity_ != Vec2(0)) {
        Coast(seconds);
    }
}

void ScrollView::OnDisabled() {
    // No release may follow once disabled, so the hold ends here and a begun drag still reports
    // its end.
    if (std::exchange(isHeld_, false)) LetGo();
}

bool ScrollView::CanDrag() const {
    return !disableDragIfFits || glm::dot(contentBounds().size() - panel().size(), axis()) > 0.5f;
}

void ScrollView::Shift(Vec2 amount) {
    // The amount is in local units, the position in the parent's, hence the scale. The opposite
    // clip offset keeps the visible window in place.
    object().SetLocalPosition(object().localPosition() + Vec3(amount, 0) * object().localScale());
    panel().SetClipOffset(panel().clipOffset() - amount);
}

void ScrollView::LetGo() {
    dragged_ = {};
    if (std::exchange(isDragging_, false)) onDragFinished.Notify();
    if (const Ref<CenterOnChild> centring = object().GetBelow<CenterOnChild>(); centring && centring->enabled()) {
        // A flick would coast for about its speed divided by the friction; half of that is passed
        // on, 100 for a speed of 600.
        centring->Recenter(velocity_ / (2 * Friction));
    } else if (glm::length(velocity_) < SlowestFlick) {
        RestrictWithinBounds(false);
    }
}

void ScrollView::Coast(float seconds) {
    Shift(velocity_ * seconds);
    const bool isBeyond = ConstrainOffset() != Vec2(0);
    velocity_ *= 1 - SpringShare(isBeyond ? FrictionBeyondTheEdge : Friction, seconds);
    // The spring that this starts also sets the speed to zero, which ends the coasting.
    if (glm::length(velocity_) < SlowestFlick) RestrictWithinBounds(false);
    onMomentumMove.Notify();
}

void ScrollView::FollowSpring(float seconds) {
    // At strength 12, a frame of 16 ms covers about 18 of 100 units. The last half unit is taken
    // in one step, as the shares alone would never quite arrive.
    if (glm::length(spring_->rest) > 0.5f) {
        const Vec2 amount = spring_->rest * SpringShare(spring_->strength, seconds);
        spring_->rest -= amount;
        Shift(amount);
        return onMomentumMove.Notify();
    }
    // Taken out before the callback runs, so that onArrived can start a new spring without losing
    // it.
    const Spring spring = *std::exchange(spring_, std::nullopt);
    Shift(spring.rest);
    Guarded(spring.onArrived);
    onStoppedMoving.Notify();
}

}  // namespace engine
