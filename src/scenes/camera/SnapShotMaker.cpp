#include "scenes/camera/SnapShotMaker.h"

#include "engine/object/Object.h"
#include "engine/platform/App.h"

std::shared_ptr<engine::Texture> SnapShotMaker::Make() {
    glm::ivec2 size = GetTextureSize();
    engine::Texture rendered(engine::Image(size.x, size.y));
    snapShotCam->object().SetActive(true);
    snapShotCam->Render(rendered);
    snapShotCam->object().SetActive(false);
    return Export(rendered);
}

glm::ivec2 SnapShotMaker::GetTextureSize() const {
    return Vec2(widthRate, heightRate) * Vec2(engine::App::Get().screenSize) / 100.f;
}

std::shared_ptr<engine::Texture> SnapShotMaker::Export(const engine::Texture& rendered) {
    engine::Image image = rendered.image();
    for (engine::Pixel& pixel : image.pixels()) pixel.a = 255;
    return std::make_shared<engine::Texture>(std::move(image));
}
