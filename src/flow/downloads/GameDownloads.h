// The game's downloads in one call: they ask the player whether to try again, and show what went wrong.
#pragma once

#include "model/enums/Screens.h"
#include "storage/transfer/RequestUtil.h"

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

// The callbacks of such a request: each reports `subject` to analytics, then opens its panel.
/// With `slowsDown` the buttons wait longer after every attempt.
Request::OnRetryConfirm AskPlayer(const char* operation, const std::string& subject, bool restartOnFail,
                                  bool slowsDown = false);
Request::OnFailure TellPlayer(const char* operation, const std::string& subject, OnError failureCallback);

// The two panels.
void OnRetryConfirm(Request::HttpError error, Delegate<void(bool)> onAnswer, int retryCount);
void OnFailure(Request::HttpError error, OnError failureCallback);

}  // namespace RequestUtil
