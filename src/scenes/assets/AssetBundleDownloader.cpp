#include "scenes/assets/AssetBundleDownloader.h"

#include "flow/downloads/GameDownloads.h"
#include "scenes/assets/AssetBundleManager.h"

void AssetBundleDownloader::Download(const std::vector<AssetBundleInfo>& infos, Batch::OnProgress onProgress,
                                     Batch::OnSuccess onSuccess) {
    std::vector<std::string> names;
    for (const AssetBundleInfo& info : infos) names.push_back(queue.emplace_back(info).name);
    multiHandler = std::make_shared<Batch>(std::move(names), std::move(onProgress), std::move(onSuccess));
    if (!isRunning_) ProcDownload();
}

void AssetBundleDownloader::Download(const AssetBundleInfo& info, OnBundle onComplete) {
    handlers[info.name].Add(std::move(onComplete));
    if (std::ranges::count(queue, info.name, &AssetBundleInfo::name) == 0) queue.push_back(info);
    if (!isRunning_) ProcDownload();
}

void AssetBundleDownloader::CancelDownload(const std::string& name) {
    std::erase_if(queue, [&](const AssetBundleInfo& info) { return info.name == name; });
    if (!request || downloadInfo.name != name) return;
    std::exchange(request, {})->Kill();
    Continue();
}

void AssetBundleDownloader::ProcDownload() {
    isRunning_ = !queue.empty();
    if (!isRunning_) {
        multiHandler = nullptr;
        return handlers.clear();
    }
    downloadInfo = queue.front();
    queue.pop_front();
    if (Bundle loaded = AssetBundleManager::instance().GetBundle(downloadInfo.name)) return Complete(loaded);
    request = RequestUtil::AssetBundle(downloadInfo.url, downloadInfo.version, {this, &AssetBundleDownloader::Complete},
                                       {this, [this](TYPE_ERROR_MSG) { Complete(nullptr); }});
}

void AssetBundleDownloader::Complete(const Bundle& bundle) {
    request = {};
    Continue();  // first, so that an error in a callback does not hold up the queue
    if (bundle) AssetBundleManager::instance().SetBundle(downloadInfo.name, bundle);
    auto waiting = handlers.extract(downloadInfo.name);
    // A copy: the batch's callback may start the next batch.
    if (std::shared_ptr<Batch> batch = multiHandler) batch->OnComplete(downloadInfo.name, bundle != nullptr);
    if (waiting) waiting.mapped().Notify(bundle);
}

void AssetBundleDownloader::Continue() {
    After(engine::EndOfFrame(), {this, &AssetBundleDownloader::ProcDownload});
}
