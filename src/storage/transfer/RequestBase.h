// One HTTP request with its retries, as the library and the game both run it (Request.h says how they differ). It
// begins in its first frame and ends in one call of the success or the failure callback, or silently by `Kill`.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"
#include "engine/platform/WebTransfer.h"
#include "storage/transfer/ContentBundle.h"

#include <variant>

namespace engine {
class Texture;
}

class RequestBase : public Component {
public:
    enum class HttpMethod { Get, Post };
    enum class ResponseType { AssetBundle, Byte, Texture, Text, Json };
    NESTED_NAMED_ENUM(HttpError, Unknown, Offline, Maintenance, Unauthorized = 401, Forbidden = 403,
                      RequestTimeout = 408, InternalServerError = 500, ServiceUnavailable = 503);

    using Form = std::optional<engine::WebForm>;
    using Headers = std::map<std::string, std::string>;

    using OnBundle = Delegate<void(const std::shared_ptr<ContentBundle>&)>;
    using OnText = Delegate<void(const std::string&)>;  // bytes too
    using OnTexture = Delegate<void(const std::shared_ptr<engine::Texture>&)>;
    using OnJson = Delegate<void(const Dict&)>;
    using OnFailure = Delegate<void(HttpError)>;

    // Seconds.
    static constexpr int TIME_OUT = 37;
    static constexpr int TIME_OUT_BUNDLE = 87;
    static constexpr int TIME_OUT_FONT_BUNDLE = 120;

    /// The answer to the retry question: another attempt, or the failure. Nothing when no question is open.
    void Retry(bool forceRetry);
    void Kill();

    void OnFirstFrame() override;
    void OnDestroyed() override;

    int reqId = 0;
    int retryCount = 0;  // attempts that were sent
    int retryLimit = 3;  // attempts; -1 is no limit
    int reqTimeUTC = 0;  // when the latest attempt began
    float reqTime = 0;   // the same in real seconds since the start
    HttpMethod method = HttpMethod::Get;
    bool secure = false;
    ResponseType responseType = ResponseType::AssetBundle;
    std::string url;
    Form formData;
    int cache = 0;  // a bundle's version
    bool isFontBundle = false;
    HttpError error = HttpError::Unknown;
    std::string errorDescription;
    bool success = false;

protected:
    /// Gives a form-less POST its form, and any form its request id.
    void StampForm(int id);
    int timeOut() const;

    std::optional<engine::WebTransfer> www;
    OnFailure onFailure;
    std::variant<std::monostate, OnBundle, OnText, OnTexture, OnJson> onSuccess;

private:
    /// Takes the next id.
    virtual void Prepare() = 0;
    /// Sends `www` and waits for its answer.
    virtual Routine Transfer(engine::WebAnswer& answer) = 0;
    virtual std::string Decipher(const std::string& text) const = 0;
    virtual void RecordLatency(float seconds, int serverTime) const = 0;
    virtual std::string_view logName() const = 0;
    // The retry question.
    virtual bool canAsk() const = 0;
    virtual void Ask() = 0;

    Routine Attempt();
    Routine ProcResponse(std::string body);
    std::optional<Dict> ParseAnswer(std::string_view body) const;
    void ProcResponseJson(const Dict& json);
    template <class Result>
    void Deliver(const Result& result, int serverTime = 0);

    void ProcError(const std::string& errorCode);
    bool MayTryAgain() const;
    void Warn(std::string_view step) const;
    void Fail(HttpError kind);

    // A start that is refused (offline, no address) sends nothing and must not count in `retryCount`, on which the
    // form's marks depend. Counted apart, it still meets the limit.
    int refusedStarts_ = 0;
    bool wasRefused_ = false;
    bool isAsking_ = false;
};
