// What a sprite shows: layers of pictures and rounded shapes, from back to front, that stretch to any size.
// A name is an entry of content/settings/Sprites.yaml or else a picture in content/pictures/Sprites/.
#pragma once

#include "engine/assets/Fields.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {

class Texture;
struct Pen;

struct SpriteArt {
    struct Layer {
        static void Describe(auto& d) {
            d.Field("inset", &Layer::inset);
            d.Field("span", &Layer::span);
            d.Field("color", &Layer::color);
            d.Field("bottomColor", &Layer::bottomColor);
            d.Field("shade", &Layer::shade);
            d.Field("radius", &Layer::radius);
            d.Field("rim", &Layer::rim);
            d.Field("blur", &Layer::blur);
            d.Field("picture", &Layer::picture);
            d.Field("border", &Layer::border);
            d.Field("sprite", &Layer::sprite);
        }

        bool operator==(const Layer&) const = default;

        Vec4 inset;             // from the left, bottom, right and top; negative reaches out
        Rect span{0, 0, 1, 1};  // the part of what is left, in shares

        Color color;  // times the widget's
        std::optional<Color> bottomColor;
        Vec2 shade;  // at the top and the bottom: up to 1 is paler, down to −1 deeper

        float radius = 0;  // of the corners; a large one makes a pill or a circle
        float rim = 0;     // draws only an outline this thick
        float blur = 0;    // how far the edge fades, as a shadow's does

        std::string picture;  // a texture's path, in place of the shape
        Vec4 border;          // its pixels at the left, bottom, right and top that do not stretch

        std::string sprite;  // another sprite's name, in place of the shape; it is tinted by the top colour
    };

    /// None when nothing has that name.
    static std::shared_ptr<SpriteArt> Find(const std::string& name);
    /// All that begin so, sorted.
    static std::vector<std::string> Names(std::string_view prefix);
    /// A name, one layer or a list of layers.
    static std::shared_ptr<SpriteArt> FromNode(const Node& node);

    /// That of its first picture; none for shapes.
    std::optional<Vec2> naturalSize() const;
    void Draw(const Pen& pen, Rect rect, Color tint) const;

    std::string name;
    std::vector<Layer> layers;
};

}  // namespace engine
