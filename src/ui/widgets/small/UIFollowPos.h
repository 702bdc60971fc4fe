// Keeps its widget over a point of the world.
#pragma once

#include "Common.h"
#include "engine/render/Camera.h"

class UIFollowPos : public Component {
public:
    void OnFrame() override {
        if (!cam3D) cam3D = engine::Camera::Main();
        if (!cam2D) cam2D = engine::Camera::OfLayer(object().layer);
        if (!cam3D || !cam2D) return;
        object().SetPosition(cam2D->ViewportToWorld(cam3D->WorldToViewport(target)));
        object().SetLocalPosition({glm::floor(Vec2(object().localPosition())), 0});
    }

    static void Describe(auto& d) {
        d.Field("target", &UIFollowPos::target);
        d.Field("cam3D", &UIFollowPos::cam3D);
        d.Field("cam2D", &UIFollowPos::cam2D);
    }

    Vec3 target{0};
    Ref<engine::Camera> cam3D, cam2D;  // the main one, and that of its layer, unless given
};
