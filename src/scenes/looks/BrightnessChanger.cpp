/*
 * Tweens the target's brightness through MaterialColorManager, then gives the material back if
 * asked and calls the caller's action.
 */
#include "scenes/looks/BrightnessChanger.h"

#include "engine/animation/Tweens.h"
#include "scenes/looks/MaterialColorManager.h"

void BrightnessChanger::Apply(float fromRate, float toRate, float duration, engine::Ease easeType, bool revertWhenEnd,
                              Action onEnd) {
    // Kept in fields because End runs only when the tween completes; a later Apply overwrites
    // both.
    onEnd_ = std::move(onEnd);
    revertWhenEnd_ = revertWhenEnd;
    auto show = [this](float rate) { MaterialColorManager::SetBrightness(*target, rate); };
    engine::Tweens::FromTo(this, fromRate, toRate, duration, show)
        .SetEase(easeType)
        .SetName("BrightnessChanger_Apply")
        .OnComplete({this, &BrightnessChanger::End});
}

void BrightnessChanger::OnDestroyed() {
    MaterialColorManager::RevertMaterial(&object());
}

void BrightnessChanger::End() {
    // Reverting first means that an effect begun by onEnd_ is not undone here.
    if (revertWhenEnd_) MaterialColorManager::RevertMaterial(&object());
    onEnd_();
}
