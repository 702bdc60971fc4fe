// One prepared place for a snapshot camera: the pose of its object, and a lens.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"
#include "engine/render/Camera.h"

class SnapShotCamInfo : public Component {
public:
    void Apply(engine::Camera& camera) const {
        camera.fieldOfView = fov;
        camera.near = near;
        camera.far = far;
        camera.object().SetPosition(object().position());
        camera.object().SetRotation(object().rotation());
    }

    static void Describe(auto& d) {
        d.Field("fov", &SnapShotCamInfo::fov);
        d.Field("near", &SnapShotCamInfo::near);
        d.Field("far", &SnapShotCamInfo::far);
    }

    float fov = 60;  // degrees
    float near = 0.3f;
    float far = 30;
};
