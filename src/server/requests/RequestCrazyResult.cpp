/*
 * Reports a crazy run through one helper, which shows the overlay, adds the crazy lobby's id to
 * the common report and deals with a refusal. A clear brings its own success handler, while a
 * failure passes on the caller's.
 */
#include "server/requests/RequestCrazyResult.h"

#include "model/G.h"
#include "model/records/DCrazyLobby.h"
#include "scenes/SceneChanger.h"
#include "server/GSApi.h"
#include "server/requests/PlayReport.h"
#include "ui/PopupControl.h"

namespace {

void ReportCrazyRun(bool isClear, GSApiImpl::OnSuccess onSuccess) {
    PopupControl::ToggleMiniLoadingPopup(true);
    const auto onError = [](TYPE_ERROR_MSG) {
        PopupControl::ToggleMiniLoadingPopup(false);
        SceneChanger::ChangeIntoLobby(LobbySceneType::Crazy);
    };
    const DRequestParam rp = PlayReportWithRevives(G.LOBBY_CRA->stage->id, {{"crazy", G.LOBBY_CRA->id}});
    GSApi::impl().ReportCrazyModeResult(isClear, rp, std::move(onSuccess), onError);
}

}  // namespace

void RequestCrazyClear::RequestInfo() {
    response = nullptr;
    ReportCrazyRun(true, [](const Dict& reply) {
        // The record is updated before `response` is set, so code that waits for the reply finds
        // the lobby already current.
        G.LOBBY_CRA->UpdateByJson(Reading::Section(reply, "stage"));
        PopupControl::ToggleMiniLoadingPopup(false);
        response = MakeChecked<Dict>(reply);
    });
}

void CrazyFailInfoRequest::Request(GSApiImpl::OnSuccess onSuccess) {
    ReportCrazyRun(false, std::move(onSuccess));
}
