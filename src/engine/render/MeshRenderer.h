// Shows a mesh at its object. Switch the component off to hide it.
#pragma once

#include "engine/animation/Tintable.h"
#include "engine/object/Component.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

namespace engine {

class MeshRenderer : public Component, public Tintable {
public:
    /// Never none. A change to it shows on every renderer that shares it.
    std::shared_ptr<Material> sharedMaterial() const { return material_ ? material_ : Material::Default(); }
    void SetSharedMaterial(std::shared_ptr<Material> material) { material_ = std::move(material); }
    /// The material, after it has been swapped for a copy if anybody else holds it.
    Material& OwnMaterial();
    Color tint() const override { return sharedMaterial()->color; }
    void SetTint(Color color) override { OwnMaterial().color = color; }

    /// In the world.
    const Bounds& bounds() const;
    /// Whether a running camera has the bounds in view now, drawn or not.
    bool IsVisible() const;

    /// Hears true when the renderer has come into view and false when it has left, after the late steps of that frame.
    /// It counts as unseen until the first such look.
    void WatchVisibility(Delegate<void(bool)> listener);
    /// The loop's call.
    static void ReportVisibility();

    void OnEnabled() override;
    void OnDisabled() override;
    void OnMoved() noexcept override { boundsAreOf_ = 0; }

    static void Describe(auto& d) {
        d.Field("solids", &MeshRenderer::mesh);
        d.Field("material", &MeshRenderer::material_);
    }

    std::shared_ptr<Mesh> mesh;

private:
    friend struct View;

    std::shared_ptr<Material> material_;
    mutable Bounds bounds_;
    mutable Id boundsAreOf_ = 0;  // a mesh
};

}  // namespace engine
