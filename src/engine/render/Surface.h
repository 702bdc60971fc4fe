// Triangles being put together for a mesh, and the ways in which all solids are made.
#pragma once

#include "engine/render/Mesh.h"

namespace engine {

struct Surface {
    /// Around the origin. Edges have the radius `round`, in `steps` facets.
    static Surface Box(Vec3 size, float round, int steps);
    /// Turns a line of (radius, height) points about y. A line that ends where it began is a ring.
    static Surface Lathe(std::vector<Vec2> profile, int sides);
    /// An outline in x and y that does not cross itself, from z = −0.5 to 0.5.
    static Surface Extrusion(std::vector<Vec2> outline);
    /// The same outline at z = 0, seen from −z only.
    static Surface Face(std::vector<Vec2> outline);

    std::uint32_t AddVertex(Vec3 position, Vec3 normal, Vec2 uv = {});
    /// In any order: the triangle faces where its normals point. One without area is left out.
    void AddTriangle(std::uint32_t a, std::uint32_t b, std::uint32_t c);
    /// Corners in order round the edge.
    void AddQuad(std::uint32_t a, std::uint32_t b, std::uint32_t c, std::uint32_t d);

    void Transform(const Mat4& transform);
    void Append(const Surface& other);

    std::vector<Mesh::Vertex> vertices;
    std::vector<std::uint32_t> indices;
};

}  // namespace engine
