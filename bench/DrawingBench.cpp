/*
 * Measures the drawing of the busiest stage, of a crowded view and of the title, as pace, frame
 * times and triangle counts. An empty window and a single full-screen layer are reported first, as
 * yardsticks for the rest. Each measurement then ends its own session, so the next one doesn't
 * start among its objects.
 */
#include "Bench.h"
#include "Boot.h"
#include "engine/Frame.h"
#include "engine/object/Scene.h"
#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Solid.h"
#include "model/settings/UserStorage.h"
#include "tools/BusiestStage.h"
#include "tools/InView.h"
#include "tools/Yardsticks.h"

#include <numeric>

using namespace engine;

namespace {

// Small blocks in a grid across the view, nearer than the stage and clear of each other, so that all of them show.
std::vector<Ref<MeshRenderer>> Crowd(size_t count) {
    constexpr int Columns = 36;
    // The added row takes what the whole division drops: 100 blocks need 3 rows, the last one with
    // 28 blocks.
    const float rows = count / Columns + 1;
    const float depth = Camera::Main()->near + 0.5f;
    std::vector<Ref<MeshRenderer>> blocks;
    for (size_t i = 0; i < count; ++i) {
        const Ref<Object> block = Object::Create("Block");
        // The added half puts a block in the middle of its cell. With 100 blocks, the one with
        // index 37 lands at 1.5 / 36 across and 1.5 / 3 up the view.
        block->SetPosition(
            Camera::Main()->ViewportToWorld({(i % Columns + 0.5f) / Columns, (i / Columns + 0.5f) / rows, depth}));
        block->SetLocalScale(Vec3(0.03f));
        // The renderer has no mesh yet; MeasureCrowded gives it one for each pass.
        blocks.push_back(block->Add<MeshRenderer>());
    }
    return blocks;
}

// Drives the stage once more just to count, so that the counting doesn't weigh on the frame times
// of MeasureRun.
void CountTriangles() {
    size_t most = 0;
    DriveBusiestStage([&] { RunFrame(), most = std::max(most, CountInView().triangles); });
    EndSession();
    Report("  the most triangles in view", most, "", "below 60,000");
}

void MeasureCrowded() {
    OpenUnseenWindow();
    const Ride ride(BusiestStage(), Drivers::Exact);
    Time::SetScale(0);  // the camera stands, so the count holds
    // Crowd takes an unsigned count, so the stage by itself has to show fewer than 2000 objects.
    // With 300 in view, 1700 blocks are added.
    const std::vector<Ref<MeshRenderer>> blocks = Crowd(2000 - CountInView().objects);
    for (const Solid& solid : {Solid{}, Solid{.round = 0.1f, .sides = 6}}) {
        const std::shared_ptr<Mesh> mesh = Mesh::Of({solid});
        // Both passes keep the same blocks in the same places and swap only the mesh, so their two
        // figures can be compared.
        for (const Ref<MeshRenderer>& block : blocks) block->mesh = mesh;
        const InView seen = CountInView();
        Report(fmt::format("filled up with {} blocks: {} objects, {} triangles", solid.round > 0 ? "rounded" : "plain",
                           seen.objects, seen.triangles),
               1 / SecondsPerCall(RunFrame), "fps", solid.round > 0 ? "" : "60");
    }
    EndSession();
}

// Gives the seconds of each frame, the quickest first.
std::vector<double> MeasureRun(std::string_view what, glm::ivec2 window, float quality, std::string_view aim = "") {
    OpenUnseenWindow(window);
    // A quality of 0 stands for leaving the setting as it is.
    if (quality > 0) UserStorage::Setting::gameQuality.Set(quality);
    Display::Get().smoothsInSoftware = quality == UserStorage::QUALITY_HIGH;  // as the splash scene would
    std::vector<double> frames;
    std::clock_t spent = 0;
    DriveBusiestStage([&] {
        // Taking the clock off before the frame and adding it after sums up the processor time of
        // the frames alone: from 500 to 530 adds 30 ticks.
        spent -= std::clock();
        frames.push_back(SecondsFor(RunFrame));
        spent += std::clock();
    });
    EndSession();
    const double seconds = std::accumulate(frames.begin(), frames.end(), 0.0);
    // The pace is made of frames per second by the steady clock and milliseconds of processor time
    // per frame.
    ReportPace(what, {frames.size() / seconds, 1000.0 * spent / CLOCKS_PER_SEC / frames.size()}, aim);
    std::ranges::sort(frames);
    return frames;
}

void MeasureBusiestStage() {
    constexpr float DefaultQuality = 0;
    const std::vector<double> frames =
        MeasureRun("the busiest stage at the default quality", {540, 960}, DefaultQuality, "0.12");
    // MeasureRun gives the frames sorted, which the median, the longest frame at the back and the
    // search below all rely on. For 4, 5, 5, 9 and 12 ms the median is 5, and one frame lies above
    // 10.
    const double median = frames[frames.size() / 2];
    Report("  the longest frame, in median ones", frames.back() / median, "×", "below 4");
    Report(fmt::format("  frames above twice the median, of {}", frames.size()),
           frames.end() - std::ranges::upper_bound(frames, 2 * median), "", "below 3");
    CountTriangles();
    MeasureRun("the same in a window of 1920 × 1080", {1920, 1080}, DefaultQuality);
    MeasureRun("the same at the top quality, at 540 × 960", {540, 960}, UserStorage::QUALITY_HIGH);
}

void MeasureTitle() {
    OpenUnseenWindow();
    Launch("Title");
    for (int frame = 0; frame < 60; ++frame) RunFrame();  // until the start button is there
    ReportPace("the title", Pace::Of(600, RunFrame), "0.2");
    Report("  triangles in view", CountInView().triangles, "", "below 40,000");
    EndSession();
}

}  // namespace

void BenchDrawing() {
    ReportPace("the empty window", EmptyWindow().pace);
    Report("  peak memory", EmptyWindow().megabytes, "MB");
    ReportPace("one layer: a bare window that draws one full-screen texture", OneLayer().pace);
    Report("  peak memory", OneLayer().megabytes, "MB");

    MeasureBusiestStage();
    MeasureCrowded();
    MeasureTitle();
}
