// One of the simple shapes that models are made of. content/README.md says what each one takes.
#pragma once

#include "engine/base/Enum.h"
#include "engine/math/Color.h"
#include "engine/math/Math.h"

#include <optional>
#include <vector>

namespace engine {

struct Surface;

struct Solid {
    NESTED_NAMED_ENUM(Shape, box, sphere, cylinder, cone, torus, wedge, lathe, extrusion, quad);

    /// Why it cannot be built; null when it can.
    const char* Flaw() const;
    /// Coloured and in its place.
    Surface Build() const;

    static void Describe(auto& d) {
        d.Field("shape", &Solid::shape);
        d.Field("size", &Solid::size);
        d.Field("round", &Solid::round);
        d.Field("sides", &Solid::sides);
        d.Field("points", &Solid::points);
        d.Field("color", &Solid::color);
        d.Field("bottomColor", &Solid::bottomColor);
        d.Field("position", &Solid::position);
        d.Field("rotation", &Solid::rotation);
        d.Field("scale", &Solid::scale);
        d.Field("ring", &Solid::ring);
        d.Field("radius", &Solid::radius);
        d.Field("mirror", &Solid::mirror);
    }

    Shape shape = Shape::box;
    Vec3 size{1};
    float round = 0;  // the radius of a box's or a cylinder's edges
    int sides = 12;   // facets in a full circle
    std::vector<Vec2> points;
    Color color;
    std::optional<Color> bottomColor;  // `color` shades into it from the highest point to the lowest
    Vec3 position;
    Quat rotation;
    Vec3 scale{1};
    int ring = 1;         // so many stand round `position` in a level circle,
    float radius = 0;     // the first one this far towards -z
    bool mirror = false;  // a twin stands on the other side of x = 0
};

}  // namespace engine
