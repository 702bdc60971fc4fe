/*
 * Fills one day's card from its record and later switches it between earned and to come, with a
 * stamp that shrinks into place if given time.
 */
#include "panels/rewards/attendance/ItemEvent.h"

#include "core/text/Format.h"
#include "core/text/Localization2.h"
#include "engine/animation/Tweens.h"

void ItemEvent::Init(const DEvent& info) {
    isEarned_ = info.earned;
    lblCond->SetText(Localization2::Get(Format("@g.attend.day|{0}", info.cond)));
    widReward->Init(info);
}

void ItemEvent::UpdateStamp(float duration) {
    sprStamp->SetActive(isEarned_);
    bgEarned->SetActive(isEarned_);
    bgToCome->SetActive(!isEarned_);
    if (duration <= 0) return;

    sprStamp->SetLocalScale(Vec3(4));
    engine::Tweens::Scale(*sprStamp, Vec3(0.93f), duration).SetEase(engine::Ease::outSine);
    // With a duration of 0.35 the sound comes after 0.28 seconds, shortly before the stamp comes
    // to rest.
    After(engine::Seconds(duration * 0.8), {this, &ItemEvent::PlayStampSound});
}
