/*
 * Keeps the running cameras in a roster and converts between world, viewport, screen and clip
 * space. The conversions rest on HalfSizeAt, which gives the extent seen at a distance, and on
 * pixelRect, which places the viewport on the screen. Both are worked out anew at each call, so
 * changes to fields or screen size count at once.
 */
#include "engine/render/Camera.h"

#include "engine/object/Object.h"
#include "engine/object/Roster.h"
#include "engine/platform/App.h"
#include "engine/render/Display.h"
#include "engine/render/Texture.h"

#include <glm/ext/matrix_clip_space.hpp>

namespace engine {

// A point is inside when each of its clip coordinates lies between -w and w. Each bound is a plane
// made of the last row plus or minus another one. The planes are not normalized, which is enough
// for a test of signs.
Frustum::Frustum(const Mat4& worldToClip) {
    Mat4 rows = glm::transpose(worldToClip);
    for (int axis = 0; axis < 3; ++axis) {
        planes_[2 * axis] = rows[3] + rows[axis];
        planes_[2 * axis + 1] = rows[3] - rows[axis];
    }
}

bool Frustum::Touches(const Bounds& bounds) const {
    return std::ranges::all_of(planes_, [&](Vec4 plane) {
        // The absolute normal times the extents is the box's reach towards the inside, so this
        // tests the corner that lies farthest in.
        return glm::dot(Vec3(plane), bounds.center) + glm::dot(glm::abs(Vec3(plane)), bounds.extents) + plane.w >= 0;
    });
}

std::vector<Ref<Camera>> Camera::All() {
    const auto& running = Roster<Camera>::All();
    std::vector<Ref<Camera>> cameras(running.begin(), running.end());
    // The id settles equal depths, so that their order does not change from frame to frame.
    std::ranges::sort(cameras, {}, [](const Ref<Camera>& each) { return std::pair(each->depth, each.id()); });
    return cameras;
}

Ref<Camera> Camera::Main() {
    for (Camera* camera : Roster<Camera>::All()) {
        if (camera->object().tag == "MainCamera") return camera;
    }
    return {};
}

Ref<Camera> Camera::OfLayer(int layer) {
    Camera* last = nullptr;
    for (Camera* camera : Roster<Camera>::All()) {
        if (camera->layers.Has(layer) && (!last || camera->depth >= last->depth)) last = camera;
    }
    return last;
}

Rect Camera::pixelRect() const {
    Vec2 screen = App::Get().screenSize;
    return Rect::Between(viewport.min() * screen, viewport.max() * screen);
}

float Camera::aspect() const {
    // At least one pixel each way, so that an empty rectangle does not divide by zero.
    Vec2 size = glm::max(pixelRect().size(), 1.f);
    return size.x / size.y;
}

Mat4 Camera::WorldToView() const {
    return glm::translate(glm::mat4_cast(glm::inverse(object().rotation())), -object().position());
}

Mat4 Camera::Projection(float aspect) const {
    if (!orthographic) return glm::perspective(glm::radians(fieldOfView), aspect, near, far);
    Vec2 half = Vec2(aspect, 1) * orthographicSize;
    return glm::ortho(-half.x, half.x, -half.y, half.y, near, far);
}

// With a field of view of 60 degrees, half the height at distance 10 is about 5.77, so a point
// 5.77 above the axis gets y = 1. At distance 0 a perspective camera has no extent, and the middle
// is returned. Behind it the extent is negative and mirrors x and y, so look at z first.
Vec3 Camera::WorldToViewport(Vec3 point) const {
    Vec3 seen = glm::inverse(object().rotation()) * (point - object().position());
    Vec2 half = HalfSizeAt(seen.z);
    if (half.y == 0) return {0.5f, 0.5f, seen.z};
    return {Vec2(seen) / half / 2.f + 0.5f, seen.z};
}

Vec3 Camera::ViewportToWorld(Vec3 point) const {
    return object().position() + object().rotation() * Vec3((Vec2(point) * 2.f - 1.f) * HalfSizeAt(point.z), point.z);
}

Vec3 Camera::ViewportToScreen(Vec3 point) const {
    Rect rect = pixelRect();
    return {rect.min() + Vec2(point) * rect.size(), point.z};
}

Vec3 Camera::ScreenToViewport(Vec3 point) const {
    Rect rect = pixelRect();
    return {(Vec2(point) - rect.min()) / glm::max(rect.size(), 1.f), point.z};
}

Ray Camera::RayThrough(Vec2 screenPoint) const {
    Vec2 fromMiddle = Vec2(ScreenToViewport({screenPoint, 0})) * 2.f - 1.f;
    // The extent at distance 1 is the slope of the ray; orthographic rays are all parallel.
    Vec3 direction = orthographic ? Forward : Normalized({fromMiddle * HalfSizeAt(1), 1});
    return {ScreenToWorld({screenPoint, near}), object().rotation() * direction};
}

void Camera::Render(Texture& target) {
    Image picture = Display::Get().Photograph({this}, target.size());
    target.Edit() = std::move(picture);
}

void Camera::OnEnabled() {
    Roster<Camera>::Join(*this);
}

void Camera::OnDisabled() {
    Roster<Camera>::Leave(*this);
}

Vec2 Camera::HalfSizeAt(float distance) const {
    return Vec2(aspect(), 1) * (orthographic ? orthographicSize : distance * std::tan(glm::radians(fieldOfView) / 2));
}

}  // namespace engine
