/*
 * Builds meshes from solids and works out their bounds and transparency once, on construction.
 * FromNode spells its node out as text and uses that as the cache key, so equal descriptions share
 * a mesh.
 */
#include "engine/render/Mesh.h"

#include "engine/assets/Fields.h"
#include "engine/assets/Package.h"
#include "engine/render/Solid.h"
#include "engine/render/Surface.h"

namespace engine {
namespace {

// A node "box" with an item "size" of text "1" becomes "box(size:1())". The brackets keep
// differently nested nodes apart.
void Spell(const Node& node, std::string& text) {
    text += node.text + '(';
    for (const Node& item : node.items) Spell(item, text += item.key + ':');
    text += ')';
}

}  // namespace

Mesh::Mesh(std::vector<Vertex> vertices, std::vector<std::uint32_t> indices)
    : vertices_(std::move(vertices)), indices_(std::move(indices)) {
    if (vertices_.empty()) return;
    // Starting from the first vertex, not from zero, keeps the origin out of the bounds of a mesh
    // that lies elsewhere.
    Vec3 min = vertices_[0].position, max = min;
    for (const Vertex& vertex : vertices_) {
        min = glm::min(min, vertex.position);
        max = glm::max(max, vertex.position);
        // A single vertex below full alpha marks the whole mesh.
        isSeeThrough_ |= vertex.color.a < 255;
    }
    bounds_ = Bounds::Between(min, max);
}

std::shared_ptr<Mesh> Mesh::Of(const std::vector<Solid>& solids) {
    Surface whole;
    for (const Solid& solid : solids) whole.Append(solid.Build());
    return std::make_shared<Mesh>(std::move(whole.vertices), std::move(whole.indices));
}

std::shared_ptr<Mesh> Mesh::FromNode(const Node& node) {
    std::string description;
    Spell(node, description);
    return Package::Cached<Mesh>(description, [&] {
        std::vector<Solid> solids;
        for (const Node& item : node.AsList()) {
            // Wrapped item by item, so that a flawed solid is left out and the rest still form the
            // mesh.
            ReportingMistakes([&] {
                Solid solid;
                ReadField(solid, item);
                if (const char* flaw = solid.Flaw()) item.Fail(flaw);
                solids.push_back(std::move(solid));
            });
        }
        return Of(solids);
    });
}

}  // namespace engine
