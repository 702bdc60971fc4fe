#include "yard/YardCoin.h"

using namespace engine;

void YardCoin::OnTriggerEnter(Collider& other) {
    if (!other.object().Get<YardCar>()) return;
    object().GetAbove<YardRace>()->AddCoin();
    StartRoutine(PopAndReturn());
}

Routine YardCoin::PopAndReturn() {
    object().Get<Collider>()->SetEnabled(false);
    object().Get<ClipPlayer>()->Play("Pop");
    co_await Seconds(awaySeconds_, Clock::game);
    object().Get<ClipPlayer>()->Play("Return");
    object().Get<Collider>()->SetEnabled(true);
}
