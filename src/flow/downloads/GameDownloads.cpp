#include "flow/downloads/GameDownloads.h"

#include "scenes/SceneChanger.h"
#include "services/analytics/AnalyticControl.h"
#include "storage/transfer/RequestManager.h"
#include "ui/PopupControl.h"
#include "ui/common/CommonErrorPanel.h"

namespace RequestUtil {
namespace {

using HttpError = Request::HttpError;
using enum Request::HttpMethod;

constexpr int Attempts = 3;

struct PanelRow {
    HttpError error;
    TYPE_ERROR_MSG question;
    TYPE_ERROR_MSG failure;
    bool tellsCaller;
};

constexpr PanelRow Panels[] = {
    {HttpError::Unknown, TYPE_ERROR_MSG::server, TYPE_ERROR_MSG::restart, false},  // and whatever is not listed
    {HttpError::Offline, TYPE_ERROR_MSG::offline, TYPE_ERROR_MSG::offline, false},
    {HttpError::Maintenance, TYPE_ERROR_MSG::maintenance, TYPE_ERROR_MSG::maintenance, false},
    {HttpError::Unauthorized, TYPE_ERROR_MSG::unauthorized, TYPE_ERROR_MSG::unauthorized, false},
    {HttpError::Forbidden, TYPE_ERROR_MSG::badRequest, TYPE_ERROR_MSG::badRequest, true},
    {HttpError::RequestTimeout, TYPE_ERROR_MSG::reqTimeout, TYPE_ERROR_MSG::reqTimeout, true},
    {HttpError::InternalServerError, TYPE_ERROR_MSG::server, TYPE_ERROR_MSG::server, true},
    {HttpError::ServiceUnavailable, TYPE_ERROR_MSG::server, TYPE_ERROR_MSG::server, true},
};

const PanelRow& PanelsFor(HttpError error) {
    auto row = std::ranges::find(Panels, error, &PanelRow::error);
    return row == std::end(Panels) ? Panels[0] : *row;
}

void Report(HttpError error, std::string_view operation, std::string_view moment, const std::string& details) {
    Zelkin::AnalyticControl::RecordCustomException(
        std::to_string(int(error)), fmt::format("RequestUtil.{}: internal {}", operation, moment), details);
}

}  // namespace

Ref<Request> AssetBundle(const std::string& url, int version, Request::OnBundle successCallback,
                         OnError failureCallback, bool restartOnFail) {
    return RequestManager::GetAssetBundle(url, version, successCallback,
                                          TellPlayer("AssetBundle", url, failureCallback),
                                          AskPlayer("AssetBundle", url, restartOnFail));
}

void Byte(const std::string& url, Request::OnText successCallback, OnError failureCallback, bool restartOnFail) {
    RequestManager::GetByte(url, successCallback, TellPlayer("Byte", url, failureCallback),
                            AskPlayer("Byte", url, restartOnFail));
}

void TextData(const std::string& url, Request::OnText successCallback, OnError failureCallback, bool restartOnFail) {
    RequestManager::GetText(Get, url, {}, Attempts, successCallback, TellPlayer("TextData", url, failureCallback),
                            AskPlayer("TextData", url, restartOnFail));
}

void TextJson(const std::string& url, Request::OnJson successCallback, OnError failureCallback, bool restartOnFail) {
    TextJson(url, Get, {}, successCallback, failureCallback, restartOnFail);
}

void TextJson(const std::string& url, Request::HttpMethod method, Request::Form params, Request::OnJson successCallback,
              OnError failureCallback, bool restartOnFail) {
    RequestManager::GetJson(method, url, std::move(params), false, Attempts, successCallback,
                            TellPlayer("TextJson", url, failureCallback), AskPlayer("TextJson", url, restartOnFail));
}

void TextDataOnce(const std::string& url, Request::OnText successCallback, OnError failureCallback) {
    RequestManager::GetText(url, successCallback, TellPlayer("TextDataOnce", url, failureCallback), {});
}

Request::OnRetryConfirm AskPlayer(const char* operation, const std::string& subject, bool restartOnFail,
                                  bool slowsDown) {
    return [=](Request& request) {
        Report(request.error, operation, "onRetryConfirm", subject + "\n" + request.errorDescription);
        auto onAnswer = [restartOnFail, asking = Ref(&request)](bool triesAgain) {
            if (!asking) return;  // killed while the panel stood
            if (triesAgain || !restartOnFail) return asking->Retry(triesAgain);
            asking->Kill();
            SceneChanger::ChangeToTitle();
        };
        OnRetryConfirm(request.error, onAnswer, slowsDown ? request.retryCount - 1 : 0);
    };
}

Request::OnFailure TellPlayer(const char* operation, const std::string& subject, OnError failureCallback) {
    return [=](HttpError error) {
        Report(error, operation, "onFailure", subject);
        OnFailure(error, failureCallback);
    };
}

void OnRetryConfirm(HttpError error, Delegate<void(bool)> onAnswer, int retryCount) {
    PopupControl::OpenErrorPopup()
        ->SetType(PanelsFor(error).question)
        .SetConfirmCallback(onAnswer, false)
        .Init(retryCount);
}

void OnFailure(HttpError error, OnError failureCallback) {
    if (!failureCallback) return;
    const PanelRow& row = PanelsFor(error);
    PopupControl::OpenErrorPopup()
        ->SetType(row.failure)
        .SetOkCallback(row.tellsCaller ? failureCallback : nullptr)
        .Init(0);
}

}  // namespace RequestUtil
