// Downloads in one call. The library's say nothing to the player and answer none on failure; the game's ask whether to
// try again and show what went wrong. Cached files never expire.
#pragma once

#include "engine/time/Async.h"
#include "engine/time/CancellationToken.h"
#include "model/enums/Screens.h"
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

/// Called after the player's OK, and only for time-outs and server errors: offline, it never comes. Without one, a
/// final failure shows no panel.
using OnError = Delegate<void(TYPE_ERROR_MSG)>;

// With `restartOnFail`, a player who will not try again is taken to the title and no callback runs.
Ref<Request> AssetBundle(const std::string& url, int version, Request::OnBundle successCallback,
                         OnError failureCallback, bool restartOnFail = false);
void Byte(const std::string& url, Request::OnText successCallback, OnError failureCallback, bool restartOnFail);
void TextData(const std::string& url, Request::OnText successCallback, OnError failureCallback, bool restartOnFail);
void TextJson(const std::string& url, Request::OnJson successCallback, OnError failureCallback,
              bool restartOnFail = false);
void TextJson(const std::string& url, Request::HttpMethod method, Request::Form params, Request::OnJson successCallback,
              OnError failureCallback, bool restartOnFail);
/// One attempt and no question.
void TextDataOnce(const std::string& url, Request::OnText successCallback, OnError failureCallback);

/// From a file, the cache or a download, and never with a panel. The callback runs whether or not a picture came,
/// unless the address is empty.
void Texture(const std::string& url, Ref<engine::Picture> uiTexture, Action callback = {});
/// False, and nothing is loaded, for anything but a web address.
bool Profile(const std::string& profileUrl, Ref<engine::Picture> uiTexture);

/// In the writable folder; under "res" when no folder is given.
std::string GetCacheFilepath(const std::string& url, const std::string& root = "");
bool IsCached(const std::string& url);

// The two panels.
void OnRetryConfirm(Request::HttpError error, Delegate<void(bool)> onAnswer, int retryCount);
void OnFailure(Request::HttpError error, OnError failureCallback);

}  // namespace RequestUtil
