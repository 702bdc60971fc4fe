/*
 * Builds one interface of 100 labelled buttons and times three things on it: a whole frame, the
 * search for the area under a touch, and painting into a canvas.
 */
#include "Bench.h"
#include "engine/Frame.h"
#include "engine/assets/Templates.h"
#include "engine/render/Canvas.h"
#include "engine/ui/DrawPanel.h"
#include "engine/ui/Label.h"
#include "engine/ui/TouchArea.h"
#include "engine/ui/Touches.h"

using namespace engine;

void BenchInterface() {
    const Ref<Object> root = Templates::Load("UI/Root")->Instantiate();
    for (int i = 0; i < 100; ++i) Templates::Load("UI/Button")->Instantiate(root)->GetBelow<Label>()->SetText("Play");

    Canvas canvas;
    const auto paint = [&] {
        // The canvas is used again by each call; without clearing, the quads of all earlier calls
        // would pile up in it.
        canvas.quads.clear();
        canvas.batches.clear();
        root->Get<DrawPanel>()->Paint(canvas);
    };
    Report("an idle frame of 100 buttons with anchored labels", SecondsPerCall(RunFrame) * 1e6, "µs");
    Report("a touch that misses them all", SecondsPerCall([] { Touches::AreaAt({5, 5}); }) * 1e6, "µs");
    Report("making their quads", SecondsPerCall(paint) * 1e6, "µs");
}
