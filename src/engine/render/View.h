// All that one camera sees at one moment, sorted and ready for a display to draw.
#pragma once

#include "engine/render/Canvas.h"

#include <variant>

namespace engine {

class Camera;
struct Material;
class Mesh;

struct View {
    /// Copies of one mesh in one material.
    struct Models {
        const Mesh* mesh;
        const Material* material;
        bool isMirrored;
        bool isSeeThrough;
        size_t first;  // in `poses`
        size_t count;
    };

    /// Forgets the last camera but keeps the memory.
    void Gather(const Camera& camera, float aspect);

    Mat4 worldToClip;
    Vec3 toSun;
    Color sunlight;

    std::vector<Models> solid;
    std::vector<std::variant<Models, Canvas::Batch>> blended;  // in the order in which they are drawn
    std::vector<Mat4> poses;
    Canvas canvas;

private:
    struct Item;

    void FindSun(const Camera& camera);
    std::vector<Item> FindItems(const Camera& camera) const;
    void AddModel(const Item& item);
    void AddPainting(const Item& item, const Camera& camera);
};

}  // namespace engine
