/*
 * Holds the session's display, a blind one until Use replaces it, and does the sums on screen size
 * and alpha that need no graphics card.
 */
#include "engine/render/Display.h"

#include "engine/platform/App.h"
#include "engine/render/Camera.h"

namespace engine {
namespace {

constexpr glm::ivec2 ScreenShape{9, 16};

struct Chosen {
    std::unique_ptr<Display> display = std::make_unique<Display>();
};

}  // namespace

Display& Display::Get() {
    return *PerSession<Chosen>().display;
}

void Display::Use(std::unique_ptr<Display> display) {
    // The old display is destroyed here, and references from Get die with it. Get dereferences the
    // new one, so it must not be null.
    PerSession<Chosen>().display = std::move(display);
}

void Display::FitScreenInto(glm::ivec2 window) {
    // Whole multiples keep the shape exact: 1920 x 1080 allows 213 and 67 times, so the screen
    // becomes 603 x 1072.
    const glm::ivec2 times = window / ScreenShape;
    App::Get().screenSize = ScreenShape * std::max(std::min(times.x, times.y), 1);
}

Image Display::Photograph(const std::vector<Ref<Camera>>&, glm::ivec2 size) {
    return Image(size.x, size.y, Black);
}

Image Display::CaptureScreen() {
    return OverBlack(Photograph(Camera::All(), App::Get().screenSize));
}

Image Display::OverBlack(Image picture) {
    for (Pixel& pixel : picture.pixels()) pixel = Pixel::From((pixel.color() * pixel.color().a).WithAlpha(1));
    return picture;
}

}  // namespace engine
