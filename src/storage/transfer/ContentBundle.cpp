/*
 * Stores each bundle in a file whose path comes from its address and version, so what
 * `FromDownload` writes is what `FromCache` later finds.
 */
#include "storage/transfer/ContentBundle.h"

#include "core/ciphers/ConvertUtil.h"
#include "storage/PersistentAssetProvider.h"
#include "storage/transfer/DownloadCache.h"

#include <fmt/core.h>

namespace {

// The hash gives a flat file name whatever characters the address holds. Another version has
// another path, so an old pack is never taken for a new one.
std::string CachePath(const std::string& url, int version) {
    return fmt::format("bundles/{}_v{}", ConvertUtil::MD5(url), version);
}

}  // namespace

std::shared_ptr<ContentBundle> ContentBundle::FromCache(const std::string& url, int version) {
    std::optional<std::string> bytes = DownloadCache::Read(CachePath(url, version));
    return bytes ? std::make_shared<ContentBundle>(std::move(*bytes)) : nullptr;
}

std::shared_ptr<ContentBundle> ContentBundle::FromDownload(const std::string& url, int version, std::string bytes) {
    Zelkin::PersistentAssetProvider::impl().WriteBytes(CachePath(url, version), bytes);
    return std::make_shared<ContentBundle>(std::move(bytes));
}
