/*
 * Photographs the living cameras, cuts a rectangle out of the frame and blends the overlay over
 * what is left. The other ways of taking a shot end in the `TakeCroppedScreenShot` with an option,
 * which runs the steps in order. Cutting comes first, so the overlay is fitted to the cut picture
 * and loses nothing to the cut. The callback form reads `lastScreenShot` right after filling it.
 */
#include "services/debug/ScreenShotMaker.h"

#include "engine/platform/App.h"
#include "engine/render/Display.h"

namespace Zelkin {

void ScreenShotMaker::TakeScreenShot() {
    const glm::ivec2 screen = engine::App::Get().screenSize;
    lastScreenShot = std::make_shared<engine::Texture>(TakeCroppedScreenShot(screen.x, screen.y), "screenshot");
}

void ScreenShotMaker::TakeScreenShot(Delegate<void(const Shot&)> callback) {
    const auto take = [this, callback] {
        TakeScreenShot();
        callback(Shot(lastScreenShot));  // a copy, for the callback may `Clear`
    };
    engine::Routines::After(engine::EndOfFrame(), {this, take});  // also on an inactive object
}

engine::Image ScreenShotMaker::TakeCroppedScreenShot(int width, int height) const {
    // The screen lends only its proportions: 1080 × 1920 with a `size` of 320 gives 1920 / 1080 ×
    // 320 = 568.9, so the frame is 320 × 569 before the cut.
    return TakeCroppedScreenShot(size, engine::RoundToInt(float(height) / float(width) * float(size)), crop);
}

engine::Image ScreenShotMaker::TakeCroppedScreenShot(int width, int height, const ScreenShotOption& option) const {
    Image image = CropImage(CaptureFrame(width, height), option);
    MergeOverlay(image);
    return image;
}

engine::Image ScreenShotMaker::CaptureFrame(int width, int height) const {
    // Filtered in a copy, as the method is const; the order stays, since it decides which camera
    // draws on top.
    std::vector<Ref<engine::Camera>> living = cameras;
    std::erase_if(living, [](const Ref<engine::Camera>& camera) { return !camera; });
    return engine::Display::OverBlack(engine::Display::Get().Photograph(living, {width, height}));
}

engine::Image ScreenShotMaker::CropImage(const Image& source, const ScreenShotOption& option) {
    const PixelRect kept = ScreenShotOptionExtension::Crop(option, source.width(), source.height());
    Image part(kept.width, kept.height);
    for (int y = 0; y < kept.height; ++y) {
        // Pixels lie row after row, hence the step of one source width. `Crop` keeps the rectangle
        // inside the source; otherwise the span would run past its end.
        std::ranges::copy(source.pixels().subspan((kept.y + y) * source.width() + kept.x, kept.width),
                          part.pixels().begin() + y * kept.width);
    }
    return part;
}

engine::Image ScreenShotMaker::ResizeImage(const Image& source, int width, int height) {
    Image resized(width, height);
    for (int y = 0; y < height; ++y) {
        // Sampled at shares from 0 to just below 1: a width of 4 reads 0, 0.25, 0.5 and 0.75.
        for (int x = 0; x < width; ++x) resized.Set(x, y, source.Sample(Vec2(x, y) / Vec2(width, height)));
    }
    return resized;
}

void ScreenShotMaker::MergeOverlay(Image& source, const ScreenShotOption& option) const {
    // An overlay without pixels must stop here too, as its width is a divisor below.
    if (!overlay || overlay->image().pixels().empty()) return;
    // An overlay of 200 × 50 on a source 320 wide counts as 320 × 80, and the option's shares are
    // taken of that.
    const int fullHeight = int(float(overlay->height()) / float(overlay->width()) * float(source.width()));
    const PixelRect place =
        ScreenShotOptionExtension::Place(option, source.width(), source.height(), source.width(), fullHeight);
    const Image mark = ResizeImage(overlay->image(), place.width, place.height);
    for (int y = 0; y < place.height; ++y) {
        for (int x = 0; x < place.width; ++x) {
            const Color below = source.Get(place.x + x, place.y + y), above = mark.Get(x, y);
            // The overlay's alpha weighs the two colours, but the picture keeps its own alpha, so
            // an opaque shot stays opaque under a translucent mark.
            source.Set(place.x + x, place.y + y, engine::Lerp(below, above, above.a).WithAlpha(below.a));
        }
    }
}

}  // namespace Zelkin
