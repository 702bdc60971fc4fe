/*
 * Tracks which renderers are in view, and caches their world bounds. ReportVisibility takes one
 * Sight of the cameras, compares each watched renderer with its last known state, and tells the
 * listeners of those that changed.
 */
#include "engine/render/MeshRenderer.h"

#include "engine/base/Scratch.h"
#include "engine/object/Object.h"
#include "engine/object/Roster.h"
#include "engine/render/Camera.h"

namespace engine {
namespace {

// What the running cameras see at one moment.
class Sight {
public:
    // Layers and frustums are copied once, so a Sight is out of date as soon as a camera moves.
    Sight() {
        for (Camera* camera : Roster<Camera>::All()) cameras_.emplace_back(camera->layers, camera->frustum());
    }

    bool Has(const MeshRenderer& renderer) const {
        return renderer.isRunning() && renderer.mesh && std::ranges::any_of(cameras_, [&](const auto& camera) {
                   return camera.first.Has(renderer.object().layer) && camera.second.Touches(renderer.bounds());
               });
    }

private:
    Scratch<std::pair<LayerSet, Frustum>> cameras_;
};

struct Watch {
    Ref<MeshRenderer> renderer;
    Delegate<void(bool)> listener;
    bool wasVisible = false;
};

struct Watches : std::vector<Watch> {};

}  // namespace

Material& MeshRenderer::OwnMaterial() {
    // The count is 0 when the default material is in use and above 1 when others share this one;
    // both call for a copy. Afterwards it is 1, so later calls keep that copy.
    if (material_.use_count() != 1) material_ = std::make_shared<Material>(*sharedMaterial());
    return *material_;
}

const Bounds& MeshRenderer::bounds() const {
    // OnMoved zeroes the id and a swapped mesh has another one, so either leads to a new
    // calculation.
    if (!mesh || boundsAreOf_ != mesh->id()) {
        bounds_ = (mesh ? mesh->bounds() : Bounds{}).Transformed(object().localToWorld());
        boundsAreOf_ = mesh ? mesh->id() : 0;
    }
    return bounds_;
}

bool MeshRenderer::IsVisible() const {
    return Sight().Has(*this);
}

void MeshRenderer::WatchVisibility(Delegate<void(bool)> listener) {
    PerSession<Watches>().push_back({this, std::move(listener)});
}

void MeshRenderer::ReportVisibility() {
    Watches& watches = PerSession<Watches>();
    std::erase_if(watches, [](const Watch& watch) { return !watch.renderer || !watch.listener; });
    if (watches.empty()) return;

    Sight sight;
    Scratch<Watch> changed;
    for (Watch& watch : watches) {
        bool isVisible = sight.Has(*watch.renderer);
        // The new state is stored before the watch is copied, so the copy carries what its
        // listener should hear.
        if (std::exchange(watch.wasVisible, isVisible) != isVisible) changed.push_back(watch);
    }
    // Listeners run after the loop and from copies, since one that calls WatchVisibility may make
    // the vector move its elements.
    for (const Watch& watch : changed) Guarded(watch.listener, watch.wasVisible);
}

void MeshRenderer::OnEnabled() {
    Roster<MeshRenderer>::Join(*this);
}

void MeshRenderer::OnDisabled() {
    Roster<MeshRenderer>::Leave(*this);
}

}  // namespace engine
