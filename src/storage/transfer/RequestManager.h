// Makes requests, on an object that outlives scenes, and keeps a log of how long they took. Every factory ends in the
// same three callbacks: success, failure and the retry question; each may be empty.
#pragma once

#include "engine/object/Object.h"
#include "enginekit/objects/SingletonMB.h"
#include "storage/transfer/Request.h"

// `AddLatency` fills this by position, so the order of the fields must match its braces.
// `ToString` writes them in another order, with the address last.
struct LatencyInfo {
    std::string ToString() const;

    std::string url;
    int requestTime = 0;        // UTC seconds
    int requestTimeServer = 0;  // the same by the server's clock; 0 when the answer did not say
    int latency = 0;            // milliseconds
};

// `Self` is the manager and `Made` the request it creates, which needs the chaining setters of
// `RequestOf`. The static log and its switch exist once for each pair, so the two managers record
// separately.
template <class Self, class Made>
class RequestManagerOf : public SingletonMB<Self> {
public:
    using HttpMethod = RequestBase::HttpMethod;
    using ResponseType = RequestBase::ResponseType;
    using Form = RequestBase::Form;
    using OnJson = RequestBase::OnJson;
    using OnFailure = RequestBase::OnFailure;
    using OnRetryConfirm = typename Made::OnRetryConfirm;
    using Url = const std::string&;

    // Adds the request as a component of the manager's own object. It sends nothing before its
    // first frame, which leaves the caller time to set it up.
    static Ref<Made> CreateRequest() { return Self::instance().object().template Add<Made>(); }

    static Ref<Made> GetAssetBundle(Url url, int version, RequestBase::OnBundle ok, OnFailure fail,
                                    OnRetryConfirm ask) {
        // Setting the version after `Make` is early enough, because the cache is first consulted
        // in the request's first frame. The 3 allows three attempts.
        return &Make(ResponseType::AssetBundle, HttpMethod::Get, url, {}, 3, ok, fail, ask).SetCacheVersion(version);
    }

    /// A factory in its four shapes. Without `retry` there is one attempt.
    template <ResponseType type, class OnSuccess>
    struct Factory {
        // The limit of 0 rules out automatic retries, but with `ask` set, being offline or timing
        // out still raises the question, and a yes sends another attempt.
        void operator()(Url url, OnSuccess ok, OnFailure fail, OnRetryConfirm ask) const {
            Make(type, HttpMethod::Get, url, {}, 0, ok, fail, ask);
        }
        // A POST without data does not stay without a form: `StampForm` gives it one with the time
        // and the request id.
        void operator()(HttpMethod method, Url url, OnSuccess ok, OnFailure fail, OnRetryConfirm ask) const {
            Make(type, method, url, {}, 0, ok, fail, ask);
        }
        // Data overrules `method`, since `SetFormData` turns the request into a POST.
        void operator()(HttpMethod method, Url url, Form data, OnSuccess ok, OnFailure fail, OnRetryConfirm ask) const {
            Make(type, method, url, std::move(data), 0, ok, fail, ask);
        }
        // `retry` counts attempts in all, not extra ones: 3 sends at most three unless a question
        // is answered with yes, and -1 sets no limit.
        void operator()(HttpMethod method, Url url, Form data, int retry, OnSuccess ok, OnFailure fail,
                        OnRetryConfirm ask) const {
            Make(type, method, url, std::move(data), retry, ok, fail, ask);
        }
    };
    // Bytes and text share a callback type, but bytes arrive as received, even when empty, while
    // text is trimmed and must not be empty.
    static constexpr Factory<ResponseType::Byte, RequestBase::OnText> GetByte{};
    static constexpr Factory<ResponseType::Texture, RequestBase::OnTexture> GetTexture{};
    static constexpr Factory<ResponseType::Text, RequestBase::OnText> GetText{};

    static void GetJson(Url url, OnJson ok, OnFailure fail, OnRetryConfirm ask) {
        GetJson(HttpMethod::Get, url, {}, false, 0, ok, fail, ask);
    }
    static void GetJson(Url url, Form data, OnJson ok, OnFailure fail, OnRetryConfirm ask) {
        GetJson(HttpMethod::Post, url, std::move(data), false, 0, ok, fail, ask);
    }
    static void GetJson(Url url, Form data, bool secure, OnJson ok, OnFailure fail, OnRetryConfirm ask) {
        GetJson(HttpMethod::Post, url, std::move(data), secure, 0, ok, fail, ask);
    }
    // `secure` has the answer deciphered for both kinds of request; only `Zelkin::Request`
    // enciphers the form as well.
    static void GetJson(HttpMethod method, Url url, Form data, bool secure, int retry, OnJson ok, OnFailure fail,
                        OnRetryConfirm ask) {
        Make(ResponseType::Json, method, url, std::move(data), retry, ok, fail, ask).SetSecureMode(secure);
    }

    /// Only while `useRecordRTT` is set. `latency` is in seconds.
    static void AddLatency(Url url, int reqTimeUTC, float latency, int reqTimeServerUTC) {
        // Seconds become whole milliseconds with the rest cut off: 0.2507 is stored as 250.
        if (useRecordRTT)
            latencyList.push_back({url, reqTimeUTC, reqTimeServerUTC, engine::TruncateToInt(latency * 1000)});
    }
    /// The records joined by "@"; reading empties the log.
    static std::string GetLatency() {
        std::string text;
        // The exchange empties the log before the loop starts, and the loop walks the old records.
        // An empty log gives an empty text.
        for (const LatencyInfo& each : std::exchange(latencyList, {}))
            text += (text.empty() ? "" : "@") + each.ToString();
        return text;
    }

    static inline bool useRecordRTT = false;
    static inline std::vector<LatencyInfo> latencyList;

protected:
    // `SetFormData` has to follow `SetHttpMethod`, or a GET would overwrite the POST that a form
    // demands. `ok` must be the delegate type that belongs to `type`; nothing checks this until
    // the answer is delivered. An empty one is stored as no callback.
    static Made& Make(ResponseType type, HttpMethod method, Url url, Form data, int retry, auto ok, OnFailure fail,
                      OnRetryConfirm ask) {
        return CreateRequest()
            ->SetResponseType(type)
            .SetHttpMethod(method)
            .SetUrl(url)
            .SetFormData(std::move(data))
            .SetRetryLimit(retry)
            .SetRetryConfirmCallback(ask)
            .SetFailureCallback(fail)
            .SetSuccessCallback(ok);
    }
};

namespace Zelkin {

using ::LatencyInfo;

// The overloads with headers would hide the inherited `GetJson` family, so the using-declaration
// brings it back. `Request` here is the one in this namespace.
class RequestManager : public RequestManagerOf<RequestManager, Request> {
public:
    using RequestManagerOf::GetJson;
    static void GetJson(Url url, Form data, Request::Headers headers, bool secure, OnJson ok, OnFailure fail,
                        OnRetryConfirm ask);
    static void GetJson(HttpMethod method, Url url, Form data, Request::Headers headers, bool secure, int retry,
                        OnJson ok, OnFailure fail, OnRetryConfirm ask);
};

}  // namespace Zelkin

// This `AddLatency` hides the inherited one, so the game's requests, which call it by the
// manager's name, pass through the shortening first.
class RequestManager : public RequestManagerOf<RequestManager, Request> {
public:
    /// Leaves `G.API_HOST` off the address.
    static void AddLatency(Url url, int reqTimeUTC, float latency, int reqTimeServerUTC);
};
