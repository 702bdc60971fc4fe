// All that one camera sees at one moment, sorted and ready for a display to draw. What could change no pixel is left
// out: quads that are faded or clipped away, and all that lies behind an opaque quad of plain colour which fills the
// view.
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
        int queue;
        float reach;  // how far from the camera the nearest copy ends
    };

    /// Forgets the last camera but keeps the memory.
    void Gather(const Camera& camera, float aspect);

    Mat4 worldToClip;
    Vec3 toSun;
    Color sunlight;

    /// By such a quad: nothing shows of the camera's background, nor of what was drawn there before.
    bool isCovered = false;

    std::vector<Models> solid;  // near ones first, so that they spare the far ones' pixels
    std::vector<std::variant<Models, Canvas::Batch>> blended;  // in the order in which they are drawn
    std::vector<Mat4> poses;
    std::vector<Quad> quads;

private:
    struct Item;

    void FindSun(const Camera& camera);
    std::vector<Item> FindItems(const Camera& camera) const;
    void AddModel(const Item& item);
    void AddPainting(const Item& item, const Camera& camera);
    void AddQuad(const Brush& brush, const Quad& quad);
    bool IsFilledBy(const Brush& brush, const Quad& quad) const;

    Canvas sketch_;  // of one painter
};

}  // namespace engine
