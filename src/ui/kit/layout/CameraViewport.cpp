/*
 * Turns the first matching rule into the camera's viewport when the component is created. A rule
 * for another screen size gives nothing, and if none fits, the camera keeps the viewport it has.
 */
#include "ui/kit/layout/CameraViewport.h"

#include "engine/object/Object.h"
#include "engine/platform/App.h"
#include "engine/render/Camera.h"

namespace Zelkin {

std::optional<engine::Rect> ViewportRule::ViewportOn(Vec2 screen) const {
    const bool fitsTurned = orientation == ViewportOrientation::Both && screen == Vec2(height, width);
    if (screen != Vec2(width, height) && !fitsTurned) return {};
    if (isScale) return offset;

    // What is as large as the screen has no room to be moved in.
    engine::Rect viewport{0, 0, 1, 1};
    if ((offset.x > 0 || screen.x > offset.width) && screen.x != offset.width) {
        viewport.width = offset.width / screen.x;
        viewport.x = offset.x / screen.x;
    }
    if ((offset.y > 0 || screen.y > offset.height) && screen.y != offset.height) {
        viewport.height = offset.height / screen.y;
        // The offset counts from the top, a viewport from the bottom: on a screen 2000 high,
        // height 1800 and y 50 give (2000 - 1800 - 50) / 2000 = 0.075.
        viewport.y = (screen.y - offset.height - offset.y) / screen.y;
    }
    return viewport;
}

void CameraViewport::OnCreated() {
    for (const ViewportRule& rule : ViewportConfig::instance().rules) {
        if (const auto viewport = rule.ViewportOn(engine::App::Get().screenSize)) {
            object().Get<engine::Camera>()->viewport = *viewport;
            return;
        }
    }
}

}  // namespace Zelkin
