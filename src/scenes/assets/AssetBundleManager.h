// The bundles that a content host offers, and those of them that are loaded. The local server offers none: all that
// the game shows is in its package.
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

    void UnloadBundle(const std::string& name, bool unloadAllLoadedObjects = false);
    void UnloadBundles(bool unloadAllLoadedObjects = false) { UnloadBundles({}, unloadAllLoadedObjects); }
    void UnloadBundles(const std::vector<std::string>& exceptBundles, bool unloadAllLoadedObjects = false);

    void OnCreated() override { downloader = object().Add<AssetBundleDownloader>(); }

private:
    std::map<std::string, AssetBundleInfo> infos;
    std::map<std::string, Bundle> bundles;
    Ref<AssetBundleDownloader> downloader;
};
