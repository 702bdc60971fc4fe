#include "Bench.h"
#include "engine/Frame.h"
#include "engine/object/Object.h"
#include "engine/platform/Window.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Solid.h"

#include <chrono>
#include <cstdlib>

using namespace engine;

namespace {

// 25 by 80 blocks, all in view.
std::vector<Ref<MeshRenderer>> BuildField() {
    Ref<Object> camera = Object::Create("Camera");
    camera->Add<Camera>();
    camera->SetPosition({0, 45, -58});
    camera->LookAt({0, 0, -12});

    std::vector<Ref<MeshRenderer>> blocks;
    for (int i = 0; i < 2000; ++i) {
        blocks.push_back(Object::Create("Block")->Add<MeshRenderer>());
        blocks.back()->object().SetPosition(Vec3(i % 25 - 12, 0, i / 25 - 40));
    }
    return blocks;
}

}  // namespace

void BenchDrawing() {
    std::vector<Ref<MeshRenderer>> blocks = BuildField();
    auto shape = [&](const Solid& solid) {
        std::shared_ptr<Mesh> mesh = Mesh::Of({solid});
        for (const Ref<MeshRenderer>& block : blocks) block->mesh = mesh;
    };
    shape({});

    setenv("SDL_VIDEODRIVER", "offscreen", false);
    auto start = std::chrono::steady_clock::now();
    Window::Open("Benchmark");
    RunFrame();
    Report("opening the window and drawing the first frame",
           std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count(), "s", "below 0.25");

    Report("2,000 visible blocks of 12 triangles", 1 / SecondsPerCall(RunFrame), "fps", "60");
    shape({.round = 0.1f, .sides = 6});
    Report("2,000 visible blocks of 44 triangles", 1 / SecondsPerCall(RunFrame), "fps");
}
