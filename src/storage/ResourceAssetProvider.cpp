#include "storage/ResourceAssetProvider.h"

#include "engine/assets/Templates.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Session.h"
#include "engine/ui/Picture.h"

namespace Zelkin {

void ResourceAssetProviderEmbed::Find(const std::string& path, Asset<Object>& asset) {
    asset = engine::Templates::Find(path);
}

void ResourceAssetProviderEmbed::Find(const std::string& path, Asset<engine::Texture>& asset) {
    asset = engine::Texture::Find(path);
}

void ResourceAssetProviderEmbed::Find(const std::string& path, Asset<engine::SoundClip>& asset) {
    if (auto clip = engine::SoundClip::Load(path); clip->length > 0) asset = clip;
}

namespace ResourceAssetProvider {
namespace {

void Report(std::string_view operation, std::string_view problem, const std::string& name, Folder path) {
    std::string folder = path ? "path=" + *path + ", " : "";
    Log::Error("[PLIMBO::ResourceAssetProvider] {}:: {}{}name={}", operation, problem, folder, name);
}

}  // namespace

IResourceAssetProviderImpl& impl() {
    return engine::PerSession<ResourceAssetProviderEmbed>();
}

void ReportNotLoaded(const std::string& name, Folder path) {
    Report("Load", name.empty() ? "" : "not loaded, ", name, path);
}

Ref<Object> Instantiate(Ref<Object> original, Ref<Object> parent) {
    Ref<Object> copy = original->Instantiate();
    if (parent) copy->SetParent(parent, engine::Keep::worldPose);
    return copy;
}

Ref<Object> CreateSceneObject(const std::string& name) {
    return CreateSceneObject({}, name);
}

Ref<Object> CreateSceneObject(Ref<Object> parent, const std::string& name, Folder path) {
    Ref<Object> original = Load(name, path);
    return original ? Instantiate(original, parent) : nullptr;
}

Ref<engine::AudioSource> CreateAudioSource(Ref<Object> parent, const std::string& name, const std::string& path) {
    Ref<Object> object = CreateSceneObject(parent, name, path);
    if (!object) return {};
    Ref<engine::AudioSource> source = object->Get<engine::AudioSource>();
    if (!source) {
        Report("CreateAudioSource", "obj.AudioSource is null, ", name, path);
        object->Destroy();
        return {};
    }
    source->playOnEnable = false;
    source->Stop();
    return source;
}

void SetTexture(Ref<engine::Picture> widget, const std::string& name, Folder path) {
    if (auto texture = Load<engine::Texture>(name, path)) widget->texture = texture;
}

}  // namespace ResourceAssetProvider
}  // namespace Zelkin
