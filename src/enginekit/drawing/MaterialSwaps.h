// The bookkeeping behind the managers that show a model grey, dimmed, white or faded. All of a model's active renderers
// share one copy of the first one's material, and all of them get that material afterwards.
#pragma once

#include "Common.h"
#include "engine/render/MeshRenderer.h"

#include <unordered_map>

namespace Zelkin {

class MaterialSwaps {
public:
    /// The first renderer on an object of that name is left out.
    explicit MaterialSwaps(std::string sparedName = "") : sparedName_(std::move(sparedName)) {}

    /// Makes the target's copy, in place of one with another shader. False when it has that copy, or no renderers.
    bool Register(Object& target, const std::string& shaderName);
    /// Puts a material on the renderers of a registered target.
    void Put(const Object& target, const std::shared_ptr<engine::Material>& material);
    /// Registers the target and gives the copy that it now shows; null when it has no renderers.
    engine::Material* Show(Object& target, const std::string& shaderName);
    /// Fades the target's copy, or a new one with that shader. From 1 on, the saved material shows and the copy stays.
    void Fade(Object& target, float alpha, const std::string& shaderName);

    void Revert(Ref<Object> target);
    /// Forgets the targets that were destroyed without a revert.
    void DropGone();

private:
    struct Entry {
        void Put(const std::shared_ptr<engine::Material>& material) const;

        Ref<Object> target;
        std::shared_ptr<engine::Material> origin;
        std::shared_ptr<engine::Material> clone;
        std::vector<Ref<engine::MeshRenderer>> renderers;
    };

    Entry* Find(const Object& target);

    std::string sparedName_;
    std::unordered_map<engine::Id, Entry> entries_;  // by target
};

}  // namespace Zelkin
