#include "yard/YardPanel.h"

#include "engine/audio/Sounds.h"
#include "engine/base/EventLog.h"

using namespace engine;

void YardPanel::Open() {
    object().SetActive(true);
    StopRoutines();
    StartRoutine(Play(true));
}

void YardPanel::Close() {
    StopRoutines();
    StartRoutine(Play(false));
}

Routine YardPanel::Play(bool opens) {
    Sounds::Play(opens ? "Open" : "Close");
    for (const Ref<Tweener>& each : tweeners_) opens ? each->PlayForward() : each->PlayReverse();
    while (std::ranges::any_of(tweeners_, [](const Ref<Tweener>& each) { return each->enabled(); })) {
        co_await NextFrame();
    }
    EventLog::Note(fmt::format("{} {}", opens ? "opened" : "closed", object().name));
    if (opens) co_return;
    object().SetActive(false);
    onClosed.Notify();
}
