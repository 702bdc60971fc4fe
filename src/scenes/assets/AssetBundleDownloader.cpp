#include "scenes/assets/AssetBundleDownloader.h"

#include "flow/downloads/GameDownloads.h"
#include "scenes/assets/AssetBundleManager.h"

void AssetBundleDownloader::Download(const std::vector<AssetBundleInfo>& infos, Batch::OnProgress onProgress,
                                     Batch::OnSuccess onSuccess) {
    std::vector<std::string> names;
    for (const AssetBundleInfo& info : infos) names.push_back(queue.emplace_back(info).name);
    multiHandler = std::make_shared<Batch>(std::move(names), std::move(onProgress), std::move(onSuccess));
    Run();
}

void AssetBundleDownloader::Download(const AssetBundleInfo& info, OnBundle onComplete) {
    handlers[info.name].Add(std::move(onComplete));
    if (std::ranges::count(queue, info.name, &AssetBundleInfo::name) == 0) queue.push_back(info);
    Run();
}

void AssetBundleDownloader::CancelDownload(const std::string& name) {
    std::erase_if(queue, [&](const AssetBundleInfo& info) { return info.name == name; });
    if (!request || !downloadInfo || downloadInfo->name != name) return;
    downloadInfo.reset();
    request->Kill();
}

void AssetBundleDownloader::Run() {
    if (!std::exchange(isRunning_, true)) StartRoutine(ProcDownload());
}

Routine AssetBundleDownloader::ProcDownload() {
    while (!queue.empty()) {
        downloadInfo = queue.front();
        queue.pop_front();
        if (!AssetBundleManager::instance().IsLoaded(downloadInfo->name)) {
            SendRequest(*downloadInfo);
            // Not every failure is reported to its caller, but every request goes in the end.
            co_await engine::Until([this] { return !request; });
        }
        if (downloadInfo) Complete(downloadInfo->name);
        co_await engine::EndOfFrame();
    }
    multiHandler = nullptr;
    handlers.clear();
    isRunning_ = false;
}

void AssetBundleDownloader::SendRequest(const AssetBundleInfo& info) {
    auto keep = [name = info.name](const Bundle& bundle) { AssetBundleManager::instance().SetBundle(name, bundle); };
    auto acknowledge = [](TYPE_ERROR_MSG) {};  // without it the player would not be told
    request = RequestUtil::AssetBundle(info.url, info.version, keep, acknowledge);
}

void AssetBundleDownloader::Complete(std::string name) {
    const Bundle bundle = AssetBundleManager::instance().GetBundle(name);
    auto waiting = handlers.extract(name);
    // A copy: the batch's callback may start the next batch.
    if (auto batch = multiHandler) engine::Guarded([&] { batch->OnComplete(name, bundle != nullptr); });
    if (waiting) waiting.mapped().Notify(bundle);
}
