// Measures a flat sprite in its own pixels instead of world units.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"
#include "engine/render/SpriteRenderer.h"

namespace Zelkin {

class SpriteObject : public Component {
public:
    /// Local, in units.
    Vec3 position() const { return object().localPosition(); }
    void SetPosition(Vec3 position) { object().SetLocalPosition(position); }
    float x() const { return position().x * PPU_; }
    float y() const { return position().y * PPU_; }

    /// Pixels per unit, and units per pixel.
    float PPU() const { return PPU_; }
    float UPP() const { return 1 / PPU_; }

    /// The width that was last set; the height follows.
    float size() const { return size_; }
    void SetSize(float size) {
        size_ = size;
        object().SetLocalScale(Vec3(size / pixelSize.x));
    }
    float radius() const { return size_ / 2; }
    void SetRadius(float radius) { SetSize(2 * radius); }

    void SetColor(Color color) { sprite->color = color; }
    void Dispose() { object().DestroyNow(); }

    void OnCreated() override {
        if (!sprite) sprite = object().Get<engine::SpriteRenderer>();
        if (!sprite->sprite) return;
        PPU_ = sprite->sprite->pixelsPerUnit;
        pixelSize = sprite->sprite->pixelSize();
        unitSize = pixelSize / PPU_;
    }

    static void Describe(auto& d) { d.Field("sprite", &SpriteObject::sprite); }

    Ref<engine::SpriteRenderer> sprite;  // its object's own unless given
    Vec2 pixelSize{1}, unitSize{1};      // unscaled

private:
    float PPU_ = 1;
    float size_ = 0;
};

}  // namespace Zelkin
