/*
 * Draws a picture as flat quads in its object's xy plane, with an outline round it and a flash of
 * colour over it. Both extras reuse a white copy of the picture that is kept for the session.
 * Their size and colour are looked up by name in the renderer first and then in its material,
 * which several renderers may share until OwnMaterial splits one off.
 */
#include "engine/render/SpriteRenderer.h"

#include "engine/assets/Settings.h"
#include "engine/base/Log.h"
#include "engine/object/Object.h"
#include "engine/render/Texture.h"

namespace engine {
namespace {

/// The same shape in plain white. With it, flashes and outlines need no shader of their own.
const Texture& SilhouetteOf(const Texture& texture) {
    struct Silhouettes : std::map<std::pair<Id, int>, Texture> {};
    // The revision is part of the key, so an edited texture gets a new silhouette instead of its
    // old one.
    auto [entry, isNew] = PerSession<Silhouettes>().try_emplace({texture.id(), texture.revision()});
    if (isNew) {
        Image& image = entry->second.Edit() = texture.image();
        for (Pixel& pixel : image.pixels()) pixel = {255, 255, 255, pixel.a};
    }
    return entry->second;
}

}  // namespace

std::shared_ptr<FlatSprite> FlatSprite::FromNode(const Node& node) {
    auto sprite = std::make_shared<FlatSprite>();
    node.isText() ? ReadField(sprite->texture, node) : ReadRecord(*sprite, node);
    return sprite;
}

Vec2 FlatSprite::pixelSize() const {
    return texture ? Vec2(texture->size()) : Vec2(0);
}

std::shared_ptr<SpriteMaterial> SpriteMaterial::Load(const std::string& path) {
    return Package::Cached<SpriteMaterial>(path, [&] {
        auto material = std::make_shared<SpriteMaterial>();
        if (!ReadSettings(path, *material)) Log::Warn("no material '{}'", path);
        return material;
    });
}

std::shared_ptr<SpriteMaterial> SpriteRenderer::OwnMaterial() {
    // Without a material the count is 0 and a fresh one is made; from 2 holders on it is copied. A
    // caller that keeps the result becomes a second holder, so the next call copies again.
    if (sharedMaterial.use_count() != 1) {
        sharedMaterial = std::make_shared<SpriteMaterial>(sharedMaterial ? *sharedMaterial : SpriteMaterial{});
    }
    return sharedMaterial;
}

Bounds SpriteRenderer::bounds() const {
    return Bounds{Vec3(0), Vec3(localSize() / 2.f, 0)}.Transformed(object().localToWorld());
}

template <class T>
T SpriteRenderer::ValueOf(std::map<std::string, T> ShaderValues::*kind, const std::string& name) const {
    if ((values.*kind).contains(name)) return (values.*kind).at(name);
    // A number found in neither place is 0, which means no outline and no flash.
    return sharedMaterial && (sharedMaterial->values.*kind).contains(name) ? (sharedMaterial->values.*kind).at(name)
                                                                           : T();
}

void SpriteRenderer::Paint(const Camera&, Canvas& canvas) {
    if (!sprite || !sprite->texture) return;
    const Vec2 half = localSize() / 2.f;
    const auto draw = [&](const Texture& texture, Color ink, Vec2 shift = {}) {
        canvas.Add({&texture}, MakeQuad(object().localToWorld(), Rect::Between(shift - half, shift + half), ink));
    };

    const float outline = ValueOf(&ShaderValues::floats, "_OutlineSize") / sprite->pixelsPerUnit;
    if (sharedMaterial && sharedMaterial->outlines && outline > 0) {
        constexpr int Copies = 16;
        const Color ink = ValueOf(&ShaderValues::colors, "_OutlineColor") * White.WithAlpha(color.a);
        // The copies are shifted 22.5° apart on a circle. At 100 pixels per unit, an outline of 2
        // pixels moves each by 0.02.
        for (int i = 0; i < Copies; ++i) {
            const float angle = glm::two_pi<float>() * i / Copies;
            draw(SilhouetteOf(*sprite->texture), ink, Vec2(std::cos(angle), std::sin(angle)) * outline);
        }
    }
    draw(*sprite->texture, color);
    if (const float flash = Clamp01(ValueOf(&ShaderValues::floats, "_FlashAmount")); flash > 0) {
        // The alpha is the flash's strength times the sprite's own, so half a flash on a
        // half-faded sprite is drawn at 0.25.
        draw(SilhouetteOf(*sprite->texture), ValueOf(&ShaderValues::colors, "_FlashColor").WithAlpha(flash * color.a));
    }
}

Vec2 SpriteRenderer::localSize() const {
    return sprite ? sprite->pixelSize() / sprite->pixelsPerUnit : Vec2(0);
}

}  // namespace engine
