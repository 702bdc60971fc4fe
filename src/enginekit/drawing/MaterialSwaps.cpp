#include "enginekit/drawing/MaterialSwaps.h"

#include "engine/object/Object.h"
#include "enginekit/drawing/MaterialExtension.h"

namespace Zelkin {

using engine::Material;
using engine::MeshRenderer;

bool MaterialSwaps::Register(Object& target, const std::string& shaderName) {
    if (Entry* entry = Find(target); entry && entry->clone->shader.name == shaderName) return false;
    Revert(&target);

    std::vector<Ref<MeshRenderer>> renderers = target.GetAllBelow<MeshRenderer>();
    auto spared = std::ranges::find(renderers, sparedName_, [](const auto& each) { return each->object().name; });
    if (!sparedName_.empty() && spared != renderers.end()) renderers.erase(spared);
    if (renderers.empty()) return false;

    std::shared_ptr<Material> origin = renderers.front()->sharedMaterial();
    entries_[target.id()] = {&target, origin, MaterialExtension::CloneWithShader(*origin, shaderName), renderers};
    return true;
}

void MaterialSwaps::Put(const Object& target, const std::shared_ptr<Material>& material) {
    if (Entry* entry = Find(target)) entry->Put(material);
}

Material* MaterialSwaps::Show(Object& target, const std::string& shaderName) {
    if (!target.GetBelow<MeshRenderer>()) return nullptr;
    Register(target, shaderName);
    Entry* entry = Find(target);
    if (!entry) return nullptr;
    entry->Put(entry->clone);
    return entry->clone.get();
}

void MaterialSwaps::Fade(Object& target, float alpha, const std::string& shaderName) {
    if (!Find(target) && !Register(target, shaderName)) return;
    const Entry& entry = *Find(target);
    if (alpha >= 1) return entry.Put(entry.origin);
    MaterialExtension::SetAlpha(*entry.clone, alpha);
    entry.Put(entry.clone);
}

void MaterialSwaps::Revert(Ref<Object> target) {
    if (auto taken = entries_.extract(target.id())) taken.mapped().Put(taken.mapped().origin);
}

void MaterialSwaps::DropGone() {
    std::erase_if(entries_, [](const auto& entry) { return !entry.second.target; });
}

void MaterialSwaps::Entry::Put(const std::shared_ptr<Material>& material) const {
    if (renderers.front() && renderers.front()->sharedMaterial() == material) return;
    for (const Ref<MeshRenderer>& renderer : renderers) {
        if (renderer) renderer->SetSharedMaterial(material);
    }
}

MaterialSwaps::Entry* MaterialSwaps::Find(const Object& target) {
    auto found = entries_.find(target.id());
    return found == entries_.end() ? nullptr : &found->second;
}

}  // namespace Zelkin
