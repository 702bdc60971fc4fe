// Counts the bundles of one batch as they arrive, and says at the end whether all of them did.
#pragma once

#include "Common.h"

#include <algorithm>
#include <string>
#include <vector>

class AssetBundleMultipleDownloadHandler {
public:
    using OnProgress = Delegate<void(int completed)>;
    using OnSuccess = Delegate<void(bool)>;

    AssetBundleMultipleDownloadHandler(std::vector<std::string> names, OnProgress onProgress, OnSuccess onSuccess)
        : bundles(std::move(names)), onProgress(std::move(onProgress)), onSuccess(std::move(onSuccess)) {}

    /// Nothing for a name that is not awaited.
    void OnComplete(const std::string& name, bool success) {
        auto awaited = std::ranges::find(bundles, name);
        if (awaited == bundles.end()) return;
        bundles.erase(awaited);
        ++(success ? done : error);
        onProgress(done + error);
        if (bundles.empty()) onSuccess(error == 0);
    }

private:
    std::vector<std::string> bundles;  // still awaited
    OnProgress onProgress;
    OnSuccess onSuccess;
    int done = 0, error = 0;
};
