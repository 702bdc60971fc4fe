/*
 * Wraps transfers into single calls whose outcome, good or bad, reaches the caller through a
 * callback or an awaitable. The cached calls turn the address into an MD5 file name, ask
 * DownloadCache for a copy, and only when there is none go to RequestManager and keep the answer
 * under that same path. The awaitable calls pass the cache by and poll a transfer of their own
 * once a frame. Helpers of the same names live in Zelkin::RequestUtil and in the global
 * RequestUtil, each with its own default cache folder.
 */
#include "storage/transfer/RequestUtil.h"

#include "constants/Constants.h"
#include "core/ciphers/ConvertUtil.h"
#include "engine/platform/Files.h"
#include "engine/ui/Picture.h"
#include "services/analytics/AnalyticControl.h"
#include "storage/PersistentAssetProvider.h"
#include "storage/transfer/DownloadCache.h"
#include "storage/transfer/RequestManager.h"

namespace Zelkin::RequestUtil {
namespace {

// Holds for ByteAsync alone, which builds its own request; the calls through RequestManager do not
// use it.
constexpr double AsyncTimeOut = 27;  // seconds

// The braces become whatever the callback takes: an empty optional for OnText and OnJson, false
// for OnShown. The error itself is dropped.
template <class Callback>
Request::OnFailure AnswerNone(Callback callback) {
    return [callback](Request::HttpError) { callback({}); };
}

// A file error stops here, so a failed write cannot keep the callers below from handing on the
// data they already have.
void WriteCache(const std::string& path, std::string_view bytes) {
    try {
        if (!path.empty()) engine::Files::Write(path, bytes);
    } catch (const engine::FileError&) {
        // The next call downloads again.
    }
}

void ReportFailure(int code, std::string_view operation, const std::string& url) {
    AnalyticControl::RecordCustomException(std::to_string(code),
                                           fmt::format("RequestUtil.{}: internal onFailure", operation), url);
}

// The request, the token and the outcome are taken by value, because the routine goes on over many
// frames after StartFetch has returned. The operation stays a bare pointer, so it has to be a
// string literal or something that lives as long.
Routine Fetch(const char* operation, engine::WebRequest request, engine::CancellationToken token,
              engine::Async<std::string> outcome) {
    // Stays empty when the token is cancelled beforehand, so that no transfer is started. The loop
    // therefore asks the token before it touches the transfer.
    std::optional<engine::WebTransfer> transfer;
    if (!token.isCancelled()) transfer.emplace(request);
    while (!token.isCancelled() && !transfer->isDone()) co_await engine::NextFrame();
    // Must come before the other branches, as there may be no transfer to ask. A transfer that
    // finishes in the frame of the cancellation still counts as cancelled, and nothing is
    // reported.
    if (token.isCancelled()) {
        outcome.Fail(std::make_exception_ptr(engine::Cancelled()));
    } else if (!transfer->answer().isGood()) {
        ReportFailure(transfer->answer().status, operation, request.url);
        outcome.Fail(std::make_exception_ptr(std::runtime_error(transfer->answer().error)));
    } else {
        outcome.Complete(transfer->answer().body);
    }
}

engine::Async<std::string> StartFetch(const char* operation, const std::string& url, Request::Form form,
                                      engine::CancellationToken token) {
    engine::Async<std::string> outcome;
    engine::WebRequest request{.url = url, .form = std::move(form), .timeOut = AsyncTimeOut};
    engine::Routines::Start(Fetch(operation, std::move(request), token, outcome));
    return outcome;
}

}  // namespace

// The slash is added only where it is lacking: "a/b" and "a/b/" lead to the same file. The whole
// address is hashed, so two that differ only in their query get files of their own.
std::string GetCacheFilepath(const std::string& url, const std::string& path) {
    std::string folder = path.empty() ? engine::Files::FullPath("") : path;
    return folder + (folder.ends_with('/') ? "" : "/") + ConvertUtil::MD5(url);
}

bool IsCached(const std::string& url) {
    return DownloadCache::IsWebAddress(url) && IsCachedFile(url);
}

// The name is hashed just as an address would be, and only the default folder is searched. A file
// kept under a caller's own cache path is not looked for.
bool IsCachedFile(const std::string& filename) {
    return !filename.empty() && DownloadCache::Exists(GetCacheFilepath(filename));
}

void Api(const std::string& url, Request::Form data, OnJson callback) {
    Api(url, std::move(data), {}, false, callback);
}

void Api(const std::string& url, Request::Form data, bool secure, OnJson callback) {
    Api(url, std::move(data), {}, secure, callback);
}

void Api(const std::string& url, Request::Form data, Request::Headers headers, OnJson callback) {
    Api(url, std::move(data), std::move(headers), false, callback);
}

// The other overloads end here, with no headers and `secure` false where they are not given. One
// callback serves both outcomes, so an empty optional is the only sign of failure.
void Api(const std::string& url, Request::Form data, Request::Headers headers, bool secure, OnJson callback) {
    RequestManager::GetJson(url, std::move(data), std::move(headers), secure, callback, AnswerNone(callback), {});
}

// Unlike its neighbours, it reports a failure to analytics before it answers none. The address is
// captured by value, since the failure may come after the caller's string is gone.
void Byte(const std::string& url, OnText callback) {
    auto onFailure = [url, callback](Request::HttpError error) {
        ReportFailure(int(error), "Byte", url);
        callback(std::nullopt);
    };
    RequestManager::GetByte(url, callback, onFailure, {});
}

void TextWithoutCache(const std::string& url, OnText callback) {
    RequestManager::GetText(url, callback, AnswerNone(callback), {});
}

void Text(const std::string& url, OnText callback) {
    Text(url, GetCacheFilepath(url), callback);
}

void Text(const std::string& url, const std::string& cacheFilepath, OnText callback) {
    // The address is tried as a local file first, so such a file wins over a cached copy.
    std::optional<std::string> kept = DownloadCache::ReadLocal(url);
    if (!kept) kept = DownloadCache::Read(cacheFilepath);
    if (kept) return callback(FileText(std::move(kept)));
    TextWithoutCache(url, [cacheFilepath, callback](const std::optional<std::string>& text) {
        // A failed download writes nothing, so the next call tries again instead of reading an
        // empty answer.
        if (text) WriteCache(cacheFilepath, *text);
        callback(text);
    });
}

void Texture(const std::string& url, Widget uiTexture, OnShown callback) {
    Texture(url, GetCacheFilepath(url), uiTexture, callback);
}

void Texture(const std::string& url, const std::string& cacheFilepath, Widget uiTexture, OnShown callback) {
    // The picture has to exist at the time of the call, because it is dereferenced here.
    if (DownloadCache::ShowPicture(url, cacheFilepath, *uiTexture)) return callback(true);
    auto onTexture = [=](const std::shared_ptr<engine::Texture>& texture) {
        // The picture may be gone by the time the download ends. The file is written and the
        // callback told true all the same.
        if (uiTexture) uiTexture->texture = texture;
        // The cache gets a fresh PNG encoding of the decoded image, not the bytes that were
        // received.
        WriteCache(cacheFilepath, texture->image().EncodePng());
        callback(true);
    };
    RequestManager::GetTexture(url, onTexture, AnswerNone(callback), {});
}

engine::Async<std::string> ByteAsync(const std::string& url, Request::Form form) {
    // The numbers in the operation names tell the two overloads apart in the failure reports.
    return StartFetch("ByteAsync1", url, std::move(form), {});
}

engine::Async<std::string> ByteAsync(const std::string& url, engine::CancellationToken token, Request::Form form) {
    return StartFetch("ByteAsync2", url, std::move(form), token);
}

}  // namespace Zelkin::RequestUtil

namespace RequestUtil {

void Texture(const std::string& url, Ref<engine::Picture> uiTexture, Action callback) {
    if (url.empty()) return;
    std::string cachePath = GetCacheFilepath(url);
    if (DownloadCache::ShowPicture(url, cachePath, *uiTexture)) return callback();
    auto onTexture = [=](const std::shared_ptr<engine::Texture>& texture) {
        if (uiTexture) uiTexture->texture = texture;
        Zelkin::PersistentAssetProvider::impl().WriteBytes(cachePath, texture->image().EncodePng());
        callback();
    };
    // Success and failure end in the same bare call, so the caller cannot tell from it which one
    // happened.
    RequestManager::GetTexture(url, onTexture, [callback](Request::HttpError) { callback(); }, {});
}

// True means only that the address was accepted; the picture may still fail to load.
bool Profile(const std::string& profileUrl, Ref<engine::Picture> uiTexture) {
    if (!DownloadCache::IsWebAddress(profileUrl)) return false;
    Texture(profileUrl, uiTexture);
    return true;
}

// The slash is always added here, so a root is best given without one at its end.
std::string GetCacheFilepath(const std::string& url, const std::string& root) {
    return (root.empty() ? Constants::RES_PATH : root) + "/" + ConvertUtil::MD5(url);
}

bool IsCached(const std::string& url) {
    return DownloadCache::IsWebAddress(url) && DownloadCache::Exists(GetCacheFilepath(url));
}

}  // namespace RequestUtil
