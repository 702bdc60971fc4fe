// Coloured triangles. A mesh never changes, so any number of objects can share it.
#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Shapes.h"
#include "engine/render/Image.h"

#include <memory>
#include <vector>

namespace engine {

struct Node;
struct Solid;

class Mesh : public Tracked {
public:
    struct Vertex {
        Vec3 position;
        Vec3 normal;
        Vec2 uv;
        Pixel color;
    };

    /// Three indices a triangle, clockwise as seen from outside.
    Mesh(std::vector<Vertex> vertices, std::vector<std::uint32_t> indices);

    /// All solids in one mesh.
    static std::shared_ptr<Mesh> Of(const std::vector<Solid>& solids);
    /// From a list of solids. Lists that read alike give the same mesh.
    static std::shared_ptr<Mesh> FromNode(const Node& node);

    const std::vector<Vertex>& vertices() const { return vertices_; }
    const std::vector<std::uint32_t>& indices() const { return indices_; }
    const Bounds& bounds() const { return bounds_; }
    bool isSeeThrough() const { return isSeeThrough_; }

private:
    std::vector<Vertex> vertices_;
    std::vector<std::uint32_t> indices_;
    Bounds bounds_;
    bool isSeeThrough_ = false;
};

}  // namespace engine
