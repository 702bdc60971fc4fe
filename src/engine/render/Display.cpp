#include "engine/render/Display.h"

#include "engine/platform/App.h"
#include "engine/render/Camera.h"

namespace engine {
namespace {

struct Chosen {
    std::unique_ptr<Display> display = std::make_unique<Display>();
};

}  // namespace

Display& Display::Get() {
    return *PerSession<Chosen>().display;
}

void Display::Use(std::unique_ptr<Display> display) {
    PerSession<Chosen>().display = std::move(display);
}

Image Display::Photograph(const std::vector<Ref<Camera>>&, glm::ivec2 size) {
    return Image(size.x, size.y, Black);
}

Image Display::CaptureScreen() {
    Image picture = Photograph(Camera::All(), App::Get().screenSize);
    for (Pixel& pixel : picture.pixels()) pixel = Pixel::From((pixel.color() * pixel.color().a).WithAlpha(1));
    return picture;
}

}  // namespace engine
