/*
 * Turns the models, painters and lights that a camera may see into sorted lists to draw.
 * `worldToClip` has to be set first, since both the culling and the test for a covering quad use
 * it. Models and painters become items with one common sort key; in that order they are then added
 * to `solid`, `blended`, `poses` and `quads`, where entries point into the last two by index. The
 * order matters, because a covering quad throws away the quads that came before it.
 */
#include "engine/render/View.h"

#include "engine/object/Object.h"
#include "engine/object/Roster.h"
#include "engine/render/Camera.h"
#include "engine/render/Light.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Painter.h"

#include <span>

namespace engine {
namespace {

// Half a step of an 8-bit channel: anything fainter rounds to nothing.
constexpr float FaintestAlpha = 0.5f / 255;

// Judges a quad by its most opaque corner and by the box round its corners in x and y. The
// comparison is strict, so a quad that only touches the edge of the clip is dropped.
bool LeavesAMark(const Brush& brush, const Quad& quad) {
    Vec2 min = quad[0].position, max = min;
    float alpha = 0;
    for (const FlatVertex& corner : quad) {
        min = glm::min(min, Vec2(corner.position));
        max = glm::max(max, Vec2(corner.position));
        alpha = std::max(alpha, corner.color.a);
    }
    if (alpha < FaintestAlpha) return false;
    return !brush.clip || glm::all(glm::lessThan(glm::max(min, brush.clip->min()), glm::min(max, brush.clip->max())));
}

}  // namespace

struct View::Item {
    int queue;
    // Solid models are sorted by these two and then from near to far; all else from far to near.
    Id material = 0;
    Id mesh = 0;
    float rank = 0;
    int order = 0;
    Id id;

    Component* component;
    std::optional<Models> model;

    bool operator<(const Item& other) const {
        return std::tie(queue, material, mesh, rank, order, id) <
               std::tie(other.queue, other.material, other.mesh, other.rank, other.order, other.id);
    }
};

void View::Gather(const Camera& camera, float aspect) {
    worldToClip = camera.Projection(aspect) * camera.WorldToView();
    FindSun(camera);

    isCovered = false;
    solid.clear();
    blended.clear();
    poses.clear();
    quads.clear();
    std::vector<Item> items = FindItems(camera);
    std::sort(items.begin(), items.end());
    for (const Item& item : items) item.model ? AddModel(item) : AddPainting(item, camera);
    // Sorting by material brought equal copies together to be merged; now the merged entries go
    // from near to far within their queue. Being stable, the sort leaves ties as they were.
    std::ranges::stable_sort(solid, {}, [](const Models& each) { return std::pair(each.queue, each.reach); });
}

// Takes the strongest directional light on a layer the camera shows; of two equally strong ones
// the first stays. Without any, white light comes from a direction fixed in the camera's own
// space, so it turns with the camera.
void View::FindSun(const Camera& camera) {
    const Light* sun = nullptr;
    for (const Light* light : Roster<Light>::All()) {
        if (light->kind != Light::Kind::directional || !camera.layers.Has(light->object().layer)) continue;
        if (!sun || light->intensity > sun->intensity) sun = light;
    }
    toSun = sun ? -sun->object().forward() : camera.object().rotation() * Normalized({-0.5f, 0.8f, -0.6f});
    sunlight = sun ? sun->color * sun->intensity : White;
}

std::vector<View::Item> View::FindItems(const Camera& camera) const {
    Frustum frustum(worldToClip);
    Vec3 sight = camera.object().forward();
    auto depthOf = [&](Vec3 point) {
        float depth = glm::dot(point, sight);
        return std::isnan(depth) ? 0 : depth;  // it could not be sorted
    };
    const Material* plain = Material::Default().get();

    std::vector<Item> items;
    for (MeshRenderer* renderer : Roster<MeshRenderer>::All()) {
        const Mesh* mesh = renderer->mesh.get();
        if (!mesh || !camera.layers.Has(renderer->object().layer) || !frustum.Touches(renderer->bounds())) continue;
        const Material* material = renderer->material_ ? renderer->material_.get() : plain;
        bool isSeeThrough = mesh->isSeeThrough() || material->opacity() < 1;
        bool isMirrored = glm::determinant(glm::mat3(renderer->object().localToWorld())) < 0;
        int queue = material->renderQueue.value_or(isSeeThrough ? RenderQueue::SeeThrough : RenderQueue::Solid);
        float depth = depthOf(renderer->bounds().center);
        // The far end of the bounds along the line of sight. A centre at depth 10 with extents (1,
        // 1, 2), seen along z, gives 12. `fmax` turns a NaN into 0, which keeps the sort valid.
        float reach = depth + std::fmax(glm::dot(renderer->bounds().extents, glm::abs(sight)), 0.f);
        Models model{mesh, material, isMirrored, isSeeThrough, 0, 1, queue, reach};
        if (queue < RenderQueue::Shadows) {
            items.push_back({queue, material->id(), mesh->id(), reach, 0, renderer->id(), renderer, model});
        } else {
            // Keys sort upwards, so the negative depth puts far things first. Material and mesh
            // stay 0 to let depth decide, among painters too.
            items.push_back({queue, 0, 0, -depth, 0, renderer->id(), renderer, model});
        }
    }
    for (Painter* painter : Roster<Painter>::All()) {
        if (!camera.layers.Has(painter->object().layer)) continue;
        float depth = depthOf(painter->object().position());
        items.push_back({painter->renderQueue, 0, 0, -depth, painter->paintOrder(), painter->id(), painter});
    }
    return items;
}

void View::AddModel(const Item& item) {
    Models model = *item.model;
    model.first = poses.size();
    poses.push_back(item.component->object().localToWorld());

    auto kind = [](const Models& each) { return std::tie(each.mesh, each.material, each.isMirrored); };
    if (item.queue >= RenderQueue::Shadows) {
        blended.push_back(model);
    } else if (!solid.empty() && kind(solid.back()) == kind(model)) {
        // Solid items come before the blended models, so the poses of copies in a row are in a row
        // too: poses 4, 5 and 6 become first 4, count 3. A mirrored copy in between starts a new
        // entry.
        ++solid.back().count;
    } else {
        solid.push_back(model);
    }
}

// The painter fills `sketch_`, which is emptied first, and its quads are then taken over one by
// one. A batch may thus shrink, or vanish if none of its quads leaves a mark.
void View::AddPainting(const Item& item, const Camera& camera) {
    sketch_.quads.clear();
    sketch_.batches.clear();
    Guarded(&Painter::Paint, static_cast<Painter*>(item.component), camera, sketch_);
    for (const Canvas::Batch& batch : sketch_.batches) {
        for (const Quad& quad : std::span(sketch_.quads).subspan(batch.first, batch.count)) {
            if (LeavesAMark(batch.brush, quad)) AddQuad(batch.brush, quad);
        }
    }
}

void View::AddQuad(const Brush& brush, const Quad& quad) {
    if (IsFilledBy(brush, quad)) {
        isCovered = true;
        // The quads and the batches that index them must go together; the next batch then starts
        // at 0 again.
        quads.clear();
        // Models stay: they may reach out in front of it.
        std::erase_if(blended, [](const auto& step) { return std::holds_alternative<Canvas::Batch>(step); });
    }
    auto* last = blended.empty() ? nullptr : std::get_if<Canvas::Batch>(&blended.back());
    // Only the last step can grow. Joining an earlier batch would draw the quad beneath whatever
    // came between.
    if (last && last->brush == brush) {
        ++last->count;
    } else {
        blended.push_back(Canvas::Batch{brush, quads.size(), 1});
    }
    quads.push_back(quad);
}

// True only if the corners come in the order of `Outwards` and lie at or beyond the matching
// corners of the view. A turned or flipped quad therefore fails, which costs some drawing but
// never hides anything wrongly.
bool View::IsFilledBy(const Brush& brush, const Quad& quad) const {
    constexpr Vec2 Outwards[] = {{-1, -1}, {-1, 1}, {1, 1}, {1, -1}};
    constexpr float Edge = 0.9999f;  // what rounding leaves open holds no sample
    if (brush != Brush{}) return false;
    for (size_t i = 0; i < quad.size(); ++i) {
        const Vec4 seen = worldToClip * Vec4(quad[i].position, 1);
        const Vec2 out = Vec2(seen) * Outwards[i];
        const bool isInDepth = std::abs(seen.z) < seen.w;
        // With w at 1, a first corner seen at (-1.2, -1) gives `out` (1.2, 1) and passes; (-0.9,
        // -1) gives 0.9 and fails. The depth test also rules out a w of zero or less, as for
        // corners behind the camera.
        if (!(quad[i].color.a >= 1 && isInDepth && std::min(out.x, out.y) >= Edge * seen.w)) return false;
    }
    return true;
}

}  // namespace engine
