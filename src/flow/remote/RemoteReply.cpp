/*
 * Takes a server reply apart in a fixed order: status and kick first, then sign-in, request
 * parameters and records, and last the operation's own success. A refusal at any of these checks
 * opens an error panel and keeps the reply from the caller. The changes land in globals such as G
 * and DRequestDefaultParam, which later requests read.
 */
#include "flow/remote/RemoteReply.h"

#include "engine/base/Json.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/ReplyKeys.h"
#include "model/events/EventCreator.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DUserMe.h"
#include "model/settings/UserStorage.h"
#include "ui/PopupControl.h"
#include "ui/common/CommonErrorPanel.h"

namespace RemoteReply {
namespace {

constexpr float NoticeSeconds = 2;

bool IsOne(const Dict& json, std::string_view key) {
    return json.Has(key) && json[key].AsText() == "1";
}

// A missing key is no failure, so a reply without "success" or a status code passes.
bool IsFailureCode(const Dict& json, std::string_view key) {
    return json.Has(key) && json[key].AsText() != "0";
}

/// Whoever reads the token could act as the player.
std::string TextForLog(const Dict& reply) {
    Dict shown;
    for (const auto& [key, value] : reply) shown.Set(key, key == "tk" ? Value("***") : value);
    return engine::ToJson(shown);
}

// Without `onOk` the panel is all that happens, and the caller is not told.
void Refuse(const std::string& reason, TYPE_ERROR_MSG panel, RequestUtil::OnError onOk = {}) {
    Log::Warn("[PLIMBO::RequestUtil] Api:: {}", reason);
    PopupControl::OpenErrorPopup()->SetType(panel).SetOkCallback(std::move(onOk)).Init(0);
}

void ShowStatusMessage(const Dict& status) {
    if (!status.Has("msg")) return;
    Log::Warn("[PLIMBO::RequestUtil] Api:: json.status.msg = {}", status["msg"].AsText());
    PopupControl::ShowGameNotification(status["msg"].AsText(), NoticeSeconds);
}

void SignIn(const Dict& reply) {
    const std::string uid = reply["uid"].AsText();  // first: a reply without one must not cost the settings
    G.isFirstAccessRegist = IsOne(reply, "new");
    const std::string known = UserStorage::User::userId();
    // Settings belong to one player: if "7" is stored and the reply says "8", they are cleared.
    // This has to come before the new id is stored, or the id would be cleared with them.
    if (G.isFirstAccessRegist || known.empty() || known != uid) UserStorage::Clear();
    UserStorage::User::userId.Set(uid);
    G.ME = std::make_shared<DUserMe>(uid);

    if (!reply.Has("lastChapter")) return;
    DAdventureLobby::CHAPTER_LIMIT = reply["lastChapter"].AsInt();
    DAdventureLobby::STAGE_PER_CHAPTER = reply["spc"].AsInt();
}

/// What the next requests must carry.
void UpdateDefaultParams(const Dict& reply) {
    if (reply.Has("tk")) {
        // The text holds the token and the number, split by a bar: "abc|42" gives token "abc" and
        // nonce 42. The number is read first, so if that throws, the old token stays.
        const List parts = Reading::Pieces(reply["tk"].AsText(), "|");
        DRequestDefaultParam::NONCE = parts[1].AsInt();
        DRequestDefaultParam::TOKEN = parts[0].AsText();
        DRequestParam::defaultParam.isDirty = true;
    }
    if (reply.Has("_cui")) {
        const Dict& userInfo = reply["_cui"].AsDict();
        Reading::Read(userInfo, "user_type", DRequestDefaultParam::USER_TYPE);
        Reading::Read(userInfo, "device", DRequestDefaultParam::DEVICE);
        // The defaults are rebuilt because the values they are made from may have changed.
        DRequestParam::defaultParam.Reset();
    }
}

}  // namespace

void Handle(const std::string& apiKey, const Dict& reply, const Request::OnJson& onSuccess,
            const RequestUtil::OnError& onFailure) {
    Log::Info("[PLIMBO::RequestUtil] Api:: {}, RESP = {}", apiKey, TextForLog(reply));

    const Dict status = reply.Has("status") ? reply["status"].AsDict() : Dict();
    ShowStatusMessage(status);
    // These two refusals return before any record is touched, and without onFailure.
    if (IsFailureCode(status, "code")) return Refuse("json.status.code != 0", TYPE_ERROR_MSG::maintenance);
    if (IsOne(reply, "kick")) return Refuse("json.kick = 1", TYPE_ERROR_MSG::restart);

    if (IsOne(reply, "FFPP")) G.forceFinishPendingPurchases = true;
    // Signing in may clear the settings and replaces G.ME, so it precedes the steps that apply the
    // rest of the reply.
    if (apiKey == "INIT") SignIn(reply);
    UpdateDefaultParams(reply);
    if (reply.Has("account")) ReplyKeys::ApplyAccount(reply["account"].AsDict());
    ReplyKeys::ApplyCommon(reply);

    // Checked only after the records are updated: a refused operation still delivers its new token
    // and account data. Here onFailure is passed on and waits for the player's OK.
    if (IsFailureCode(reply, "success"))
        return Refuse("json.success = " + reply["success"].AsText(), TYPE_ERROR_MSG::badRequest, onFailure);
    // Listeners hear of the finished request before the caller's own callback runs.
    G.DispatchEvent(EventCreator::CompleteNetworkRequest());
    onSuccess(reply);
}

}  // namespace RemoteReply
