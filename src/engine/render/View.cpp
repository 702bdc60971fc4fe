#include "engine/render/View.h"

#include "engine/object/Object.h"
#include "engine/object/Roster.h"
#include "engine/render/Camera.h"
#include "engine/render/Light.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Painter.h"

namespace engine {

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

    solid.clear();
    blended.clear();
    poses.clear();
    canvas.quads.clear();
    std::vector<Item> items = FindItems(camera);
    std::sort(items.begin(), items.end());
    for (const Item& item : items) item.model ? AddModel(item) : AddPainting(item, camera);
}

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
        Models model{mesh, material, isMirrored, isSeeThrough};

        int queue = material->renderQueue.value_or(isSeeThrough ? RenderQueue::SeeThrough : RenderQueue::Solid);
        float depth = depthOf(renderer->bounds().center);
        if (queue < RenderQueue::Shadows) {
            items.push_back({queue, material->id(), mesh->id(), depth, 0, renderer->id(), renderer, model});
        } else {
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
    model.count = 1;
    poses.push_back(item.component->object().localToWorld());

    auto kind = [](const Models& each) { return std::tie(each.mesh, each.material, each.isMirrored); };
    if (item.queue >= RenderQueue::Shadows) {
        blended.push_back(model);
    } else if (!solid.empty() && kind(solid.back()) == kind(model)) {
        ++solid.back().count;
    } else {
        solid.push_back(model);
    }
}

void View::AddPainting(const Item& item, const Camera& camera) {
    canvas.batches.clear();
    Guarded(&Painter::Paint, static_cast<Painter*>(item.component), camera, canvas);
    for (const Canvas::Batch& batch : canvas.batches) {
        auto* last = blended.empty() ? nullptr : std::get_if<Canvas::Batch>(&blended.back());
        if (last && last->brush == batch.brush) {
            last->count += batch.count;
        } else {
            blended.push_back(batch);
        }
    }
}

}  // namespace engine
