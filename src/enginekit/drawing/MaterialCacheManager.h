// Shows a model grey, dimmed, flashed white, faded or tinted, and takes that back. All of the model's active renderers
// share one copy of the first one's material, and all of them get that material afterwards. A target without
// renderers is left alone.
#pragma once

#include "engine/render/MeshRenderer.h"
#include "enginekit/objects/SingletonMB.h"

#include <unordered_map>

namespace Zelkin {

class MaterialCacheManager : public SingletonMB<MaterialCacheManager> {
public:
    static constexpr char SHADER_GRAY_ALPHA[] = "ZELKIN/MobileGrayAlpha";
    static constexpr char SHADER_GRAY_SCALE_VERT[] = "ZELKIN/MobileGrayscaleVert";
    static constexpr char SHADER_WHITE[] = "ZELKIN/MobileWhite";
    static constexpr char SHADER_UNLIT_ALPHA[] = "ZELKIN/UnlitAlpha";
    static constexpr char SHADER_TINT[] = "ZELKIN/UnlitTint";

    // Each replaces the effect before it.
    void SetGray(Object& target);
    void SetBrightness(Object& target, float rate);
    void SetWhite(Object& target, float alpha);
    void SetTint(Object& target, Color color);
    /// Fades whatever effect the target has. From 1 on, it shows the saved material and keeps the copy for later.
    void SetAlpha(Object& target, float alpha);

    void RevertMaterial(Ref<Object> target);

private:
    struct Entry {
        void SetMaterial(const std::shared_ptr<engine::Material>& material) const;

        std::shared_ptr<engine::Material> origin;
        std::shared_ptr<engine::Material> clone;
        std::vector<Ref<engine::MeshRenderer>> renderers;
    };

    Entry* Find(engine::Id target);
    /// The target's entry, with a copy that uses this shader; null when it has no renderers.
    Entry* RegisterMaterial(Object& target, const std::string& shaderName);
    /// Gives the copy that is now shown, or null.
    engine::Material* ShowEffect(Object& target, const std::string& shaderName);

    std::unordered_map<engine::Id, Entry> entries_;  // by target
};

}  // namespace Zelkin
