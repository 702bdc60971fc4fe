#include "Bench.h"
#include "Boot.h"
#include "engine/Frame.h"
#include "engine/object/Scene.h"
#include "engine/platform/Window.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Solid.h"
#include "engine/render/View.h"

#include <chrono>

using namespace engine;

namespace {

constexpr int FramesOfALap = 850;

void OpenYard() {
    Boot();
    Scene::Load("Yard");
    for (int frame = 0; frame < 200; ++frame) RunFrame();  // past the start line
}

double FramesPerSecondOver(int frames) {
    const auto start = std::chrono::steady_clock::now();
    for (int frame = 0; frame < frames; ++frame) RunFrame();
    return frames / std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

struct InView {
    size_t objects = 0;
    size_t triangles = 0;
};

// The models that the renderer is given to draw.
InView CountInView() {
    View view;
    view.Gather(*Camera::Main(), Camera::Main()->aspect());
    InView seen{view.poses.size()};
    auto add = [&](const View::Models& models) { seen.triangles += models.count * models.mesh->indices().size() / 3; };
    std::ranges::for_each(view.solid, add);
    for (const auto& step : view.blended) {
        if (auto* models = std::get_if<View::Models>(&step)) add(*models);
    }
    return seen;
}

// Small blocks in a grid across the view, nearer than the sea and clear of each other, so that all of them show.
std::vector<Ref<MeshRenderer>> Crowd(size_t count) {
    constexpr int Columns = 36;
    const float rows = count / Columns + 1;
    std::vector<Ref<MeshRenderer>> blocks;
    for (size_t i = 0; i < count; ++i) {
        const Ref<Object> block = Object::Create("Block");
        block->SetPosition(
            Camera::Main()->ViewportToWorld({(i % Columns + 0.5f) / Columns, (i / Columns + 0.5f) / rows, 3}));
        block->SetLocalScale(Vec3(0.03f));
        blocks.push_back(block->Add<MeshRenderer>());
    }
    return blocks;
}

void MeasureHeadless() {
    OpenYard();
    Report("headless", FramesPerSecondOver(40 * FramesOfALap), "fps", "20,000");
    size_t most = 0;
    for (int frame = 0; frame < FramesOfALap; ++frame) {
        RunFrame();
        most = std::max(most, CountInView().triangles);
    }
    Report("the most triangles in view during a lap", most, "", "below 50,000");
}

void MeasureDrawn() {
    setenv("SDL_VIDEODRIVER", "offscreen", false);
    Window::Open("Benchmark");
    OpenYard();
    Report("a lap, drawn at 540 × 960", FramesPerSecondOver(FramesOfALap), "fps", "60");

    Time::HoldPlay(true);  // the camera stands, so the count holds
    const std::vector<Ref<MeshRenderer>> blocks = Crowd(2000 - CountInView().objects);
    for (const Solid& solid : {Solid{}, Solid{.round = 0.1f, .sides = 6}}) {
        const std::shared_ptr<Mesh> mesh = Mesh::Of({solid});
        for (const Ref<MeshRenderer>& block : blocks) block->mesh = mesh;
        const InView seen = CountInView();
        Report(fmt::format("filled up with {} blocks: {} objects, {} triangles", solid.round > 0 ? "rounded" : "plain",
                           seen.objects, seen.triangles),
               1 / SecondsPerCall(RunFrame), "fps", solid.round > 0 ? "" : "60");
    }
}

}  // namespace

void BenchYard() {
    MeasureHeadless();
    EndSession();
    MeasureDrawn();
}
