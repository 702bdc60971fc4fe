// Keeps its widget over a point of the world.
#pragma once

#include "Common.h"
#include "engine/render/Camera.h"
#include "ui/kit/helpers/WidgetUtil.h"

namespace Zelkin {

// Each frame, takes the target's place in the world camera's view and puts the widget at the same
// place in the interface camera's view. Init only stores what it is given or finds; the moving is
// left to OnFrame, which does nothing until it has both cameras.
class UIFollowPosition : public Component {
public:
    void Init(Vec3 point) { Init(point, engine::Camera::Main(), engine::Camera::OfLayer(object().layer)); }
    void Init(Vec3 point, Ref<engine::Camera> world, Ref<engine::Camera> ui) {
        target = point;
        Init(world, ui);
    }
    void Init(Ref<engine::Camera> world, Ref<engine::Camera> ui) {
        cam3D = world;
        cam2D = ui;
    }

    void OnFrame() override {
        // An empty camera is looked up again here, so Init may come before the cameras exist.
        if (!cam3D) cam3D = engine::Camera::Main();
        if (!cam2D) cam2D = engine::Camera::OfLayer(object().layer);
        if (!cam3D || !cam2D) return;
        WidgetUtil::PlaceOnWholeUnits(object(), cam2D->ViewportToWorld(cam3D->WorldToViewport(target)));
    }

    static void Describe(auto& d) {
        d.Field("target", &UIFollowPosition::target);
        d.Field("cam3D", &UIFollowPosition::cam3D);
        d.Field("cam2D", &UIFollowPosition::cam2D);
    }

    Vec3 target{0};
    Ref<engine::Camera> cam3D, cam2D;  // the main one, and that of its layer, unless given
};

}  // namespace Zelkin
