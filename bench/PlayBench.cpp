// What the busiest stage costs without a picture.
#include "Bench.h"
#include "engine/input/Input.h"
#include "engine/object/Scene.h"
#include "model/G.h"
#include "model/events/EventWatch.h"
#include "play/car/CarActor.h"
#include "tools/BusiestStage.h"
#include "track/build/BuilderNormalTrack.h"
#include "track/text/BuilderUtil.h"
#include "track/text/MapCheck.h"

#include <cstdlib>

using namespace engine;

namespace {

// Raised by the operator new below. Each thread has its own count, so the difference across a
// frame holds only what the measuring thread has allocated.
thread_local long allocations = 0;

void MeasureFrames() {
    long frames = 0;
    double seconds = 0;
    // The session ends in the loop's step, after each run including the last, so every run loads
    // the stage anew.
    for (int run = 0; run < 5; ++run, EndSession()) {
        DriveBusiestStage([&] { seconds += SecondsFor(RunFrame), ++frames; });
    }
    Report("headless", frames / seconds, "fps", "30,000");
    // Real time is 60 frames a second, so 30,000 fps are 500 times as fast.
    Report("  against real time", frames / seconds / 60, "×", "500");
}

// Driving is plain when nothing has happened for half a second.
void MeasureAllocations() {
    Input::Post({.kind = InputEvent::Kind::pointerMove, .position = {100, 500}});  // and there it rests
    int calmFrames = 0;
    long plainFrames = 0, cleanFrames = 0, plainAllocations = 0, allFrames = 0, allAllocations = 0;
    EventWatch::Get().onEvent.Add([&](const EventBase&) { calmFrames = 0; });
    DriveBusiestStage([&] {
        const long before = allocations;
        RunFrame();
        // Counted before the return below, so that these two cover the eventful frames as well.
        ++allFrames, allAllocations += allocations - before;
        // An event sets the count to 0 during RunFrame, and this makes it 1. The frame of the
        // event and the 29 after it are passed over; the next one reaches 31 and counts as plain.
        if (++calmFrames <= 30) return;
        ++plainFrames, plainAllocations += allocations - before;
        // Adds 1 only if the frame has allocated nothing at all.
        cleanFrames += allocations == before;
    });
    EndSession();
    Report(fmt::format("allocations in a frame of plain driving (of {})", plainFrames),
           double(plainAllocations) / plainFrames, "");
    Report("  such frames with any", plainFrames - cleanFrames, "", "below 20");
    Report("  in any frame of the run", double(allAllocations) / allFrames, "");
}

void MeasureLoading() {
    // An optional lets the ride be built inside the timed work and still outlive it, as the second
    // part needs its scene.
    std::optional<Ride> ride;
    const Route route = BusiestStage();
    Report("from a new session to the countdown, all of it",
           1000 * SecondsFor([&] { ride.emplace(route, Drivers::Exact); }), "ms");

    // Once more, in the scene that stands. The car would miss the old track's door.
    Scene::FindComponent<CarActor>()->SetEnabled(false);
    // Done before the clock starts, so that taking down the old track isn't part of the figure.
    Scene::Find("_Track")->DestroyNow();
    const double seconds = SecondsFor([] {
        bool isBuilt = false;
        CheckTrackText(G.mapData);
        // The builder tells of its end through the callback, so frames run until then and count as
        // building time.
        Object::Create("Builder")->Add<BuilderNormalTrack>()->Build(BuilderUtil::ParseMapData(G.mapData), G.mapData,
                                                                    [&](const std::string&) { isBuilt = true; });
        while (!isBuilt) RunFrame();
    });
    Report(fmt::format("map text to finished track: {} records, templates read", G.mapDataList.size()), 1000 * seconds,
           "ms", "below 50");
}

}  // namespace

// Where only one of a pair is inlined, the compiler takes it for a mismatch.
[[gnu::noinline]] void* operator new(size_t bytes) {
    // The default forms of new for arrays come through here too, and are counted with the rest.
    ++allocations;
    void* memory = std::malloc(bytes);
    // This form of new must throw when memory runs out, as its callers don't check for null.
    return memory ? memory : throw std::bad_alloc();
}

[[gnu::noinline]] void operator delete(void* memory) noexcept {
    std::free(memory);
}

// The compiler may call this form where it knows the size. It has to match the malloc above just
// as the plain one does.
[[gnu::noinline]] void operator delete(void* memory, size_t) noexcept {
    std::free(memory);
}

void BenchPlay() {
    const Route route = BusiestStage();
    Report(fmt::format("the busiest stage is \"{}\"", route.name), route.id, "");
    MeasureFrames();
    MeasureAllocations();
    MeasureLoading();
}
