/*
 * Times a score event on its way through a dispatcher of its own, from its creation to the last of
 * five listeners.
 */
#include "Bench.h"
#include "model/events/EventCreator.h"
#include "model/events/EventDispatcher.h"

namespace {

struct Counter : engine::Tracked {
    void OnScore(const EScoreEvent& event) { total += event.added; }

    std::int64_t total = 0;
};

}  // namespace

void BenchEvents() {
    constexpr int events = 1000;
    EventDispatcher dispatcher;
    std::array<Counter, 5> counters;
    for (Counter& each : counters) dispatcher.AddEventListener(PlimboEventType::INCR_SCORE, &each, &Counter::OnScore);

    double seconds = SecondsPerCall([&] {
        for (int i = 0; i < events; ++i) dispatcher.DispatchEvent(EventCreator::ScoreEvent({}, i, 1));
    });
    // One call posts 1000 events, so 0.0002 seconds for a call come to 0.2 µs for an event.
    Report("a game event posted to five listeners", seconds / events * 1e6, "µs", "below 1");
}
