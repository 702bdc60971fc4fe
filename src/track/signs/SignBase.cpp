/*
 * Decides on entry whether a car counts, and remembers that in `triggerEntered`, on which the stay
 * and exit calls depend. An accepted car sets off the action at once or makes this sign
 * `Game.triggeredSign`. The rest serves the kinds of sign: a score by distance from the centre, a
 * result from that score, and the look that shows it. Particles follow the game quality.
 */
#include "track/signs/SignBase.h"

#include "core/space/QuaternionExtensions.h"
#include "engine/render/ParticleSystem.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/params/ParamControl.h"
#include "track/Quality.h"
#include "track/build/IdentityQuery.h"

void SignBase::OnCreated() {
    UpdateDirection();
    // A kind that overrides GetCheckDirection overrules the value set in the map; the base just
    // returns the field.
    checkDirection = GetCheckDirection();

    for (const auto& system : object().GetAllBelow<engine::ParticleSystem>(engine::Among::all)) {
        particles.emplace_back(&system->object());
    }
    if (particles.empty()) return;
    SetParticlesActive(G.gameQuality);
    if (G.ED) G.ED->AddEventListener(PlimboEventType::CHANGE_GAME_QUALITY, this, &SignBase::OnChangeGameQuality);
}

float SignBase::GetTouchScore(const Object& target, bool useXAxis) const {
    const Vec3 way = target.position() - pos();
    // An offset of 0.2 scores 0.4, and from 0.5 on the score stays at 1.
    return engine::Clamp01(2 * std::abs(useXAxis ? way.z : way.x));
}

void SignBase::ChangeActionState(int state) {
    // Results are cast to an index into this array, so its order is tied to the values of
    // `ACTION_RESULT`. A state outside it, or one without an object, falls back to the normal
    // look.
    const std::array looks{statePress, stateBad, stateGood, stateGreat};
    for (const Ref<Object>& look : {stateNormal, statePress, stateBad, stateGood, stateGreat}) {
        if (look) look->SetActive(false);
    }
    const bool hasLook = state >= 0 && state < std::ssize(looks) && looks[state];
    if (const Ref<Object>& shown = hasLook ? looks[state] : stateNormal) shown->SetActive(true);
}

void SignBase::UpdateDirection() {
    dirIdx = QuaternionExtensions::ToDirIndex(object().rotation());
}

void SignBase::TriggerCancel() {
    triggerEntered = false;
    // If the car has already entered another sign, that one is registered by now and must stay so.
    if (Game.triggeredSign.get() == this) Game.triggeredSign = nullptr;
}

void SignBase::SetParticlesActive(float quality) {
    Quality::Show(particles, Quality::IsHigh(quality));
}

void SignBase::OnTriggerEnter(engine::Collider& other) {
    const Ref<CarActor> car = IdentityQuery::instance().GetCarActor(other);
    if (!car || (checkDirection && !IsCorrectDirection(car->ctlParam->move->dirIdx))) return;
    triggerEntered = true;
    Reset(*car);
    if (useTriggerEnter) {
        OnSignAction(*car);
    } else {
        Game.triggeredSign = this;
    }
}

void SignBase::OnTriggerExit(engine::Collider& other) {
    const Ref<CarActor> car = IdentityQuery::instance().GetCarActor(other);
    // A car turned away on entry gets no end call either.
    if (!car || !triggerEntered) return;
    // Comes first, so OnSignActionEnd already finds the sign released.
    TriggerCancel();
    if (useTriggerExit) OnSignActionEnd(*car);
}

void SignBase::ReportStay(engine::Collider& other) {
    if (!triggerEntered) return;
    if (const Ref<CarActor> car = IdentityQuery::instance().GetCarActor(other); car && !car->cancelUpdate())
        OnSignActionStay(*car);
}

float SignBase::GetTouchScore(const CarActor& car) const {
    return GetTouchScore(car.object(), car.ctlParam->move->useX);
}

ACTION_RESULT SignBase::Judge(float score, float great, float good) {
    return score < great ? ACTION_RESULT::great : score < good ? ACTION_RESULT::good : ACTION_RESULT::bad;
}

ACTION_RESULT SignBase::JudgeByFixedBounds(const CarActor& car) const {
    // The sign's own `distGreat` and `distGood` play no part here.
    return Judge(GetTouchScore(car), 0.3f, 0.75f);
}

void SignBase::LookUnused() {
    touchCount = 0;
    ChangeActionState(STATE_NORMAL);
}

void SignBase::OnChangeGameQuality(const EUIEvent& event) {
    SetParticlesActive(event.quality);
}
