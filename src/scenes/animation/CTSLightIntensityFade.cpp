/*
 * Goes through a wait, a fade and an end action, one step a frame, and starts over whenever it is
 * enabled. The light being switched off is itself the sign of the wait, and `elapsed_` serves both
 * phases.
 */
#include "scenes/animation/CTSLightIntensityFade.h"

#include "engine/object/Object.h"

void CTSLightIntensityFade::OnCreated() {
    compLight_ = object().Get<engine::Light>();
    // Read only once, since the fade overwrites the light's intensity and a later showing would
    // begin from the faded value.
    baseIntensity_ = compLight_->intensity;
}

void CTSLightIntensityFade::OnEnabled() {
    if (delay > 0) compLight_->SetEnabled(false);
    started_ = true;
    elapsed_ = 0;
}

void CTSLightIntensityFade::OnFrame() {
    if (!started_) return;
    if (!compLight_->enabled()) {
        elapsed_ += CTSDeltaTimer::deltaTime();
        if (elapsed_ < delay) return;
        // The excess goes to the fade: with a delay of 1 s, 1.02 s leaves 0.02 s.
        elapsed_ -= delay;
        compLight_->SetEnabled(true);
    }
    if (elapsed_ < duration) {
        compLight_->intensity = engine::Lerp(baseIntensity_, finalIntensity, elapsed_ / duration);
        elapsed_ += CTSDeltaTimer::deltaTime();
        return;
    }
    started_ = false;
    if (endAction == TYPE_CTS_END_ACTION::destroy) object().Destroy();
    if (endAction == TYPE_CTS_END_ACTION::deactivate) object().SetActive(false);
}
