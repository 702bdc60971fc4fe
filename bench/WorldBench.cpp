// The busiest view of each chapter: its triangles, and how long it takes to draw beside that of the first chapter.
#include "Bench.h"
#include "driver/Ride.h"
#include "engine/object/Scene.h"
#include "engine/render/Camera.h"
#include "scenes/camera/GameCamera.h"
#include "tools/BusiestStage.h"
#include "tools/InView.h"
#include "tools/Yardsticks.h"

#include <map>

using namespace engine;

namespace {

struct BusyView {
    int stage = 0;
    size_t triangles = 0;
    Vec3 position;
    float fieldOfView = 0;
};

void LookForBusier(BusyView& busiest, int stage) {
    constexpr int Interval = 15;  // frames, in which the car drives less than a block
    Ride ride(Route::Load(stage), Drivers::Exact);
    int frame = 0;
    ride.Drive(Drivers::Exact, 1, [&] {
        RunFrame();
        if (++frame % Interval > 0) return;
        const size_t triangles = CountInView().triangles;
        if (triangles <= busiest.triangles) return;
        const Ref<Camera> camera = Camera::Main();
        busiest = {stage, triangles, camera->object().position(), camera->fieldOfView};
    });
}

/// The milliseconds of processor time that a frame of it takes.
double CostOf(const BusyView& view) {
    OpenUnseenWindow();
    double milliseconds = 0;
    {
        const Ride ride(Route::Load(view.stage), Drivers::Exact);
        Time::SetScale(0);
        Scene::FindComponent<GameCamera>()->SetFollowTarget({}, TYPE_CAMERA_TARGET::actor);
        Camera::Main()->object().SetPosition(view.position);
        Camera::Main()->fieldOfView = view.fieldOfView;
        milliseconds = Pace::Of(300, RunFrame).milliseconds;
    }
    EndSession();
    return milliseconds;
}

}  // namespace

void BenchWorld() {
    std::map<int, BusyView> chapters;
    for (const int stage : AdventureStages()) {
        LookForBusier(chapters[(stage + 9) / 10], stage);
        EndSession();
    }
    const double first = CostOf(chapters.at(1));
    for (const auto& [chapter, view] : chapters) {
        Report(fmt::format("chapter {}: the most triangles in view, in stage {}", chapter, view.stage), view.triangles,
               "", "below 60,000");
        Report("  that view, against the first chapter's", CostOf(view) / first, "×", "below 1.5");
    }
}
