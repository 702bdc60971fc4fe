// Downloads in one call that say nothing to the player and answer none on failure. Cached files never expire.
// flow/downloads/GameDownloads.h has those that ask whether to try again.
#pragma once

#include "engine/time/Async.h"
#include "engine/time/CancellationToken.h"
#include "storage/transfer/Request.h"

namespace engine {
class Picture;
}

namespace Zelkin::RequestUtil {

using OnText = Delegate<void(const std::optional<std::string>&)>;  // bytes too
using OnJson = Delegate<void(const std::optional<Dict>&)>;
using OnShown = Delegate<void(bool)>;
using Widget = Ref<engine::Picture>;

/// In the writable folder itself when no folder is given.
std::string GetCacheFilepath(const std::string& url, const std::string& path = "");
bool IsCached(const std::string& url);
bool IsCachedFile(const std::string& filename);

/// One POST. An answer with an "error" is a failure.
void Api(const std::string& url, Request::Form data, OnJson callback);
void Api(const std::string& url, Request::Form data, bool secure, OnJson callback);
void Api(const std::string& url, Request::Form data, Request::Headers headers, OnJson callback);
void Api(const std::string& url, Request::Form data, Request::Headers headers, bool secure, OnJson callback);

void Byte(const std::string& url, OnText callback);
void TextWithoutCache(const std::string& url, OnText callback);

// From the file that the address names, from the cache, or else from a download that fills the cache. A file answers
// within the call. With an empty cache path nothing is kept.
void Text(const std::string& url, OnText callback);
void Text(const std::string& url, const std::string& cacheFilepath, OnText callback);
void Texture(const std::string& url, Widget uiTexture, OnShown callback);
void Texture(const std::string& url, const std::string& cacheFilepath, Widget uiTexture, OnShown callback);

// One GET, or one POST of the form, of at most 27 seconds. Fails with `engine::Cancelled`, or with the transfer's error
// text after a report to analytics.
engine::Async<std::string> ByteAsync(const std::string& url, Request::Form form = {});
engine::Async<std::string> ByteAsync(const std::string& url, engine::CancellationToken token, Request::Form form = {});

}  // namespace Zelkin::RequestUtil

namespace RequestUtil {

/// From a file, the cache or a download, and never with a panel. The callback runs whether or not a picture came,
/// unless the address is empty.
void Texture(const std::string& url, Ref<engine::Picture> uiTexture, Action callback = {});
/// False, and nothing is loaded, for anything but a web address.
bool Profile(const std::string& profileUrl, Ref<engine::Picture> uiTexture);

/// In the writable folder; under "res" when no folder is given.
std::string GetCacheFilepath(const std::string& url, const std::string& root = "");
bool IsCached(const std::string& url);

}  // namespace RequestUtil
