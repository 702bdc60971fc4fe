// Follows the car from behind. Its object is a crane that stands under the car and turns with the road; the camera
// hangs below it in the tree, where a template places it and a clip may swing it.
#pragma once

#include "engine/render/Camera.h"
#include "yard/YardCar.h"

class YardCamera : public Component {
public:
    void OnFirstFrame() override;
    void OnLateFrame() override;

    static void Describe(auto& d) {
        d.Field("car", &YardCamera::car_);
        d.Field("lens", &YardCamera::lens_);
        d.Field("boostWidening", &YardCamera::boostWidening_);
    }

private:
    Ref<YardCar> car_;
    Ref<engine::Camera> lens_;
    float boostWidening_ = 0;  // degrees
    float fieldOfView_ = 0;    // without a boost
};
