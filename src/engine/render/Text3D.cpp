/*
 * Draws text as one quad for each character that has a picture, laid out in ems and brought to the
 * object's units by the matrix. An outline is an earlier pass with grown letters, which fades
 * along with the text.
 */
#include "engine/render/Text3D.h"

#include "engine/base/Utf8.h"
#include "engine/object/Object.h"

namespace engine {

void Text3D::Paint(const Camera&, Canvas& canvas) {
    if (outline > 0) PaintLetters(canvas, {.grow = outline}, outlineColor.WithAlpha(outlineColor.a * color.a));
    PaintLetters(canvas, {}, color);
}

void Text3D::PaintLetters(Canvas& canvas, TextStyle style, Color ink) const {
    std::shared_ptr<Font> face = font ? font : Font::Load();
    Mat4 toWorld = glm::scale(object().localToWorld(), Vec3(size));
    std::vector<std::string> lines = Split(text, "\n");
    // Centres the block on the origin: two lines have their top one line height up, and the pen
    // starts an ascent below that, on the baseline.
    Vec2 pen(0, lines.size() * Font::lineHeight() / 2 - Font::ascent());
    for (const std::string& line : lines) {
        pen.x = -face->Width(line) / 2;
        char32_t previous = 0;
        for (char32_t character : DecodeUtf8(line)) {
            pen.x += face->Kerning(std::exchange(previous, character), character);
            // A character without a picture still moves the pen on.
            if (const Glyph& glyph = face->GlyphOf(character); glyph.texture) {
                Rect box = Rect::Between(pen + glyph.box.min(), pen + glyph.box.max());
                canvas.Add({glyph.texture, style}, MakeQuad(toWorld, box, ink, glyph.uv));
            }
            pen.x += face->Advance(character);
        }
        pen.y -= Font::lineHeight();
    }
}

}  // namespace engine
