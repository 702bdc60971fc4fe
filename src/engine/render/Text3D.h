// A few words in the world, centred on their object in its xy plane. They read rightly for one who looks along its +z.
#pragma once

#include "engine/animation/Tintable.h"
#include "engine/render/Font.h"
#include "engine/render/Painter.h"

namespace engine {

class Text3D : public Painter, public Tintable {
public:
    Color tint() const override { return color; }
    void SetTint(Color tint) override { color = tint; }

    void Paint(const Camera& camera, Canvas& canvas) override;

    static void Describe(auto& d) {
        Painter::Describe(d);
        d.Field("text", &Text3D::text);
        d.Field("font", &Text3D::font);
        d.Field("size", &Text3D::size);
        d.Field("color", &Text3D::color);
        d.Field("outline", &Text3D::outline);
        d.Field("outlineColor", &Text3D::outlineColor);
    }

    std::string text;
    std::shared_ptr<Font> font;  // "Normal" unless set
    float size = 0.5f;           // an em, in the object's units
    Color color;
    float outline = 0;  // ems
    Color outlineColor = Black;

private:
    void PaintLetters(Canvas& canvas, TextStyle style, Color ink) const;
};

}  // namespace engine
