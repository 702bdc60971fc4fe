/*
 * Makes the car's body flicker while it can't be beaten. The start event restarts a routine that
 * switches the body's parts off and on, and `StopAct` ends it with the parts shown.
 */
#include "play/car/looks/UnBeatableStateActor.h"

#include "engine/object/Object.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"
#include "play/car/CarControl.h"
#include "play/car/looks/CarAnimationEventListener.h"

void UnBeatableStateActor::Init() {
    using enum PlimboEventType;
    G.ED->AddEventListener(START_UNBEATABLE_PLIMBO, this, &UnBeatableStateActor::OnStartUnBeatablePlimbo);
    G.ED->AddEventListener(END_UNBEATABLE_PLIMBO, this, &UnBeatableStateActor::OnEndUnBeatablePlimbo);
    InitBody();
}

void UnBeatableStateActor::InitBody() {
    if (auto body = object().GetBelow<CarAnimationEventListener>(engine::Among::all)) {
        // The parts are listed once; without a listener below, the list stays as it was and
        // nothing blinks.
        bodyList = body->object().children();
    }
}

void UnBeatableStateActor::StartAct() {
    actRoutine = StartRoutine(Blink());
}

void UnBeatableStateActor::StopAct() {
    actRoutine.Stop();
    // The routine may have been stopped in a hidden phase.
    SetBodyActive(true);
}

void UnBeatableStateActor::SetBodyActive(bool enabled) {
    for (const Ref<Object>& part : bodyList) part->SetActive(enabled);
}

Routine UnBeatableStateActor::Blink() {
    // A car that has finished counts no time down, so the end of its safe moment would never be told.
    const Ref<CarControl> car = object().Get<CarControl>();
    // Starts hidden and flips every 0.02 s, so a full blink takes about 0.04 s.
    for (bool isShown = false; car->isReady; isShown = !isShown) {
        SetBodyActive(isShown);
        co_await engine::Seconds(0.02f);
    }
    SetBodyActive(true);
}

void UnBeatableStateActor::OnStartUnBeatablePlimbo(const EActionEvent&) {
    // Stops the old routine first, since two would switch the same parts against each other.
    StopAct();
    StartAct();
}
