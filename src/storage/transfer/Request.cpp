/*
 * Carries out the steps in which the two kinds of request differ. `RequestBase` calls `Prepare`
 * once and `Transfer` for each attempt that goes to the network; `Decipher` serves secure JSON
 * answers only.
 */
#include "storage/transfer/Request.h"

#include "core/ciphers/ConvertUtil.h"
#include "enginekit/device/DeviceUtil.h"
#include "model/G.h"
#include "storage/transfer/RequestManager.h"

namespace Zelkin {

Request& Request::SetHeaders(Headers value) {
    headers = std::move(value);
    return *this;
}

// The stamp comes first so that the id lies inside the enciphered body. As this runs once, a retry
// sends the same ciphertext, and the marks that `Retry` adds stand beside it as plain fields.
void Request::Prepare() {
    TakeNextId();
    StampForm(reqId);
    if (!formData || !secure) return;
    engine::WebForm::Encoded plain = formData->Encode();
    formData.emplace();
    formData->AddField("_E", "1");
    formData->AddField("_H", plain.contentType);
    formData->AddField("_P", ConvertUtil::EncryptData(plain.body, {}, false));
}

Routine Request::Transfer(engine::WebAnswer& answer) {
    bool isDownload = responseType == ResponseType::AssetBundle || responseType == ResponseType::Texture;
    www.emplace(engine::WebRequest{url, isDownload ? Form() : formData, headers, double(timeOut())});
    while (!www->isDone()) co_await engine::NextFrame();
    answer = www->answer();
}

std::string Request::Decipher(const std::string& text) const {
    return ConvertUtil::DecryptData(text, {}, false);
}

void Request::RecordLatency(float seconds, int serverTime) const {
    RequestManager::AddLatency(url, reqTimeUTC, seconds, serverTime);
}

}  // namespace Zelkin

Routine Request::Transfer(engine::WebAnswer& answer) {
    // `Attempt` has already counted this one, so 1 means the first that is sent.
    if (retryCount == 1) StampForm(getLastRequestID());
    www.emplace(engine::WebRequest{.url = url,
                                   .form = responseType == ResponseType::AssetBundle ? Form() : formData,
                                   .timeOut = double(timeOut())});
    // The connection is checked before each wait, so losing it ends the attempt without waiting
    // for the time-out. `ErrorKind` reads "1" as `Offline`.
    do {
        if (isFontBundle) G.FONT_LOAD_PROGRESS = www->progress();
        if (!Zelkin::DeviceUtil::CanUseInternet()) {
            answer.error = "1";
            co_return;
        }
        co_await engine::EndOfFrame();
    } while (!www->isDone());
    answer = www->answer();
    // The last progress read in the loop can be below 1.
    if (isFontBundle && answer.isGood()) G.FONT_LOAD_PROGRESS = 1;
}

std::string Request::Decipher(const std::string& text) const {
    return ConvertUtil::Decode(text);
}

void Request::RecordLatency(float seconds, int serverTime) const {
    RequestManager::AddLatency(url, reqTimeUTC, seconds, serverTime);
}
