/*
 * Carries points between the main camera and the interface's camera by way of viewport or screen
 * coordinates, and gathers or scrolls the parts of a panel. The conversions take the interface's
 * camera from GetCamera2D with its cache on, and use both cameras unchecked, so both must exist by
 * then.
 */
#include "ui/kit/helpers/WidgetUtil.h"

#include "engine/base/Session.h"
#include "engine/render/Camera.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Tweener.h"

namespace Zelkin::WidgetUtil {

using engine::Camera;
using engine::Tweener;

namespace {

// A type of its own, so that the session's entry for it is not shared with another use of
// `Ref<Camera>`.
struct CachedCamera2D : Ref<Camera> {};

bool EndsLater(const Tweener& a, const Tweener& b) {
    // Ends at 2.0 and 1.4 differ by 0.6, which rounds to 1 and counts as later; 2.0 and 1.6 round
    // to 0 and count as equal.
    return engine::RoundToInt((a.delay + a.duration) - (b.delay + b.duration)) > 0;
}

}  // namespace

Ref<Camera> GetCamera2D(const Object& object, bool useCache) {
    if (!useCache) return Camera::OfLayer(object.layer);
    // A reference, so the assignment below fills the session's entry, and fills it again once that
    // camera is gone.
    Ref<Camera>& cached = engine::PerSession<CachedCamera2D>();
    if (!cached) cached = Camera::OfLayer(object.layer);
    return cached;
}

std::vector<Ref<Tweener>> GetTweeners(Object& root) {
    std::vector<Ref<Tweener>> all = ComponentExtension::GetAll<Tweener>(root);
    // Sorted by insertion: "more than half a second later" is no strict order.
    for (size_t next = 1; next < all.size(); ++next) {
        // Ends at 1.0, 1.4 and 1.8 keep that order: each is only 0.4 after its neighbour, and the
        // swapping stops at the first neighbour that is not earlier.
        for (size_t i = next; i > 0 && EndsLater(*all[i], *all[i - 1]); --i) std::swap(all[i], all[i - 1]);
    }
    return all;
}

std::vector<Ref<engine::UiRect>> GetUIRects(Object& root) {
    return ComponentExtension::GetAll<engine::UiRect>(root);
}

void CenterOn(engine::ScrollView& scrollView, Vec3 worldPos) {
    Object& view = scrollView.object();
    scrollView.MoveRelative((scrollView.panel().localRect().center() - Vec2(view.ToLocal(worldPos))) *
                            scrollView.axis());

    const Vec3 centred = view.localPosition();
    const Vec2 back = scrollView.ConstrainOffset();
    scrollView.MoveRelative(back);
    const Vec3 inside = view.localPosition();
    // A correction of about 0.3 units or less is undone, by going back to the centred position.
    // After a larger one the view stays inside its limits, on whole units.
    view.SetLocalPosition(glm::dot(back, back) > 0.1f ? Vec3(glm::roundEven(Vec2(inside)), inside.z) : centred);
}

void CenterOn(engine::ScrollView& scrollView, const Object& target) {
    CenterOn(scrollView, target.position());
}

Vec3 GetPosition(const Object& ui, const Object& target) {
    return GetCamera2D(ui)->ViewportToWorld(Camera::Main()->WorldToViewport(target.position()));
}

void SetPosition(Object& ui, const Object& target) {
    PlaceOnWholeUnits(ui, GetPosition(ui, target));
}

void SetPosition(Object& ui, Vec3 viewportPoint) {
    PlaceOnWholeUnits(ui, GetCamera2D(ui)->ViewportToWorld(viewportPoint));
}

void PlaceOnWholeUnits(Object& ui, Vec3 worldPoint) {
    ui.SetPosition(worldPoint);
    // Read back after the world position is set, so the rounding happens in the parent's units. It
    // goes downwards: (12.7, -3.2) becomes (12, -4).
    ui.SetLocalPosition({glm::floor(Vec2(ui.localPosition())), 0});
}

Vec3 Convert2DTo3D(const Object& object2D, const Object& object3D) {
    const Vec3 point(Vec2(object2D.position()), object3D.position().z);
    return Camera::Main()->ViewportToWorld(GetCamera2D(object2D)->WorldToViewport(point));
}

Vec3 Convert3DTo2D(const Object& object3D, const Object& object2D) {
    return Convert3DTo2D(object3D.position(), object2D);
}

Vec3 Convert3DTo2D(Vec3 point3D, const Object& object2D) {
    return {Vec2(GetCamera2D(object2D)->ScreenToWorld(Camera::Main()->WorldToScreen(point3D))), 0};
}

}  // namespace Zelkin::WidgetUtil
