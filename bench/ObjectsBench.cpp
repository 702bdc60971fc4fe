/*
 * Times whole frames in which 10,000 objects rise by the time passed, so that calling the
 * components and moving the objects are measured together.
 */
#include "Bench.h"
#include "engine/Frame.h"
#include "engine/object/Object.h"

using namespace engine;

namespace {

struct Drifter : Component {
    void OnFrame() override { object().SetLocalPosition(object().localPosition() + Up * Time::Delta()); }
};

}  // namespace

void BenchObjects() {
    for (int i = 0; i < 10'000; ++i) Object::Create("Drifter")->Add<Drifter>();
    Report("a frame of 10,000 objects, each moved by its component", SecondsPerCall(RunFrame) * 1e3, "ms", "below 0.5");
}
