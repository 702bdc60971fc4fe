// Draws a line round a flat sprite for as long as it is enabled.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"
#include "engine/render/SpriteRenderer.h"

namespace Zelkin {

class SpriteOutlineDetail : public Component {
public:
    static std::shared_ptr<engine::SpriteMaterial> DEFAULT_MATERIAL() {
        return engine::SpriteMaterial::Load("Materials/SpriteOutlineDetail");
    }

    /// Also shows a change of `color`.
    void UpdateOutline(float outline) {
        spriteRenderer->values.floats["_OutlineSize"] = outline;
        spriteRenderer->values.colors["_OutlineColor"] = color;
    }

    void OnEnabled() override {
        if (!spriteRenderer) spriteRenderer = object().Get<engine::SpriteRenderer>();
        mat_ = std::exchange(spriteRenderer->sharedMaterial, DEFAULT_MATERIAL());
        UpdateOutline(outlineSize);
    }
    void OnDisabled() override {
        if (spriteRenderer) spriteRenderer->sharedMaterial = std::move(mat_);
    }

    static void Describe(auto& d) {
        d.Field("spriteRenderer", &SpriteOutlineDetail::spriteRenderer);
        d.Field("outlineSize", &SpriteOutlineDetail::outlineSize);
        d.Field("color", &SpriteOutlineDetail::color);
    }

    Ref<engine::SpriteRenderer> spriteRenderer;  // its object's own unless given
    float outlineSize = 1;                       // the sprite's pixels
    Color color;

private:
    std::shared_ptr<engine::SpriteMaterial> mat_;  // what the renderer had before
};

}  // namespace Zelkin
