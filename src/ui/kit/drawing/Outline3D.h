// Draws one line round all the models that are registered with it, also where something hides them. They are drawn
// into a mask, whose rim is laid over the camera's picture.
#pragma once

#include "Common.h"
#include "engine/render/CommandList.h"
#include "engine/render/MeshRenderer.h"

#include <memory>
#include <vector>

namespace Zelkin {

class Outline3D : public Component {
public:
    static constexpr auto CameraEventTarget = engine::CameraEvent::afterSeeThrough;
    static constexpr char textureId[] = "_OutlineTexture";

    /// The one last enabled, until any is disabled.
    static inline Ref<Outline3D> instance;

    // False when there is no instance, or nothing to do. Changes show from the next `Rebuild` on.
    static bool AddRenderer(Ref<engine::MeshRenderer> renderer);
    static bool RemoveRenderer(Ref<engine::MeshRenderer> renderer);
    static bool ClearAll();
    /// Force it after a change of the fields, or of the screen's size.
    static bool Rebuild(bool force);

    void OnEnabled() override;
    void OnDisabled() override;

    static void Describe(auto& d) {
        d.Field("visualizeRenderTarget", &Outline3D::visualizeRenderTarget);
        d.Field("targetCamera", &Outline3D::targetCamera);
        d.Field("effectMaterial", &Outline3D::effectMaterial);
        d.Field("meshMaterial", &Outline3D::meshMaterial);
        d.Field("targets", &Outline3D::targets);
    }

    bool visualizeRenderTarget = false;  // shows the mask itself
    Ref<engine::Camera> targetCamera;    // its object's own unless given
    std::shared_ptr<engine::RimMaterial> effectMaterial;
    std::shared_ptr<engine::Material> meshMaterial;  // must not draw black: {shader: white}
    std::vector<Ref<engine::MeshRenderer>> targets;

private:
    void Build();

    std::unique_ptr<engine::CommandList> commandBuffer_;
    bool isDirty_ = false;
};

}  // namespace Zelkin
