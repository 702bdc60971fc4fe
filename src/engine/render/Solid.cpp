/*
 * Turns a description of a shape into coloured triangles. Build asks Flaw first, makes the shape
 * at its full size, turns and shifts it, colours it by height, and then copies it round the ring
 * and across x = 0. Round shapes start as a half outline that Surface::Lathe turns about y.
 */
#include "engine/render/Solid.h"

#include "engine/render/Surface.h"

#include <ranges>

namespace engine {
namespace {

using Line = std::vector<Vec2>;

// Part of an ellipse, between two angles in degrees.
void AddArc(Line& line, Vec2 center, Vec2 radius, float from, float to, int steps) {
    for (int step = 0; step <= steps; ++step) {
        float angle = glm::radians(glm::mix(from, to, float(step) / steps));
        // Surface::Lathe compares coordinates exactly: a sphere's poles must have x = 0, and a
        // torus must end on the very point where it began, or its tube would not count as closed.
        Vec2 out = glm::round(Vec2(std::cos(angle), std::sin(angle)) * 65536.f) / 65536.f;  // quarter turns are exact
        line.push_back(center + radius * out);
    }
}

// Of the shapes that are turned about y, as they fit into a cube of size 1.
Line Profile(const Solid& solid) {
    Line line;
    switch (solid.shape) {
        case Solid::Shape::sphere: AddArc(line, {0, 0}, Vec2(0.5f), -90, 90, std::max(solid.sides * 2 / 3, 4)); break;
        case Solid::Shape::cone: line = {{0, -0.5f}, {0.5f, -0.5f}, {0, 0.5f}}; break;
        case Solid::Shape::torus: {
            // Makes the tube's section round once size is applied: 1 wide and 0.2 high gives a
            // radius of 0.1 both ways. The limit of 0.25 keeps the inner side from crossing the
            // axis.
            float tube = std::min(solid.size.y / solid.size.x / 2, 0.25f);
            AddArc(line, {0.5f - tube, 0}, {tube, 0.5f}, 0, 360, 8);
            break;
        }
        case Solid::Shape::cylinder: {
            // Divided by the size that is multiplied in later, so the edge stays round: 0.1 on a
            // size of 2 by 1 is 0.05 by 0.1 here. Without rounding each arc shrinks to one
            // repeated point, which Lathe drops.
            Vec2 edge = glm::min(solid.round / Vec2(solid.size), 0.5f);
            line = {{0, -0.5f}};
            AddArc(line, Vec2(0.5f - edge.x, edge.y - 0.5f), edge, -90, 0, 2);
            AddArc(line, 0.5f - edge, edge, 0, 90, 2);
            line.push_back({0, 0.5f});
            break;
        }
        default: line = solid.points;
    }
    return line;
}

Surface Square() {
    Surface square;
    for (Vec2 uv : {Vec2(0, 0), Vec2(0, 1), Vec2(1, 1), Vec2(1, 0)}) square.AddVertex({uv - 0.5f, 0}, -Forward, uv);
    square.AddQuad(0, 1, 2, 3);
    return square;
}

Surface AtFullSize(const Solid& solid) {
    Surface surface;
    switch (solid.shape) {
        // Already at full size, so it leaves before the scaling below, which would distort its
        // round edges.
        case Solid::Shape::box: return Surface::Box(solid.size, solid.round, std::max(solid.sides / 6, 1));
        case Solid::Shape::quad: surface = solid.points.empty() ? Square() : Surface::Face(solid.points); break;
        case Solid::Shape::extrusion: surface = Surface::Extrusion(solid.points); break;
        case Solid::Shape::wedge:
            surface = Surface::Extrusion({{-0.5f, -0.5f}, {0.5f, -0.5f}, {0.5f, 0.5f}});
            surface.Transform(glm::mat4_cast(AngleAxis(-90, Up)));
            break;
        default: surface = Surface::Lathe(Profile(solid), solid.sides);
    }
    surface.Transform(glm::scale(Mat4(), solid.size));
    return surface;
}

void Paint(Surface& surface, Color top, Color bottom) {
    if (surface.vertices.empty()) return;
    auto heightOf = [](const Mesh::Vertex& vertex) { return vertex.position.y; };
    auto [lowest, highest] = std::ranges::minmax(surface.vertices | std::views::transform(heightOf));
    for (Mesh::Vertex& vertex : surface.vertices) {
        // A level surface has no height to divide by and takes the top colour.
        float share = highest - lowest > 1e-5f ? (heightOf(vertex) - lowest) / (highest - lowest) : 1;
        vertex.color = Pixel::From(Lerp(bottom, top, share));
    }
}

Surface Moved(Surface surface, const Mat4& transform) {
    surface.Transform(transform);
    return surface;
}

}  // namespace

const char* Solid::Flaw() const {
    if (sides < 3 || sides > 256) return "a solid has 3 to 256 sides";
    // Written as a negation so that NaN is refused too.
    if (!(size.x > 0 && size.y > 0 && size.z > 0)) return "a solid's size must be above 0";
    if (ring < 1 || ring > 64) return "a ring has 1 to 64 solids";
    if (round < 0) return "'round' cannot be below 0";
    if (shape == Shape::lathe && points.size() < 2) return "a lathe needs at least 2 points";
    if (shape == Shape::extrusion && points.size() < 3) return "an extrusion needs at least 3 points";
    return nullptr;
}

Surface Solid::Build() const {
    if (Flaw()) return {};
    Surface one = AtFullSize(*this), all;
    // Works from right to left: scale, turn, then step out by `radius`. Paint comes after it, so a
    // cylinder laid on its side still shades from its upper side to its lower.
    one.Transform(glm::scale(glm::translate(Mat4(), -Forward * radius) * glm::mat4_cast(rotation), scale));
    Paint(one, color, bottomColor.value_or(color));
    for (int place = 0; place < ring; ++place) {
        all.Append(Moved(one, glm::translate(Mat4(), position) * glm::mat4_cast(AngleAxis(360.f * place / ring, Up))));
    }
    // Moved takes a copy, so Append does not read the lists it is growing. `position` is already
    // in, so the ring is mirrored as a whole.
    if (mirror) all.Append(Moved(all, glm::scale(Mat4(), {-1, 1, 1})));
    return all;
}

}  // namespace engine
