// Switches an obstacle's shadows, particles and clip sounds off while it is out of view, and the first two also when
// the graphics quality is too low for them.
#pragma once

#include "scenes/animation/VisibleCheckControl.h"

#include <optional>

class ObstacleAniEventListener;
class ShadowFollower;
struct EUIEvent;

class ObstacleOptimization : public Component {
public:
    bool IsVisible() const { return visible_; }
    void OnVisible();
    void OnInvisible();

    void SetShadows(float quality);
    void SetParticles(float quality);
    // What the quality forbids stays off.
    void TurnOnShadows() { ShowShadows(!hideShadow_); }
    void TurnOffShadows() { ShowShadows(false); }
    void TurnOnParticles() { ShowParticles(!hideParticle_); }
    void TurnOffParticles() { ShowParticles(false); }
    void TurnOnAniEventListeners() { AllowSounds(true); }
    void TurnOffAniEventListeners() { AllowSounds(false); }

    void OnFirstFrame() override;

private:
    void Collect();
    void OnChangeGameQuality(const EUIEvent& event);
    void ShowShadows(bool shown);
    void ShowParticles(bool shown);
    void AllowSounds(bool allowed);

    std::optional<VisibleCheckControl> visibleCheck_;
    std::vector<Ref<Object>> shadows_;    // projectors and patches
    std::vector<Ref<Object>> particles_;  // but for those tagged "except"
    std::vector<Ref<ShadowFollower>> shadowFollowers_;
    std::vector<Ref<ObstacleAniEventListener>> aniEventListners_;
    bool visible_ = false;
    bool hideShadow_ = false, hideParticle_ = false;
};
