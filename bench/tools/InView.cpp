/*
 * Gathers the main camera's view and adds up its contents without drawing them, so a main camera
 * must exist.
 */
#include "InView.h"

#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/View.h"

using namespace engine;

InView CountInView() {
    View view;
    view.Gather(*Camera::Main(), Camera::Main()->aspect());
    InView seen{view.poses.size()};
    // The indices are those of one model, hence the multiplication by how many share the mesh.
    auto add = [&](const View::Models& models) { seen.triangles += models.count * models.mesh->indices().size() / 3; };
    std::ranges::for_each(view.solid, add);
    for (const auto& step : view.blended) {
        if (auto* models = std::get_if<View::Models>(&step)) add(*models);
    }
    return seen;
}
