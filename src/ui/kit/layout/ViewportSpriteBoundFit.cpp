/*
 * Runs the fit that fitMode names, once, either on creation or on the first frame, as startMode
 * says; a later change of screen size needs another call of DoFit.
 */
#include "ui/kit/layout/ViewportSpriteBoundFit.h"

#include "engine/platform/App.h"

namespace Zelkin {

void ViewportSpriteBoundFit::DoFit() {
    switch (fitMode) {
        case FitMode::Vertical: return DoVerticalFit();
        case FitMode::Horizontal: return DoHorizontalFit();
        case FitMode::Entire: return DoEntireFit();
    }
}

void ViewportSpriteBoundFit::OnCreated() {
    resolution = engine::App::Get().screenSize;
    if (startMode == StartMode::Created) DoFit();
}

void ViewportSpriteBoundFit::OnFirstFrame() {
    if (startMode == StartMode::FirstActive) DoFit();
}

float ViewportSpriteBoundFit::heightForWidth() const {
    const Vec2 screen = engine::App::Get().screenSize;
    // A sprite 10 wide on a 1000 by 2000 screen needs a view 20 high.
    return spriteSize().x * screen.y / screen.x;
}

}  // namespace Zelkin
