/*
 * Runs one request from its first frame to its end. `Attempt` checks the connection and the
 * address, tries the bundle cache and then has the derived class fetch the answer. A good answer
 * goes through `ProcResponse` to `Deliver`; most failures go to `ProcError`, which gives up, asks
 * or starts `Attempt` again. While a question is open no attempt runs, and the request waits for
 * `Retry` or `Kill`.
 */
#include "storage/transfer/RequestBase.h"

#include "core/time/TimeUtil.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/render/Texture.h"
#include "enginekit/device/DeviceUtil.h"
#include "storage/PersistentAssetProvider.h"
#include "storage/transfer/DownloadCache.h"

namespace {

using enum RequestBase::HttpError;

// Only the first three characters count: "503 Service Unavailable" gives `ServiceUnavailable`, "1"
// gives `Offline`, and "404 Not Found", which has no member, ends as `InternalServerError`.
RequestBase::HttpError ErrorKind(const std::string& codeText) {
    std::optional<int> number = engine::ParseInt(codeText.substr(0, 3));
    for (const engine::EnumMember& member : engine::EnumMembers<RequestBase::HttpError>()) {
        if (member.value == number) return RequestBase::HttpError(member.value);
    }
    return InternalServerError;
}

}  // namespace

void RequestBase::Retry(bool forceRetry) {
    // Taking the flag closes the question, so a second answer cannot start a second attempt.
    if (!std::exchange(isAsking_, false)) return;
    if (!forceRetry) return Fail(error);
    if (formData && error == RequestTimeout && retryCount == 1) {
        // The server may have acted on the attempt that timed out: these say which one it was.
        formData->AddField("FZE", 1);
        // Both times still belong to the attempt that timed out; the next `Attempt` overwrites
        // them.
        formData->AddField("FZERT", engine::NumberText(reqTime));
        formData->AddField("FZEUT", reqTimeUTC);
    }
    StartRoutine(Attempt());
}

void RequestBase::Kill() {
    DestroyNow();
}

void RequestBase::OnFirstFrame() {
    retryCount = 0;
    Prepare();
    StartRoutine(Attempt());
}

void RequestBase::OnDestroyed() {
    www.reset();
    onFailure = {};
    onSuccess = {};
    isAsking_ = false;
}

void RequestBase::StampForm(int id) {
    if (method == HttpMethod::Post && !formData)
        formData.emplace().AddField("_now", DateText::Write(TimeUtil::UtcNow(), "MM/dd/yyyy HH:mm:ss"));
    if (formData) formData->AddField("ZRI", id);
}

// `Attempt` sets `isFontBundle` before the transfer asks for this.
int RequestBase::timeOut() const {
    if (responseType != ResponseType::AssetBundle) return TIME_OUT;
    return isFontBundle ? TIME_OUT_FONT_BUNDLE : TIME_OUT_BUNDLE;
}

Routine RequestBase::Attempt() {
    if (wasRefused_) co_await engine::NextFrame();  // or refusals would follow each other within one call

    bool isOnline = Zelkin::DeviceUtil::CanUseInternet();
    // A local address needs ten characters: "icon.png" has eight and is refused, while anything
    // that begins with "http" passes.
    wasRefused_ = !isOnline || (!DownloadCache::IsWebAddress(url) && url.size() < 10);
    if (wasRefused_) {
        ++refusedStarts_;
        co_return ProcError(isOnline ? "0" : "1");
    }

    isFontBundle = url.find("/font/") != url.npos;
    ++retryCount;
    reqTimeUTC = TimeUtil::GetTimeStamp();
    reqTime = float(engine::Time::Now(engine::Clock::real));

    if (responseType == ResponseType::AssetBundle) {
        if (auto bundle = ContentBundle::FromCache(url, cache)) co_return Deliver(bundle);
    }

    engine::WebAnswer answer;
    co_await Transfer(answer);
    www.reset();
    if (answer.isGood()) {
        co_await ProcResponse(std::move(answer.body));
    } else if (!Zelkin::DeviceUtil::CanUseInternet()) {
        ProcError("1");
    } else {
        ProcError(answer.status == 408 ? "408" : answer.error);
    }
}

Routine RequestBase::ProcResponse(std::string body) {
    // This stands before the check for emptiness because no bytes at all is a valid answer here.
    // For the other types an empty body is an error that may be retried.
    if (responseType == ResponseType::Byte) co_return Deliver(body);
    if (body.empty()) co_return ProcError("");
    if (responseType == ResponseType::AssetBundle)
        co_return Deliver(ContentBundle::FromDownload(url, cache, std::move(body)));
    if (responseType == ResponseType::Texture) {
        std::optional<engine::Image> image = engine::Image::Decode(body, url);
        if (!image) co_return ProcError("the picture cannot be read");
        co_return Deliver(std::make_shared<engine::Texture>(std::move(*image), url));
    }

    std::string text(engine::Trim(*Zelkin::FileText(std::move(body))));
    if (responseType == ResponseType::Text) co_return Deliver(text);
    std::optional<Dict> json = ParseAnswer(text);
    if (!json) {
        Warn("ProcParseError");
        // An answer that cannot be parsed fails at once, without the retry that `ProcError` might
        // grant.
        co_return Fail(InternalServerError);
    }
    co_await engine::EndOfFrame();
    ProcResponseJson(*json);
}

/// None for anything but an object.
std::optional<Dict> RequestBase::ParseAnswer(std::string_view body) const {
    try {
        std::string text = secure ? Decipher(std::string(body)) : std::string(body);
        // For text of nothing but zeros the search gives `npos`, and adding 1 wraps to 0, so all
        // of it is erased.
        text.erase(text.find_last_not_of('\0') + 1);  // a cipher's padding
        return engine::ParseJson(text).AsDict();
    } catch (const engine::FormatError&) {
        return std::nullopt;
    }
}

void RequestBase::ProcResponseJson(const Dict& json) {
    if (json.Has("error")) {
        // The transfer is complete, and its word is a failure.
        HttpError kind = json["error"].AsText() == "1" ? Unauthorized : InternalServerError;
        // The failure callback takes the place of the success callback, so `Deliver` still records
        // the latency and ends the request, and there is no retry. `success` becomes true in this
        // case too.
        onSuccess = OnJson([kind, onFailure = onFailure](const Dict&) { onFailure(kind); });
    }
    Deliver(json, json.Has("_tm") ? engine::ParseInt(json["_tm"].AsText()).value_or(0) : 0);
}

template <class Result>
void RequestBase::Deliver(const Result& result, int serverTime) {
    success = true;
    RecordLatency(float(engine::Time::Now(engine::Clock::real)) - reqTime, serverTime);
    engine::Guarded([&] {
        if (std::holds_alternative<std::monostate>(onSuccess)) return;
        // The callback is found by its exact type, so a JSON request with an `OnText` callback
        // throws here. The guard lets the request reach its destruction below all the same.
        auto* callback = std::get_if<Delegate<void(const Result&)>>(&onSuccess);
        if (!callback) throw std::logic_error("the success callback does not take what the request delivers");
        (*callback)(result);
    });
    DestroyNow();
}

void RequestBase::ProcError(const std::string& errorCode) {
    Warn("ProcError");
    errorDescription = engine::Trim(errorCode.empty() ? "0" : errorCode);
    error = ErrorKind(errorDescription);
    if (!MayTryAgain()) return Fail(error);
    // The flag is set before the question is put, because the callback may call `Retry` at once,
    // and `Retry` does nothing without it.
    isAsking_ = canAsk();
    if (isAsking_) {
        engine::Guarded(&RequestBase::Ask, this);
    } else {
        StartRoutine(Attempt());
    }
}

// With a limit of 3, the third failed attempt gives 3 < 3 and ends the request; a limit of 0 ends
// it after the first. Refused starts are held against the same limit by their own count. When
// someone can be asked, being offline or timing out ignores the limit, and the answer decides.
bool RequestBase::MayTryAgain() const {
    if (isFontBundle || error == Unauthorized || error == Forbidden) return false;
    if (canAsk() && (error == Offline || error == RequestTimeout)) return true;
    return retryLimit == -1 || (wasRefused_ ? refusedStarts_ : retryCount) < retryLimit;
}

void RequestBase::Warn(std::string_view step) const {
    Log::Warn("[{}::Request] {}(id={}):: url = {}", logName(), step, reqId, url);
}

void RequestBase::Fail(HttpError kind) {
    engine::Guarded(onFailure, kind);
    Destroy();
}
