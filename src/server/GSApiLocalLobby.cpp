// The doors to the lobby, to crazy mode and to the event.
#include "model/DRequestParam.h"
#include "model/records/DReward.h"
#include "server/GSApiLocal.h"
#include "server/rules/CrazyRules.h"
#include "server/rules/EventRules.h"
#include "server/rules/LobbyRules.h"

void GSApiLocal::GetGameLobby(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) {
    Serve(Shape::full, onSuccess, onError, [&](ServerRequest& request) {
        return LobbyRules::GetGameLobby(request, rp.GetAsInt("chapter"), rp.GetAsInt("crazy"));
    });
}

void GSApiLocal::GetCrazyLobby(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) {
    Serve(Shape::full, onSuccess, onError,
          [&](ServerRequest& request) { return LobbyRules::GetCrazyLobby(request, rp.GetAsInt("crazy")); });
}

void GSApiLocal::PrepareCrazyMode(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) {
    Serve(Shape::full, onSuccess, onError,
          [&](ServerRequest& request) { return CrazyRules::PrepareCrazyMode(request, rp.GetAsInt("crazy")); });
}

void GSApiLocal::StartCrazyMode(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) {
    Serve(Shape::full, onSuccess, onError, [&](ServerRequest& request) {
        return CrazyRules::StartCrazyMode(request, rp.GetAsInt("crazy"), rp.GetAsString("boost"));
    });
}

void GSApiLocal::ReportCrazyModeResult(bool isClear, const DRequestParam& rp, OnSuccess onSuccess, OnError onError) {
    const auto report = isClear ? CrazyRules::ReportCrazyModeResult_Clear : CrazyRules::ReportCrazyModeResult_Fail;
    Serve(Shape::full, onSuccess, onError,
          [&](ServerRequest& request) { return report(request, rp.GetAsInt("crazy"), rp.GetAsInt("coin")); });
}

void GSApiLocal::ClaimEventRewards(OnSuccess onSuccess, OnError onError) {
    Serve(Shape::full, onSuccess, onError, EventRules::ClaimEventRewards);
}

CheckedPtr<DReward> GSApiLocal::ClaimEventRewards_Direct() {
    if (!tables_ || !player_) return nullptr;
    const std::optional<CReward> listed = EventRules::ClaimableReward(*tables_, player_->uAccountData);
    if (!listed) return nullptr;

    CheckedPtr<DReward> claimed;
    const auto onGranted = [&](const Dict&) { claimed = MakeChecked<DReward>(listed->ToJson()); };
    Serve(Shape::direct, onGranted, nullptr, EventRules::ClaimReward);
    return claimed;
}
