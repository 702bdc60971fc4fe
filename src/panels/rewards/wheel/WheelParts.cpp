/*
 * Fills a slice from its reward or as a plain gift, and answers a peg's hit with an event and the
 * arrow's flick.
 */
#include "panels/rewards/wheel/WheelParts.h"

#include "model/G.h"
#include "model/events/EventCreator.h"

void ItemSpinWheel::Init(const DReward& reward) {
    sprIcon->SetSpriteName(reward.icon);
    lblAmount->SetText((reward.isCar() || reward.isPet() ? "+" : "") + std::to_string(reward.amount));
}

void ItemSpinWheel::Init() {
    sprIcon->SetSpriteName("Icon_Gift");
    lblAmount->object().SetActive(false);
}

void SpinArrowHitSoundPlayer::DispatchSoundEvent() {
    G.DispatchEvent(EventCreator::HitSpinArrow());
    // Rewound, so each hit plays the flick from its start.
    flick->ResetToBeginning();
    flick->PlayForward();
}
