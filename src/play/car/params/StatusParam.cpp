/*
 * Wears off the momentary shield, the stun and the reverse, and keeps the stun's effect in step
 * with its state. The setters start a state, and `Update` takes the frame's time off all three,
 * but only for the actor.
 */
#include "play/car/params/StatusParam.h"

#include "constants/TemplateUtil.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "play/Game.h"
#include "play/car/CarControl.h"
#include "play/car/params/ParamControl.h"
#include "scenes/assets/TemplateSpawning.h"
#include "storage/ResourceAssetProvider.h"

StatusParam::StatusParam(ParamControl& ctlParam) : ctlParam(ctlParam) {
    stunGfxTemplate = Zelkin::ResourceAssetProvider::Load(TemplateUtil::GetCarVfx(TYPE_CAR_VFX::stun));
    ObjectPool::CreatePool(stunGfxTemplate, 1);
}

void StatusParam::SetMomentaryShield(float duration) {
    momentaryShieldDuration = duration;
    // With no energy left the time is still set, but no event goes out.
    if (ctlParam.energy->remains > 0) G.DispatchEvent(EventCreator::StartUnBeatablePlimbo());
}

void StatusParam::SetStun(float duration) {
    DestroyEffect_Stun();
    stunDuration = duration;
    stunGfx = TemplateUtil::CreateGfx(stunGfxTemplate, ctlParam.ctlCar->compTransform);
    stunGfx->RecycleAfter(duration);
}

void StatusParam::Update() {
    if (!ctlParam.isActor) return;
    const bool wasShielded = isMomentaryShield();
    for (float* left : {&momentaryShieldDuration, &stunDuration, &reverseDuration}) {
        *left = std::max(*left - Game.deltaTime(), 0.f);
    }
    // Compared with the state before the countdown, so the event goes out once, in the frame where
    // the time reaches 0.
    if (wasShielded && !isMomentaryShield()) G.DispatchEvent(EventCreator::EndUnBeatablePlimbo());
}

void StatusParam::Reset() {
    momentaryShieldDuration = stunDuration = reverseDuration = 0;
    DestroyEffect_Stun();
}

void StatusParam::DestroyEffect_Stun() {
    // An effect whose own timer has run out is no longer active and must not be recycled again.
    if (stunGfx && stunGfx->object().activeSelf()) stunGfx->ResetAndRecycle();
    stunGfx = nullptr;
}
