// The library's helpers for panels: what they are made of, scrolling to a point, and the ways between the world and
// the interface.
#pragma once

#include "enginekit/objects/SceneObjectExtension.h"

#include <ranges>
#include <vector>

namespace engine {
class Camera;
class ScrollView;
class Tweener;
class UiRect;
}  // namespace engine

namespace Zelkin::WidgetUtil {

/// The camera of the object's layer. The cache keeps the first one found for as long as it lives, whoever asks later.
Ref<engine::Camera> GetCamera2D(const Object& object, bool useCache = true);

// Both take the root's own, and those of the active objects below it.
/// Those that end last come first. Ends within half a second of each other count as equal.
std::vector<Ref<engine::Tweener>> GetTweeners(Object& root);
std::vector<Ref<engine::UiRect>> GetUIRects(Object& root);

/// At once, and no further than the content reaches.
void CenterOn(engine::ScrollView& scrollView, Vec3 worldPos);
void CenterOn(engine::ScrollView& scrollView, const Object& target);

/// Of two objects or components, shows the first for off and the second for on. Any further ones are left alone.
void ToggleButton(const auto& items, bool isOn) {
    SceneObjectExtension::ToggleItems(items | std::views::take(2), isOn ? 1 : 0, true);
}

/// The point of the interface that lies over what the main camera shows of the target.
Vec3 GetPosition(const Object& ui, const Object& target);
// These leave the widget on whole local units, at z = 0.
void SetPosition(Object& ui, const Object& target);
void SetPosition(Object& ui, Vec3 viewportPoint);
void PlaceOnWholeUnits(Object& ui, Vec3 worldPoint);

/// The point of the world behind a widget. The z of `object3D` serves as its distance from the main camera.
Vec3 Convert2DTo3D(const Object& object2D, const Object& object3D);
/// By way of the screen's pixels, so also right for cameras with different viewports. The z is 0.
Vec3 Convert3DTo2D(const Object& object3D, const Object& object2D);
Vec3 Convert3DTo2D(Vec3 point3D, const Object& object2D);

}  // namespace Zelkin::WidgetUtil
