#include "scenes/assets/AssetBundleManager.h"

#include "engine/assets/Templates.h"
#include "model/G.h"
#include "scenes/assets/AssetBundleSettings.h"

namespace {

void ReportBundle(std::string_view operation, std::string_view problem, const auto& bundle) {
    Log::Error("[PLIMBO::AssetBundleManager] {}:: {}ab={}", operation, problem, bundle);
}

}  // namespace

void AssetBundleManager::SetBundleInfos(const List& entries) {
    std::map<std::string, AssetBundleInfo> listed;
    for (const Value& entry : entries) {
        const std::string name = entry.AsDict()["file"].AsText();
        const int version = entry.AsDict()["ver"].AsInt();
        if (!listed.try_emplace(name, AssetBundleInfo{name, G.GetBundle(version, name), version}).second) {
            throw engine::FormatError(fmt::format("the bundle '{}' is listed twice", name));
        }
    }
    infos = std::move(listed);
}

int AssetBundleManager::DownloadCommonBundles(Batch::OnProgress onProgress, Batch::OnSuccess onSuccess) {
    std::vector<AssetBundleInfo> missing;
    for (const auto& [name, info] : infos) {
        if (!AssetBundleSettings::instance().IsDownloadNeeded(name)) continue;
        if (!ContentBundle::FromCache(info.url, info.version)) missing.push_back(info);
    }
    if (!missing.empty()) downloader->Download(missing, onProgress, onSuccess);
    return static_cast<int>(missing.size());
}

void AssetBundleManager::LoadBundles(const std::vector<std::string>& names, Batch::OnSuccess onSuccess) {
    if (infos.empty()) {
        ReportBundle("LoadBundles", "not ready, ", names.size());
        return onSuccess(false);
    }
    std::vector<AssetBundleInfo> missing;
    for (const std::string& name : names) {
        if (!infos.contains(name)) {
            ReportBundle("LoadBundles", "", name);
        } else if (!IsLoaded(name)) {
            missing.push_back(infos[name]);
        }
    }
    missing.empty() ? onSuccess(true) : downloader->Download(missing, {}, onSuccess);
}

void AssetBundleManager::LoadBundle(const std::string& name, AssetBundleDownloader::OnBundle onSuccess) {
    if (!infos.empty() && IsLoaded(name)) return onSuccess(GetBundle(name));
    if (infos.contains(name)) return downloader->Download(infos[name], onSuccess);
    ReportBundle("LoadBundle", infos.empty() ? "not ready, " : "", name);
    onSuccess(nullptr);
}

void AssetBundleManager::UnloadBundle(const std::string& name, bool unloadAllLoadedObjects) {
    for (const auto& [res, loaded] : templates_[name]) {
        if (loaded && unloadAllLoadedObjects) loaded->Destroy();
    }
    templates_.erase(name);
    bundles.erase(name);
}

void AssetBundleManager::UnloadBundles(const std::vector<std::string>& exceptBundles, bool unloadAllLoadedObjects) {
    for (const auto& [name, bundle] : std::map(bundles)) {
        if (std::ranges::count(exceptBundles, name) == 0) UnloadBundle(name, unloadAllLoadedObjects);
    }
}

Ref<Object> AssetBundleManager::LoadTemplate(const std::string& res, const std::string& name) {
    const std::string wanted = fmt::format("{}, res={}", name, res);
    if (!IsLoaded(name)) {
        ReportBundle("LoadAsset", "not loaded, ", wanted);
        return {};
    }
    Ref<Object>& loaded = templates_[name][res];
    if (loaded) return loaded;
    engine::ReportingMistakes([&] {
        const engine::Node content = engine::Node::Parse(GetBundle(name)->bytes, name);
        if (const engine::Node* source = content.Find(res)) loaded = engine::Templates::Make(res, *source);
    });
    if (!loaded) ReportBundle("LoadAsset", "not found, ", wanted);
    return loaded;
}
