/*
 * Measures how fast the yard scene and the title run, and how much they give the renderer to draw.
 * BenchYard takes a run without a window and then a view filled up with blocks. BenchDrawing sets
 * laps in windows of different sizes, and the title, beside the empty window and the one layer,
 * which are measured in child processes. Sessions are ended between measurements, so that each
 * scene is opened afresh.
 */
#include "Bench.h"
#include "Boot.h"
#include "Child.h"
#include "Yardsticks.h"
#include "engine/Frame.h"
#include "engine/object/Scene.h"
#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Solid.h"
#include "engine/render/View.h"

#include <unistd.h>

#include <filesystem>

using namespace engine;

namespace {

// Runs are whole multiples of this, so that no part of the lap weighs more than another in an
// average.
constexpr int FramesOfALap = 850;

void OpenYard() {
    Boot();
    Scene::Load("Yard");
    for (int frame = 0; frame < 200; ++frame) RunFrame();  // past the start line
}

struct InView {
    size_t objects = 0;
    size_t triangles = 0;
};

// The models that the renderer is given to draw.
InView CountInView() {
    View view;
    view.Gather(*Camera::Main(), Camera::Main()->aspect());
    // Sets only the objects; the triangles start at 0 and are added up below.
    InView seen{view.poses.size()};
    // Three indices make a triangle, and every model that shares the mesh counts: 50 models of 36
    // indices add 600.
    auto add = [&](const View::Models& models) { seen.triangles += models.count * models.mesh->indices().size() / 3; };
    std::ranges::for_each(view.solid, add);
    for (const auto& step : view.blended) {
        // Blended steps of another kind hold no models and are passed over.
        if (auto* models = std::get_if<View::Models>(&step)) add(*models);
    }
    return seen;
}

// Small blocks in a grid across the view, nearer than the sea and clear of each other, so that all of them show.
std::vector<Ref<MeshRenderer>> Crowd(size_t count) {
    constexpr int Columns = 36;
    // The division is between whole numbers, so 1,900 blocks give 52 + 1 = 53 rows, the last of
    // them partly filled.
    const float rows = count / Columns + 1;
    std::vector<Ref<MeshRenderer>> blocks;
    for (size_t i = 0; i < count; ++i) {
        const Ref<Object> block = Object::Create("Block");
        // The halves put each block at the middle of its cell: block 37 is in column 1 and row 1,
        // at 1.5 / 36 of the width.
        block->SetPosition(
            Camera::Main()->ViewportToWorld({(i % Columns + 0.5f) / Columns, (i / Columns + 0.5f) / rows, 3}));
        block->SetLocalScale(Vec3(0.03f));
        blocks.push_back(block->Add<MeshRenderer>());
    }
    return blocks;
}

void MeasureHeadless() {
    OpenYard();
    // 40 laps are 34,000 frames, or 1.7 seconds at the aimed speed.
    Report("headless", Pace::Of(40 * FramesOfALap, RunFrame).framesPerSecond, "fps", "20,000");
    // Counting gathers the view a second time, so it has a lap of its own and does not slow the
    // one that is timed.
    size_t most = 0;
    for (int frame = 0; frame < FramesOfALap; ++frame) {
        RunFrame();
        most = std::max(most, CountInView().triangles);
    }
    Report("the most triangles in view during a lap", most, "", "below 50,000");
}

void MeasureCrowded() {
    OpenUnseenWindow();
    OpenYard();
    Time::HoldPlay(true);  // the camera stands, so the count holds
    // The subtraction is unsigned, so the yard itself must show no more than 2,000 objects.
    const std::vector<Ref<MeshRenderer>> blocks = Crowd(2000 - CountInView().objects);
    for (const Solid& solid : {Solid{}, Solid{.round = 0.1f, .sides = 6}}) {
        const std::shared_ptr<Mesh> mesh = Mesh::Of({solid});
        // Both passes use the same blocks in the same places, so only the shape differs between
        // the two figures.
        for (const Ref<MeshRenderer>& block : blocks) block->mesh = mesh;
        const InView seen = CountInView();
        Report(fmt::format("filled up with {} blocks: {} objects, {} triangles", solid.round > 0 ? "rounded" : "plain",
                           seen.objects, seen.triangles),
               1 / SecondsPerCall(RunFrame), "fps", solid.round > 0 ? "" : "60");
    }
}

Pace PaceOfALap(glm::ivec2 window, bool atTopQuality = false) {
    OpenUnseenWindow(window);
    Display::Get().smoothsInSoftware = atTopQuality;
    OpenYard();
    const Pace pace = Pace::Of(FramesOfALap, RunFrame);
    EndSession();
    return pace;
}

void MeasureTitle() {
    OpenUnseenWindow();
    Launch("Title");
    for (int frame = 0; frame < 60; ++frame) RunFrame();  // until the start button is there
    ReportPace("the title", Pace::Of(600, RunFrame), "0.33");
    Report("  triangles in view", CountInView().triangles, "", "below 40,000");
    EndSession();
}

// Of the real program, with sound.
double MegabytesOfALap() {
    const auto data = std::filesystem::temp_directory_path() / fmt::format("plimbo-yard-{}", getpid());
    // Child appends the number of frames to the command, so `--quit-after` has to stay last to
    // receive it.
    const double peak = Child({"plimbo", "--scene", "Yard", "--data", data, "--quit-after"}, FramesOfALap).AwaitEnd();
    std::filesystem::remove_all(data);
    return peak;
}

}  // namespace

void BenchYard() {
    MeasureHeadless();
    EndSession();
    MeasureCrowded();
}

void BenchDrawing() {
    ReportPace("the empty window", EmptyWindow().pace);
    Report("  peak memory", EmptyWindow().megabytes, "MB");
    ReportPace("one layer: a bare window that draws one full-screen texture", OneLayer().pace);
    Report("  peak memory", OneLayer().megabytes, "MB");

    ReportPace("a lap of the yard at the default quality", PaceOfALap({540, 960}), "0.33");
    // Takes away what a bare window needs anyway: peaks of 95 MB and 80 MB would give 15.
    Report("  peak memory beyond one layer's", MegabytesOfALap() - OneLayer().megabytes, "MB", "below 20");
    // Four times the pixels of the one layer it is compared with, so its share has no aim.
    ReportPace("the same in a window of 1920 × 1080", PaceOfALap({1920, 1080}));
    ReportPace("the same at the top quality, at 540 × 960", PaceOfALap({540, 960}, true));
    MeasureTitle();
}
