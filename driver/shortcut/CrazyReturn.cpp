/*
 * Imitates the way back from a crazy run without driving it: stages are started and reported to
 * the server, the lobby's static notes are set, and then the scene changes. The notes come after
 * the plays, because they are read from `G.LOBBY_CRA`, which the last report has updated.
 */
#include "driver/shortcut/CrazyReturn.h"

#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/records/DCrazyLobby.h"
#include "scenes/SceneChanger.h"
#include "server/GSApi.h"

namespace Shortcut {
namespace {

constexpr int StagesPerChapter = 4;

DRequestParam RunOf(int chapter) {
    DRequestParam run;
    run.Add("crazy", chapter);
    run.Add("boost", "000");
    run.Add("coin", 0);
    return run;
}

/// Plays one stage by its report alone. `G.LOBBY_CRA` is as the reply leaves it: the stage that was played.
void Play(int chapter, bool isClear) {
    const auto update = [](const Dict& reply) { G.LOBBY_CRA->UpdateByJson(Reading::Section(reply, "stage")); };
    GSApi::impl().StartCrazyMode(RunOf(chapter), {}, {});
    GSApi::impl().ReportCrazyModeResult(isClear, RunOf(chapter), update, {});
}

void Return(bool toReadyPanel) {
    SceneChanger::ChangeIntoLobby(LobbySceneType::Crazy);
    G.openCrazyReadyPopup = toReadyPanel;
}

}  // namespace

void ShowCrazyChapter(int chapter) {
    G.DispatchEvent(EventCreator::RequestCreatingCrazyMap(chapter));
}

// With 0 clears nothing is reported, and the lobby just opens.
void ReturnFromCrazyClear(int chapter, int clears, bool toReadyPanel) {
    for (int stage = 0; stage < clears; ++stage) Play(chapter, true);
    Return(toReadyPanel);
}

void ReturnFromCrazyCompletion(int chapter) {
    for (int stage = 0; stage < StagesPerChapter; ++stage) Play(chapter, true);
    const DCrazyLobby& crazy = *G.LOBBY_CRA;
    // Needs the reward that the last clear leaves in the lobby's record, as it is dereferenced
    // here.
    DCrazyLobby::completeInfo =
        MakeChecked<DCrazyCompleteInfo>(DCrazyCompleteInfo{crazy.id, crazy.stage->id, *crazy.reward});
    Return(false);
}

void ReturnFromCrazyFailure(int chapter, int clears, bool toReadyPanel) {
    for (int stage = 0; stage < clears; ++stage) Play(chapter, true);
    // After 2 clears this is the third stage, and its id is the one noted below.
    Play(chapter, false);
    DCrazyLobby::IsCrazyFailed = true;
    DCrazyLobby::FailedCrazyID = G.LOBBY_CRA->stage->id;
    Return(toReadyPanel);
}

}  // namespace Shortcut
