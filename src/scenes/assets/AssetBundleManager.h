// The bundles that a content host offers, and those of them that are loaded. The local server offers none: all that
// the game shows is in its package. A bundle is one YAML map from names to templates.
#pragma once

#include "enginekit/objects/SingletonMB.h"
#include "scenes/assets/AssetBundleDownloader.h"

class AssetBundleManager : public SingletonMB<AssetBundleManager> {
public:
    using Bundle = AssetBundleDownloader::Bundle;
    using Batch = AssetBundleDownloader::Batch;

    /// From the server's entries of "file" and "ver". A list with a mistake throws, and the old one stays.
    void SetBundleInfos(const List& entries);

    /// Those that the settings mark and the cache lacks. Gives their number; with 0, neither callback runs.
    int DownloadCommonBundles(Batch::OnProgress onProgress, Batch::OnSuccess onSuccess);
    void LoadBundles(const std::vector<std::string>& names, Batch::OnSuccess onSuccess);
    void LoadBundle(const std::string& name, AssetBundleDownloader::OnBundle onSuccess);
    void CancelDownload(const std::string& name) { downloader->CancelDownload(name); }

    bool IsLoaded(const std::string& name) const { return bundles.contains(name); }
    Bundle GetBundle(const std::string& name) const { return IsLoaded(name) ? bundles.at(name) : nullptr; }
    void SetBundle(const std::string& name, Bundle bundle) { bundles[name] = std::move(bundle); }

    /// A template of a loaded bundle, or its component of that class. What is missing is logged and gives none.
    template <class Kind = Object>
    Ref<Kind> LoadAsset(const std::string& res, const std::string& name) {
        Ref<Object> asset = LoadTemplate(res, name);
        if constexpr (std::same_as<Kind, Object>) {
            return asset;
        } else {
            return asset ? asset->Get<Kind>() : nullptr;
        }
    }

    // With the flag, the templates that were loaded from them are destroyed too.
    void UnloadBundle(const std::string& name, bool unloadAllLoadedObjects = false);
    void UnloadBundles(bool unloadAllLoadedObjects = false) { UnloadBundles({}, unloadAllLoadedObjects); }
    void UnloadBundles(const std::vector<std::string>& exceptBundles, bool unloadAllLoadedObjects = false);

    void OnCreated() override { downloader = object().Add<AssetBundleDownloader>(); }

private:
    Ref<Object> LoadTemplate(const std::string& res, const std::string& name);

    std::map<std::string, AssetBundleInfo> infos;
    std::map<std::string, Bundle> bundles;
    std::map<std::string, std::map<std::string, Ref<Object>>> templates_;  // by bundle, then by name
    Ref<AssetBundleDownloader> downloader;
};
