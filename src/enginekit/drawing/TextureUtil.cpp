#include "enginekit/drawing/TextureUtil.h"

#include "enginekit/drawing/MaterialCacheManager.h"
#include "enginekit/drawing/MaterialExtension.h"

namespace Zelkin::TextureUtil {

std::shared_ptr<engine::Texture> ScaleTexture(const engine::Texture& source, int targetWidth, int targetHeight) {
    engine::Image image(targetWidth, targetHeight);
    Vec2 step = 1.f / Vec2(targetWidth, targetHeight);
    for (int y = 0; y < targetHeight; ++y) {
        for (int x = 0; x < targetWidth; ++x) image.Set(x, y, source.image().Sample(step * Vec2(x, y)));
    }
    return std::make_shared<engine::Texture>(std::move(image));
}

std::shared_ptr<engine::Material> ChangeColorIntoGray(Object& target) {
    std::vector<Ref<engine::MeshRenderer>> renderers = target.GetAllBelow<engine::MeshRenderer>();
    if (renderers.empty()) return nullptr;
    auto gray = MaterialExtension::CloneWithShader(*renderers.front()->sharedMaterial(),
                                                   MaterialCacheManager::SHADER_GRAY_SCALE_VERT);
    for (const auto& renderer : renderers) renderer->SetSharedMaterial(gray);
    return gray;
}

}  // namespace Zelkin::TextureUtil
