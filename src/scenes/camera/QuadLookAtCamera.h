// Turns its object's quads to face a camera.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"
#include "engine/render/Camera.h"

class QuadLookAtCamera : public Component {
public:
    void LookAtCamera() { object().LookAt(lookAtCamera->object().position()); }

    void OnFirstFrame() override {
        if (!lookAtCamera) lookAtCamera = engine::Camera::Main();
        if (lookOnlyOnce) LookAtCamera();
        object().SetLocalScale(object().localScale() * Vec3(1, 1, -1));  // a quad shows to its −z
    }
    void OnFrame() override {
        if (!lookOnlyOnce) LookAtCamera();
    }

    static void Describe(auto& d) {
        d.Field("lookAtCamera", &QuadLookAtCamera::lookAtCamera);
        d.Field("lookOnlyOnce", &QuadLookAtCamera::lookOnlyOnce);
    }

    Ref<engine::Camera> lookAtCamera;  // the main one unless set
    bool lookOnlyOnce = false;
};
