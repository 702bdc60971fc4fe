// A flat picture in the world, round its object's origin. The interface has its own sprites (engine/ui/Sprite.h).
#pragma once

#include "engine/animation/Tintable.h"
#include "engine/render/Painter.h"

#include <map>
#include <memory>

namespace engine {

struct Node;

struct FlatSprite {
    /// A texture's path, or a map of the fields.
    static std::shared_ptr<FlatSprite> FromNode(const Node& node);

    Vec2 pixelSize() const;

    static void Describe(auto& d) {
        d.Field("texture", &FlatSprite::texture);
        d.Field("pixelsPerUnit", &FlatSprite::pixelsPerUnit);
    }

    std::shared_ptr<Texture> texture;
    float pixelsPerUnit = 100;
};

/// By name. A sprite is drawn with "_FlashColor" laid over it as far as "_FlashAmount" says, from 0 to 1, and, by a
/// material that outlines, with "_OutlineSize" of its pixels in "_OutlineColor" round it.
struct ShaderValues {
    std::map<std::string, float> floats;
    std::map<std::string, Color> colors;
};

struct SpriteMaterial {
    /// From content/settings/<path>.yaml. One path always gives the same.
    static std::shared_ptr<SpriteMaterial> Load(const std::string& path);

    static void Describe(auto& d) { d.Field("outlines", &SpriteMaterial::outlines); }

    bool outlines = false;
    ShaderValues values;
};

class SpriteRenderer : public Painter, public Tintable {
public:
    /// The material, after it has been swapped for a copy if anybody else holds it.
    std::shared_ptr<SpriteMaterial> OwnMaterial();
    Color tint() const override { return color; }
    void SetTint(Color tint) override { color = tint; }

    /// In the world.
    Bounds bounds() const;

    void Paint(const Camera& camera, Canvas& canvas) override;

    static void Describe(auto& d) {
        Painter::Describe(d);
        d.Field("sprite", &SpriteRenderer::sprite);
        d.Field("color", &SpriteRenderer::color);
    }

    std::shared_ptr<FlatSprite> sprite;
    Color color;
    std::shared_ptr<SpriteMaterial> sharedMaterial;  // none draws it plainly
    ShaderValues values;                             // come before the material's

private:
    Vec2 localSize() const;
    template <class T>
    T ValueOf(std::map<std::string, T> ShaderValues::*kind, const std::string& name) const;
};

}  // namespace engine
