/*
 * Plays a flash as two tweens in a row that both set the white alpha of the object's model. Play
 * raises it to FlashPeak, FadeBack lowers it to 0 and Revert ends it. Destruction reverts as well,
 * for a flash cut short.
 */
#include "scenes/looks/WhiteColorChanger.h"

#include "engine/animation/Tweens.h"
#include "scenes/looks/MaterialColorManager.h"

namespace {

constexpr char FlashTween[] = "TweenWhiteColorAlpha";
constexpr float FlashPeak = 0.9f;

// Reads the duration field, so Play sets that first: 0.4 s makes two halves of 0.2 s.
engine::Tween HalfFlash(WhiteColorChanger* changer, float from, float to) {
    auto show = [changer](float alpha) { changer->SetWhite(alpha); };
    return engine::Tweens::FromTo(changer, from, to, changer->duration / 2, show).SetName(FlashTween);
}

}  // namespace

void WhiteColorChanger::Play(float seconds) {
    duration = seconds;
    HalfFlash(this, 0, FlashPeak).SetEase(engine::Ease::outCubic).OnComplete({this, &WhiteColorChanger::FadeBack});
}

void WhiteColorChanger::SetWhite(float alpha) {
    MaterialColorManager::SetWhite(object(), alpha);
}

void WhiteColorChanger::OnDestroyed() {
    Revert();
}

void WhiteColorChanger::FadeBack() {
    HalfFlash(this, FlashPeak, 0).OnComplete({this, &WhiteColorChanger::Revert});
}

void WhiteColorChanger::Revert() {
    MaterialColorManager::RevertMaterial(&object());
}
