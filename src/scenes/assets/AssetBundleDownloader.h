// Downloads bundles for `AssetBundleManager`, one at a time, in the order in which they were asked for.
#pragma once

#include "scenes/assets/AssetBundleMultipleDownloadHandler.h"
#include "storage/transfer/Request.h"

#include <deque>
#include <map>

struct AssetBundleInfo {
    std::string name;
    std::string url;
    int version = 0;
};

class AssetBundleDownloader : public Component {
public:
    using Bundle = std::shared_ptr<ContentBundle>;
    using OnBundle = Request::OnBundle;  // with none when the download failed
    using Batch = AssetBundleMultipleDownloadHandler;

    /// An earlier batch goes on downloading, but reports no more.
    void Download(const std::vector<AssetBundleInfo>& infos, Batch::OnProgress onProgress, Batch::OnSuccess onSuccess);
    void Download(const AssetBundleInfo& info, OnBundle onComplete);
    /// Its callbacks are not called, and its batch never ends.
    void CancelDownload(const std::string& name);

private:
    void Run();
    Routine ProcDownload();
    void SendRequest(const AssetBundleInfo& info);
    void Complete(std::string name);

    std::deque<AssetBundleInfo> queue;
    std::optional<AssetBundleInfo> downloadInfo;  // none once it is cancelled
    Ref<Request> request;
    std::shared_ptr<Batch> multiHandler;
    std::map<std::string, Listeners<const Bundle&>> handlers;
    bool isRunning_ = false;
};
