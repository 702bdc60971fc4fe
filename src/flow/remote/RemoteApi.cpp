/*
 * Posts operations to the game server and passes each reply through RemoteReply before the caller
 * sees it. On the way out, Api adds the latency and the recent operations to the form, then
 * chooses between one silent attempt and asking the player.
 */
#include "flow/remote/RemoteApi.h"

#include "constants/Constants.h"
#include "core/time/TimeUtil.h"
#include "engine/platform/Device.h"
#include "flow/remote/RemoteReply.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/settings/UserStorage.h"
#include "storage/transfer/RequestManager.h"

#include <fmt/format.h>

namespace RequestUtil {
namespace {

constexpr size_t HistoryLength = 7;
constexpr int NoRetryLimit = -1;

struct ApiHistory : std::vector<std::string> {};

// A key that is not in the table, or has an empty endpoint there, is returned unchanged as the
// address.
std::string AddressOf(const std::string& apiKey) {
    const auto endpoint = Constants::API().find(apiKey);
    return endpoint == Constants::API().end() || endpoint->second.empty() ? apiKey : G.API_HOST + endpoint->second;
}

/// The server learns how long the requests between these two took.
void MeasureLatency(const std::string& apiKey, engine::WebForm& form) {
    // Recording starts with "CHECK" and ends at "INIT", whose form carries the result; other keys
    // pass through untouched.
    if (apiKey == "CHECK") RequestManager::useRecordRTT = true;
    if (apiKey != "INIT") return;
    form.AddField("rtt", RequestManager::GetLatency());
    RequestManager::useRecordRTT = false;
}

void AddHistory(const std::string& apiKey, engine::WebForm& form) {
    ApiHistory& history = engine::PerSession<ApiHistory>();
    // The id is read before this request is sent, so it is that of the request before.
    history.push_back(fmt::format("{}:{}", Request::getLastRequestID(), apiKey));
    // The eighth entry pushes out the oldest. The form then carries a list such as
    // "11:CHECK,12:INIT".
    if (history.size() > HistoryLength) history.erase(history.begin());
    form.AddField("ZRF", fmt::format("{}", fmt::join(history, ",")));
}

}  // namespace

void Api(const std::string& apiKey, engine::WebForm data, Request::OnJson successCallback, OnError failureCallback) {
    Log::Info("[PLIMBO::RequestUtil] Api:: {}, HOST = {}", apiKey, G.API_HOST);
    // Neither callback runs in this case; a caller that waits for one must make sure that the host
    // is set.
    if (G.API_HOST.empty()) return Log::Warn("[PLIMBO::RequestUtil] Api:: G.API_HOST = NULL , api = {}", apiKey);
    MeasureLatency(apiKey, data);
    AddHistory(apiKey, data);

    const std::string url = AddressOf(apiKey), subject = url + "\n" + apiKey;
    const bool isSystemKey = std::ranges::count(Constants::SYS_API_KEYS, apiKey) > 0;
    // Captures copies, since the reply can arrive after this call has returned.
    const auto onReply = [=](const Dict& reply) {
        RemoteReply::Handle(apiKey, reply, successCallback, failureCallback);
    };
    // For a system key the limit of 1 goes with a null question; for the others the player's
    // answer is what ends the attempts.
    RequestManager::GetJson(
        Request::HttpMethod::Post, url, std::move(data), /*secure=*/true, isSystemKey ? 1 : NoRetryLimit, onReply,
        TellPlayer("Api", subject, failureCallback),
        isSystemKey ? nullptr : AskPlayer("Api", subject, /*restartOnFail=*/true, /*slowsDown=*/true));
}

void Api(const std::string& apiKey, Request::OnJson successCallback, OnError failureCallback) {
    Api(apiKey, DRequestParam::defaultParam.ToForm(), successCallback, failureCallback);
}

// Goes past the history and the latency, so debug lines do not push operations out of the list.
void ApiDebug(const std::string& data) {
    if (G.API_HOST.empty()) return;
    engine::WebForm form;
    form.AddField("device-type", engine::EnumName(engine::Device::Get().platform));
    form.AddField("uid", UserStorage::User::userId());
    form.AddField("dd", fmt::format("{} :: {}", data, TimeUtil::GetTimeStamp()));
    RequestManager::GetJson(AddressOf("DEBUG_LOG"), std::move(form), {}, {}, {});
}

const std::vector<std::string>& apiHistory() {
    return engine::PerSession<ApiHistory>();
}

}  // namespace RequestUtil
