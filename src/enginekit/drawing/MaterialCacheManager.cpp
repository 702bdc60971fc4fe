#include "enginekit/drawing/MaterialCacheManager.h"

#include "enginekit/drawing/MaterialExtension.h"

namespace Zelkin {

using engine::Material;
using engine::MeshRenderer;

void MaterialCacheManager::SetGray(Object& target) {
    ShowEffect(target, SHADER_GRAY_SCALE_VERT);
}

void MaterialCacheManager::SetBrightness(Object& target, float rate) {
    if (Material* clone = ShowEffect(target, SHADER_UNLIT_ALPHA)) MaterialExtension::SetBrightness(*clone, rate);
}

void MaterialCacheManager::SetWhite(Object& target, float alpha) {
    if (Material* clone = ShowEffect(target, SHADER_WHITE)) MaterialExtension::SetAlpha(*clone, alpha);
}

void MaterialCacheManager::SetTint(Object& target, Color color) {
    if (Material* clone = ShowEffect(target, SHADER_TINT)) MaterialExtension::SetColor(*clone, color);
}

void MaterialCacheManager::SetAlpha(Object& target, float alpha) {
    Entry* entry = Find(target.id());
    if (!entry) entry = RegisterMaterial(target, SHADER_GRAY_ALPHA);
    if (!entry) return;
    if (alpha >= 1) return entry->SetMaterial(entry->origin);
    MaterialExtension::SetAlpha(*entry->clone, alpha);
    entry->SetMaterial(entry->clone);
}

void MaterialCacheManager::RevertMaterial(Ref<Object> target) {
    if (!target) return;
    if (auto taken = entries_.extract(target.id())) taken.mapped().SetMaterial(taken.mapped().origin);
}

void MaterialCacheManager::Entry::SetMaterial(const std::shared_ptr<Material>& material) const {
    if (renderers.front()->sharedMaterial() == material) return;
    for (const Ref<MeshRenderer>& renderer : renderers) renderer->SetSharedMaterial(material);
}

MaterialCacheManager::Entry* MaterialCacheManager::Find(engine::Id target) {
    auto found = entries_.find(target);
    return found == entries_.end() ? nullptr : &found->second;
}

MaterialCacheManager::Entry* MaterialCacheManager::RegisterMaterial(Object& target, const std::string& shaderName) {
    if (Entry* entry = Find(target.id()); entry && entry->clone->shader.name == shaderName) return entry;
    RevertMaterial(&target);

    std::vector<Ref<MeshRenderer>> renderers = target.GetAllBelow<MeshRenderer>();
    if (renderers.empty()) return nullptr;
    std::shared_ptr<Material> origin = renderers.front()->sharedMaterial();
    return &(entries_[target.id()] = {origin, MaterialExtension::CloneWithShader(*origin, shaderName), renderers});
}

Material* MaterialCacheManager::ShowEffect(Object& target, const std::string& shaderName) {
    if (!target.GetBelow<MeshRenderer>()) return nullptr;
    Entry& entry = *RegisterMaterial(target, shaderName);
    entry.SetMaterial(entry.clone);
    return entry.clone.get();
}

}  // namespace Zelkin
