// A downloaded pack of content, and the cache that spares a second download of the same version. A bundle is unloaded
// when its last holder lets go.
#pragma once

#include <memory>
#include <string>

struct ContentBundle {
    /// None when that version has not been downloaded yet.
    static std::shared_ptr<ContentBundle> FromCache(const std::string& url, int version);
    /// A cache that cannot be written is reported, and the bundle serves all the same.
    static std::shared_ptr<ContentBundle> FromDownload(const std::string& url, int version, std::string bytes);

    std::string bytes;
};
