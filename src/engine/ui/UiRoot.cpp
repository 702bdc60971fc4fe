/*
 * Fits the canvas to the screen and converts between screen pixels and world positions around the
 * root.
 */
#include "engine/ui/UiRoot.h"

#include "engine/object/Object.h"
#include "engine/platform/App.h"
#include "engine/ui/DrawPanel.h"

namespace engine {
namespace {

constexpr float WorldHeight = 2;

Vec2 ScreenSize() {
    return glm::max(App::Get().screenSize, 1);
}

}  // namespace

Vec2 UiRoot::CanvasSize() {
    const Vec2 screen = ScreenSize();
    // The larger ratio lets the whole design fit: a screen of 1000 × 1000 gives factors 1.08 and
    // 1.92, so the canvas is 1920 × 1920.
    return screen * std::max(DesignSize.x / screen.x, DesignSize.y / screen.y);
}

Vec3 UiRoot::ScreenToWorld(Vec2 point) const {
    const Vec2 screen = ScreenSize();
    return object().position() + Vec3((point - screen / 2.f) * WorldHeight / screen.y, 0);
}

Vec2 UiRoot::WorldToScreen(Vec3 point) const {
    const Vec2 screen = ScreenSize();
    return Vec2(point - object().position()) * screen.y / WorldHeight + screen / 2.f;
}

void UiRoot::OnCreated() {
    object().GetOrAdd<DrawPanel>();
    OnFrame();
}

void UiRoot::OnFrame() {
    const Vec2 canvas = CanvasSize();
    // Rescales only when the canvas size changes; a height of 1920 gives a scale of 2 / 1920.
    if (std::exchange(fitted_, canvas) != canvas) object().SetLocalScale(Vec3(WorldHeight / canvas.y));
}

}  // namespace engine
