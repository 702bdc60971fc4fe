// A bar that the player sets by pressing or dragging anywhere on its rectangle.
#pragma once

#include "engine/ui/ProgressBar.h"

namespace engine {

class Slider : public ProgressBar {
public:
    void OnPress(bool isDown);
    void FollowTouch();
    void OnCreated() override;

    static void Describe(auto& d) {
        ProgressBar::Describe(d);
        d.Operation("OnPress", &Slider::OnPress);
        d.Operation("OnDrag", &Slider::FollowTouch);
    }
};

}  // namespace engine
