// The two kinds of request, made by their managers (RequestManager.h). They differ in how a form is sent, in the cipher
// of secure answers and in what they watch while they wait.
#pragma once

#include "engine/base/Session.h"
#include "storage/transfer/RequestBase.h"

/// The setters, which chain.
template <class Self>
class RequestOf : public RequestBase {
public:
    using OnRetryConfirm = Delegate<void(Self&)>;

    static int getLastRequestID() { return REQ_ID(); }

    Self& SetRetryLimit(int attempts) { return Set(retryLimit, attempts); }
    Self& SetHttpMethod(HttpMethod value) { return Set(method, value); }
    Self& SetSecureMode(bool value) { return Set(secure, value); }
    Self& SetResponseType(ResponseType value) { return Set(responseType, value); }
    Self& SetUrl(std::string value) { return Set(url, std::move(value)); }
    Self& SetCacheVersion(int version) { return Set(cache, version); }
    /// A form makes it a POST.
    Self& SetFormData(Form form) {
        if (form) method = HttpMethod::Post;
        return Set(formData, std::move(form));
    }

    /// The question is answered with `Retry` or `Kill`, at any later time.
    Self& SetRetryConfirmCallback(OnRetryConfirm callback) { return Set(onRetryConfirm, std::move(callback)); }
    Self& SetFailureCallback(OnFailure callback) { return Set(onFailure, std::move(callback)); }
    /// `OnBundle`, `OnText`, `OnTexture` or `OnJson`, as the response type demands.
    template <class Result>
    Self& SetSuccessCallback(Delegate<void(const Result&)> callback) {
        return callback ? Set(onSuccess, std::move(callback)) : Set(onSuccess, std::monostate());
    }

    void OnDestroyed() override {
        RequestBase::OnDestroyed();
        onRetryConfirm = {};
    }

protected:
    /// 1 to 1000, then 0, 1 and so on.
    void TakeNextId() { reqId = REQ_ID() = (REQ_ID() + 1) % 1001; }

private:
    static int& REQ_ID() {
        struct Counter {
            int value = 0;
        };
        return engine::PerSession<Counter>().value;
    }

    Self& Set(auto& field, auto value) {
        field = std::move(value);
        return static_cast<Self&>(*this);
    }

    bool canAsk() const override { return bool(onRetryConfirm); }
    void Ask() override { onRetryConfirm(static_cast<Self&>(*this)); }

    OnRetryConfirm onRetryConfirm;
};

namespace Zelkin {

/// Has headers, and sends a secure form enciphered.
class Request : public RequestOf<Request> {
public:
    Request& SetHeaders(Headers value);

    Headers headers;

private:
    void Prepare() override;
    Routine Transfer(engine::WebAnswer& answer) override;
    std::string Decipher(const std::string& text) const override;
    void RecordLatency(float seconds, int serverTime) const override;
    std::string_view logName() const override { return "ZELKIN"; }
};

}  // namespace Zelkin

/// Gives up as soon as the network goes, and reports the progress of a font in `G.FONT_LOAD_PROGRESS`.
class Request : public RequestOf<Request> {
private:
    void Prepare() override { TakeNextId(); }
    Routine Transfer(engine::WebAnswer& answer) override;
    std::string Decipher(const std::string& text) const override;
    void RecordLatency(float seconds, int serverTime) const override;
    std::string_view logName() const override { return "PLIMBO"; }
};
