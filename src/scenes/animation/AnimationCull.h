// Turns the game-clock animations at and below its object off while none of it is in view. Until one of them has been
// told to play they all stay on, so that the object gets its first pose.
#pragma once

#include "scenes/animation/CTSAnimation.h"

class VisibleCheckControl;

class AnimationCull : public Component {
public:
    void SetVisibleCallback(VisibleCheckControl& visibleCheck);

    void OnVisible();
    void OnInvisible();

    void OnCreated() override;

private:
    void OnPlayAniFirst();
    void Turn(bool on);

    std::vector<Ref<CTSAnimation>> ctsAniList_;
    bool visible_ = false;
    bool aniFirst_ = false;
};
