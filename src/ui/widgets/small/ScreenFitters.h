// Components that fit a camera or a piece of scenery to the shape of the screen, once.
// Here are ZoomCameraToScreenRatio, ZoomOrthoCameraToScreenRatio and ZoomToFitScreen.
#pragma once

#include "Common.h"
#include "engine/platform/App.h"
#include "engine/render/Camera.h"

#include <algorithm>

class ZoomCameraToScreenRatio : public Component {
public:
    void OnFirstFrame() override { cam->fieldOfView = Zoom(); }

    static void Describe(auto& d) {
        d.Field("cam", &ZoomCameraToScreenRatio::cam);
        d.Field("fov1609", &ZoomCameraToScreenRatio::fov1609);
        d.Field("fov0403", &ZoomCameraToScreenRatio::fov0403);
        d.Field("ratio1609", &ZoomCameraToScreenRatio::ratio1609);
        d.Field("ratio0403", &ZoomCameraToScreenRatio::ratio0403);
    }

    Ref<engine::Camera> cam;
    float fov1609 = 26, fov0403 = 34;              // the least and the most,
    float ratio1609 = 0.5625f, ratio0403 = 0.75f;  // for these heights by width

protected:
    float Zoom() const {
        const Vec2 screen = engine::App::Get().screenSize;
        const float ratioFactor = (fov1609 / ratio1609 + fov0403 / ratio0403) / 2;
        return std::min(std::max(ratioFactor * screen.y / screen.x, fov1609), fov0403);
    }
};

class ZoomOrthoCameraToScreenRatio : public ZoomCameraToScreenRatio {
public:
    void OnFirstFrame() override { cam->orthographicSize = Zoom(); }
};

/// Scale 1 is for a screen of 16 by 9.
class ZoomToFitScreen : public Component {
public:
    void OnFirstFrame() override {
        const Vec2 screen = engine::App::Get().screenSize;
        object().SetLocalScale(Vec3(screen.x / (screen.y * 1.777778f)));
    }
};
