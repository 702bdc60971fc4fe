/*
 * Finds sprites by name and draws them as a stack of layers. Find looks in the settings and then
 * among the pictures, and the result is cached by name. Draw walks the layers from back to front,
 * works out a rectangle and a vertical gradient for each, and draws a shape, a picture or another
 * sprite there. Shapes and pictures share the same nine cells, so that corners keep their form
 * while the rest stretches.
 */
#include "engine/ui/SpriteArt.h"

#include "engine/assets/Settings.h"
#include "engine/render/Texture.h"
#include "engine/ui/Pen.h"

#include <array>
#include <set>

namespace engine {
namespace {

using Layer = SpriteArt::Layer;

struct Catalogue {
    Catalogue() { ReadSettings("Sprites", entries); }
    std::map<std::string, std::vector<Layer>> entries;
};

// Darker colours also get richer, so that the shade of a yellow is orange and not olive.
Color Shaded(Color color, float shade) {
    // At −0.5 the exponent is 2.5 and the factor 0.725, so a channel of 1 becomes 0.725 while one
    // of 0.5 drops to about 0.13. That widening gap is what makes the colour richer.
    if (shade >= 0) return Lerp(color, White.WithAlpha(color.a), shade);
    const auto deepen = [&](float channel) { return std::pow(channel, 1 - 3 * shade) * (1 + 0.55f * shade); };
    return {deepen(color.r), deepen(color.g), deepen(color.b), color.a};
}

/// Three by three cells, of which the middle ones stretch.
struct Slices {
    static Slices Of(Rect rect, Vec4 border) {
        const Vec2 low = rect.min() + Vec2(border.x, border.y), high = rect.max() - Vec2(border.z, border.w);
        return {{rect.min(), low, high, rect.max()}};
    }
    Rect Cell(int x, int y) const { return Rect::Between({lines[x].x, lines[y].y}, {lines[x + 1].x, lines[y + 1].y}); }

    std::array<Vec2, 4> lines;
};

struct Gradient {
    // `y` is a position in the space of `rect`, not a share. Cells that ask at their own edges
    // therefore continue one gradient without a seam.
    Color At(float y) const { return Lerp(bottom, top, (y - rect.y) / rect.height); }

    Rect rect;
    Color bottom, top;
};

void DrawColumn(const Pen& pen, const Texture& texture, const Slices& cells, const Slices& uv, const Gradient& ink,
                int x, bool isHollow) {
    for (int y = 0; y < 3; ++y) {
        // The caller either wants a hole here or fills the middle itself.
        if (isHollow && x == 1 && y == 1) continue;
        const Rect cell = cells.Cell(x, y);
        pen.Draw({&texture}, cell, uv.Cell(x, y), ink.At(cell.y), ink.At(cell.max().y));
    }
}

void DrawSlices(const Pen& pen, const Texture& texture, Slices cells, Slices uv, const Gradient& ink, bool isHollow) {
    for (int x = 0; x < 3; ++x) DrawColumn(pen, texture, cells, uv, ink, x, isHollow);
}

void DrawPicture(const Pen& pen, const Layer& layer, const Gradient& ink) {
    const std::shared_ptr<Texture> texture = Texture::Load(layer.picture);
    if (!texture) return;
    const Vec2 pixels = texture->size();
    const Vec4 border = layer.border;
    // How often the borders fit into the rectangle. Borders of 20 and 20 in a width of 30 give
    // 0.75, and all four then shrink to that share, so that opposite corners never overlap. The
    // 0.001 avoids a division by zero where there is no border.
    const Vec2 room = ink.rect.size() / glm::max(Vec2(border.x + border.z, border.y + border.w), 0.001f);
    const Slices cells = Slices::Of(ink.rect, border * std::min({room.x, room.y, 1.f}));
    // The texture is cut at the unshrunk border: 20 of 100 pixels is 0.2, however small the cells
    // are drawn.
    DrawSlices(pen, *texture, cells, Slices::Of({0, 0, 1, 1}, border / Vec4(pixels, pixels)), ink, false);
}

// Every rounded shape is a quarter of a disc, mirrored into the four corners and smeared along the sides.
constexpr int CornerPixels = 64;
constexpr int DiscPixels = 56;  // the rest lets the edge fade when the texture is drawn small

/// `hole` and `blur` are shares of the radius.
const Texture& QuarterDisc(float hole, float blur) {
    // A type of its own gives the discs their own place in the session. A map also keeps the
    // returned references valid while further discs are added.
    struct Discs : std::map<std::pair<int, int>, Texture> {};
    // Whole pixels let shapes of nearly the same proportions share a texture. The blur is at least
    // 1 because it is divided by below.
    const int holePixels = RoundToInt(hole * DiscPixels), blurPixels = std::max(RoundToInt(blur * DiscPixels), 1);
    auto [entry, isNew] = PerSession<Discs>().try_emplace({holePixels, blurPixels});
    if (!isNew) return entry->second;

    Image& image = entry->second.Edit() = Image(CornerPixels, CornerPixels);
    for (int y = 0; y < CornerPixels; ++y) {
        for (int x = 0; x < CornerPixels; ++x) {
            const float distance = glm::length(Vec2(x, y) + 0.5f);
            // Full up to `blurPixels` before 56.5 and gone from there on; with a blur of 1 the
            // edge runs from 55.5 to 56.5.
            const float inside = glm::smoothstep(0.f, 1.f, (DiscPixels + 0.5f - distance) / blurPixels);
            const float inHole = holePixels > 0 ? Clamp01(holePixels + 0.5f - distance) : 0;
            image.Set(x, y, White.WithAlpha(inside * (1 - inHole)));
        }
    }
    return entry->second;
}

Rect Inset(Rect rect, Vec4 inset) {
    return Rect::Between(rect.min() + Vec2(inset.x, inset.y), rect.max() - Vec2(inset.z, inset.w));
}

void DrawShape(const Pen& pen, const Layer& layer, const Gradient& ink) {
    // Growing by half the blur puts the middle of the fade on the edge that the layer asks for.
    const Rect rect = Inset(ink.rect, Vec4(-layer.blur / 2));
    // The corner must have room for the whole rim and the whole fade, even where no radius is set.
    const float wished = std::max({layer.radius + layer.blur / 2, layer.rim, layer.blur});
    const float radius = std::min({wished, rect.width / 2, rect.height / 2});
    if (radius <= 0) return pen.Draw({}, rect, {0, 0, 1, 1}, ink.bottom, ink.top);

    const bool isHollow = layer.rim > 0;
    const Texture& disc = QuarterDisc(isHollow ? Clamp01(1 - layer.rim / radius) : 0, Clamp01(layer.blur / radius));
    // The disc fills 56 of the 64 pixels, so a radius of 28 needs a corner cell of 32. The cells
    // reach out by the other 4, which brings the edge of the disc back onto `rect`.
    const float corner = radius * CornerPixels / DiscPixels;
    const Slices cells = Slices::Of(Inset(rect, Vec4(radius - corner)), Vec4(corner));
    // Plain colour is drawn five times as fast, which from this area on is worth a batch of its own.
    constexpr float LargeArea = 200 * 200;
    constexpr float Fringe = 8;  // of the edge that fades when the shape is drawn small
    // The outer lines lie at the far end of the quarter and both inner ones at the disc's centre.
    // That mirrors the corners, and the middle cells repeat a single line of pixels.
    const Slices uv{{Vec2(1), Vec2(0), Vec2(0), Vec2(1)}};
    const float solidDepth = std::max(radius - layer.blur - Fringe, 0.f);  // into the upper and the lower cell
    // The middle grows up and down into the part of the edge cells that is solid anyway. A radius
    // of 40 without blur gives 32 on either side.
    const Rect middle = Inset(cells.Cell(1, 1), {0, -solidDepth, 0, -solidDepth});
    if (isHollow || middle.width * middle.height < LargeArea) return DrawSlices(pen, disc, cells, uv, ink, isHollow);

    for (int x = 0; x < 3; ++x) {
        Slices column = cells, columnUv = uv;
        if (x == 1) {
            // The edge cells of the middle column now end where the plain area begins, and their
            // texture must stop at the same depth, or the fade would be squeezed.
            column.lines[1].y = middle.y, column.lines[2].y = middle.max().y;
            columnUv.lines[1].y = columnUv.lines[2].y = solidDepth / corner;
        }
        DrawColumn(pen, disc, column, columnUv, ink, x, true);
    }
    pen.Draw({}, middle, {}, ink.At(middle.y), ink.At(middle.max().y));
}

void DrawLayers(const Pen& pen, const std::vector<Layer>& layers, Rect rect, Color tint, int nesting) {
    constexpr int Deepest = 4;  // a sprite may name itself
    for (const Layer& layer : layers) {
        // An inset may use up a small rectangle entirely; such a layer is skipped.
        const Rect room = Inset(rect, layer.inset);
        if (room.width <= 0 || room.height <= 0) continue;
        const Gradient ink{
            Rect::Between(room.min() + room.size() * layer.span.min(), room.min() + room.size() * layer.span.max()),
            Shaded(layer.bottomColor.value_or(layer.color) * tint, layer.shade.y),
            Shaded(layer.color * tint, layer.shade.x)};
        if (layer.sprite.empty()) {
            layer.picture.empty() ? DrawShape(pen, layer, ink) : DrawPicture(pen, layer, ink);
        } else if (const auto inner = SpriteArt::Find(layer.sprite); inner && nesting < Deepest) {
            // The inner sprite counts this layer's rectangle as its whole room. Passing on
            // `nesting` is what ends a sprite that contains itself.
            DrawLayers(pen, inner->layers, ink.rect, ink.top, nesting + 1);
        } else {
            DrawPicture(pen, {.picture = "Sprites/" + layer.sprite}, ink);  // which tells that there is none
        }
    }
}

}  // namespace

std::shared_ptr<SpriteArt> SpriteArt::Find(const std::string& name) {
    return Package::Cached<SpriteArt>(name, [&]() -> std::shared_ptr<SpriteArt> {
        const auto& entries = PerSession<Catalogue>().entries;
        // An entry in the settings hides a picture of the same name.
        if (auto found = entries.find(name); found != entries.end()) {
            return std::make_shared<SpriteArt>(name, found->second);
        }
        const std::string picture = "Sprites/" + name;
        if (!Texture::Exists(picture)) return nullptr;
        return std::make_shared<SpriteArt>(name, std::vector{Layer{.picture = picture}});
    });
}

std::vector<std::string> SpriteArt::Names(std::string_view prefix) {
    std::set<std::string> names;
    // The set sorts the names and lists one only once when it is both an entry and a picture.
    for (const auto& [name, layers] : PerSession<Catalogue>().entries) names.insert(name);
    for (const std::string& file : Package::List("pictures/Sprites/")) names.insert(std::filesystem::path(file).stem());
    std::erase_if(names, [&](const std::string& name) { return !name.starts_with(prefix); });
    return {names.begin(), names.end()};
}

std::shared_ptr<SpriteArt> SpriteArt::FromNode(const Node& node) {
    if (node.isText()) {
        if (node.text.empty()) return nullptr;
        std::shared_ptr<SpriteArt> found = Find(node.text);
        if (!found) node.Fail(fmt::format("there is no sprite '{}'", node.text));
        return found;
    }
    // Art written in place has no name and is not shared through the cache, unlike art found by
    // name.
    auto art = std::make_shared<SpriteArt>();
    if (node.isList()) {
        ReadField(art->layers, node);
    } else {
        ReadField(art->layers.emplace_back(), node);
    }
    return art;
}

std::optional<Vec2> SpriteArt::naturalSize() const {
    for (const Layer& layer : layers) {
        if (layer.picture.empty()) continue;
        // A picture that does not load is passed over for the next one. Sprites named by a layer
        // are not asked.
        if (auto texture = Texture::Load(layer.picture)) return texture->size();
    }
    return {};
}

void SpriteArt::Draw(const Pen& pen, Rect rect, Color tint) const {
    DrawLayers(pen, layers, rect, tint, 0);
}

}  // namespace engine
