/*
 * Answers where an object can be touched and which other objects share in its touches. Contains
 * brings a point from the world into the object's own space, where localRect gives the shape, so
 * turned and scaled objects work too.
 */
#include "engine/ui/TouchArea.h"

#include "engine/physics/Collider.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Widget.h"

namespace engine {

std::optional<Rect> TouchArea::localRect() const {
    if (Ref<BoxCollider> box = object().Get<BoxCollider>()) {
        // A disabled box means no shape at all; the other sources are not tried.
        if (!box->enabled()) return {};
        return Rect::Between(box->center() - box->size() / 2.f, box->center() + box->size() / 2.f);
    }
    if (Ref<UiRect> rect = object().Get<UiRect>()) return rect->localRect();
    return Widget::BoundsOf(object(), object());
}

bool TouchArea::Contains(Vec2 worldPoint) const {
    const Mat4& toWorld = object().localToWorld();
    const glm::mat2 axes(toWorld);
    // An object scaled to nothing has no inverse, and nothing to touch.
    if (glm::determinant(axes) == 0) return false;
    const std::optional<Rect> rect = localRect();
    return rect && rect->Contains(glm::inverse(axes) * (worldPoint - Vec2(toWorld[3])));
}

Vec2 TouchArea::worldCenter() const {
    return object().ToWorld(Vec3(localRect().value_or(Rect{}).center(), 0));
}

std::vector<Ref<Object>> TouchArea::followers() const {
    std::vector<Ref<Object>> followers;
    if (forwardTo) followers.push_back(forwardTo);
    // The nearest scroll view comes first. `forwardTo` is left out here so that it does not hear
    // everything twice.
    for (Ref<Object> each = object().parent(); each && !keepsDrags; each = each->parent()) {
        if (each != forwardTo && each->Get<ScrollView>()) followers.push_back(each);
    }
    return followers;
}

}  // namespace engine
