// The game's door to packaged assets by name and optional folder: `Load<Object>("Coin", "GameKit/Items")` for a
// template, `Load<engine::Texture>` and `Load<engine::SoundClip>` alike. What is missing is logged and gives none.
#pragma once

#include "Common.h"

#include <memory>
#include <string>

namespace engine {
class AudioSource;
class Picture;
class Texture;
struct SoundClip;
}  // namespace engine

namespace Zelkin {

/// How an asset of that kind is held.
template <class Kind>
using Asset = std::conditional_t<std::same_as<Kind, Object>, Ref<Object>, std::shared_ptr<Kind>>;

class IResourceAssetProviderImpl {
public:
    virtual ~IResourceAssetProviderImpl() = default;

    template <class Kind>
    Asset<Kind> Load(const std::string& name, const std::string& path = "") {
        Asset<Kind> asset;
        Find(path.empty() ? name : path + "/" + name, asset);
        return asset;
    }

private:
    virtual void Find(const std::string& path, Asset<Object>& asset) = 0;
    virtual void Find(const std::string& path, Asset<engine::Texture>& asset) = 0;
    virtual void Find(const std::string& path, Asset<engine::SoundClip>& asset) = 0;
};

class ResourceAssetProviderEmbed : public IResourceAssetProviderImpl {
    void Find(const std::string& path, Asset<Object>& asset) override;
    void Find(const std::string& path, Asset<engine::Texture>& asset) override;
    void Find(const std::string& path, Asset<engine::SoundClip>& asset) override;
};

namespace ResourceAssetProvider {

using Folder = const std::optional<std::string>&;

IResourceAssetProviderImpl& impl();

/// The line in the log for a `Load` that gave none.
void ReportNotLoaded(const std::string& name, Folder path);

template <class Kind = Object>
Asset<Kind> Load(const std::string& name, Folder path = {}) {
    Asset<Kind> asset = name.empty() ? nullptr : impl().Load<Kind>(name, path.value_or(""));
    if (!asset) ReportNotLoaded(name, path);
    return asset;
}

/// A copy that bears the template's name, and that keeps the template's place in the world under its parent.
Ref<Object> Instantiate(Ref<Object> original, Ref<Object> parent = {});
Ref<Object> CreateSceneObject(const std::string& name);
Ref<Object> CreateSceneObject(Ref<Object> parent, const std::string& name, Folder path = {});

/// The source on a new copy of a sound template; silent until it is told to play.
Ref<engine::AudioSource> CreateAudioSource(Ref<Object> parent, const std::string& name, const std::string& path);

/// The widget keeps its picture when the new one is missing.
void SetTexture(Ref<engine::Picture> widget, const std::string& name, Folder path = {});

}  // namespace ResourceAssetProvider
}  // namespace Zelkin
