/*
 * Reports a cleared or a failed adventure run and applies the answer. For a clear, the flags for
 * what it opens are worked out before the report is sent, and the reply is then kept in
 * `response`. For a failure, the reply refreshes the stage record and goes on to the caller's
 * callback. Success and refusal both hide the overlay.
 */
#include "server/requests/RequestAdventureResult.h"

#include "model/G.h"
#include "model/PlimboUtil.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DUserMe.h"
#include "play/Game.h"
#include "scenes/SceneChanger.h"
#include "server/GSApi.h"
#include "server/requests/PlayReport.h"
#include "ui/PopupControl.h"

namespace {

int PlayedStageId() {
    return G.LOBBY_ADV->stage->id;
}

// A replay of an earlier stage fails this test, and so raises none of the three flags that Request
// sets.
bool IsFirstUncleared() {
    return PlayedStageId() == G.ME->lastUnlockStageID();
}

bool IsLastOfTheGame() {
    return PlayedStageId() == PlimboUtil::GetFinalStageID(G.LOBBY_ADV->chapterLimit);
}

}  // namespace

void RequestAdventureClear::Request() {
    G.isNewAdvStageOpen = IsNewStageOpen();
    G.isNewAdvChapterOpen = IsNewAdvChapterOpen();
    G.isFinalStageCleardFirst = IsFinalStageCleardFirst();
    response = nullptr;
    PopupControl::ToggleMiniLoadingPopup(true);

    const auto onSuccess = [](const Dict& reply) {
        PopupControl::ToggleMiniLoadingPopup(false);
        response = MakeChecked<Dict>(reply);
    };
    const auto onError = [](TYPE_ERROR_MSG) {
        PopupControl::ToggleMiniLoadingPopup(false);
        SceneChanger::ChangeIntoLobby(LobbySceneType::Stage);
    };
    const Dict earned{{"star", Game.result->star}, {"mission", Game.result->mission}};
    GSApi::impl().ReportAdventureModeResult(true, PlayReportWithRevives(G.stageId, earned), onSuccess, onError);
}

bool RequestAdventureClear::IsNewStageOpen() {
    return IsFirstUncleared() && !IsLastOfTheGame();
}

bool RequestAdventureClear::IsNewAdvChapterOpen() {
    // A new chapter implies a new stage. The game's last stage gives neither, and sets the
    // final-stage flag instead if it was still uncleared.
    return IsNewStageOpen() && PlayedStageId() == PlimboUtil::GetFinalStageID(G.ME->chapterIdBeforAdv);
}

bool RequestAdventureClear::IsFinalStageCleardFirst() {
    return IsFirstUncleared() && IsLastOfTheGame();
}

void RequestAdventureFail::RequestInfo(OnEnd onEnd) {
    PopupControl::ToggleMiniLoadingPopup(true);

    const auto onSuccess = [onEnd](const Dict& reply) {
        // Updated before `onEnd` runs, so that the callback already finds the new stage data in
        // the record.
        G.LOBBY_ADV->stage->UpdateByJson(Reading::Section(reply, "stage"));
        PopupControl::ToggleMiniLoadingPopup(false);
        onEnd(true, Reading::ReadOr(reply, "retry", false), Reading::ReadOr(reply, "coin", 0),
              MakeChecked<Dict>(reply));
    };
    const auto onError = [onEnd](TYPE_ERROR_MSG) {
        PopupControl::ToggleMiniLoadingPopup(false);
        onEnd(false, false, 0, nullptr);
    };
    GSApi::impl().ReportAdventureModeResult(false, PlayReportWithRevives(PlayedStageId(), {}), onSuccess, onError);
}
