/*
 * Shows a cleared crazy stage and chooses the buttons by whether the chapter is done. InitPanel
 * prepares the models, the strip and the act, while the reply's coins and rewards wait for the
 * tween delay and Fill. After the last stage, Fill also leaves the prize in DCrazyLobby for later
 * use.
 */
#include "panels/modes/result/crazy/PanelGameClearCrazy.h"

#include "flow/tutorial/TG.h"
#include "model/G.h"
#include "model/records/DCrazyLobby.h"
#include "model/records/Reading.h"
#include "panels/rewards/card/MarkAsNew.h"
#include "play/Game.h"
#include "scenes/SceneChanger.h"

void PanelGameClearCrazy::Init(const Dict& json) {
    TG::SetTutorialFlag_Game(static_cast<int>(TG::TUTO_FLOW::guideCrazyPlayed));
    // Captured by value, as the caller's `json` may be gone when the delay is over.
    StartTweenDelay([this, json] { Fill(json); });
}

void PanelGameClearCrazy::OnClick_NextStage() {
    Leave([] { SceneChanger::ChangeIntoLobbyAndOpenReady(Game.gameMode); });
}

void PanelGameClearCrazy::InitPanel() {
    plimboView->Init();
    plimboView->SetAnimation("Clear");
    petView->Init();
    state->Init(G.LOBBY_CRA->stageToClear);
    InitAct();
    ResultHost::InitPanel();
}

void PanelGameClearCrazy::GoToLobby() {
    SceneChanger::ChangeIntoLobby(LobbySceneType::Crazy);
}

void PanelGameClearCrazy::Fill(const Dict& json) {
    // With a `stageLimit` of 5, a `stageToClear` of 4 is the last (4 + 1 >= 5), and 3 is not.
    const bool isLast = G.LOBBY_CRA->stageToClear + 1 >= G.LOBBY_CRA->stageLimit;
    InitButtons(isLast);
    if (isLast) LeaveThePrize(json);
    resultCoin->Init(Reading::ReadOr(json, "coin", 0));
    gameReward->Init(Reading::ReadOr(json, "rewardGame", std::vector<DReward>()));
    if (rewardAd) rewardAd->Init(json);
    SetMood();
}

void PanelGameClearCrazy::InitButtons(bool isLast) {
    btnClose->object().SetActive(!isLast);
    btnNextStage->object().SetActive(!isLast);
    btnClear->object().SetActive(isLast);
    AddClick(btnNextStage, &PanelGameClearCrazy::OnClick_NextStage);
    if (!isLast) return;

    // Must follow the switching off above: from here on `btnClose` means the clear button, and the
    // old one can no longer be reached through it.
    btnClose = btnClear;
    AddClick(btnClose, &PanelGameClearCrazy::Close);
}

// Of a draw the chapter knows only its kind; the reply has the car or pet that it gave.
void PanelGameClearCrazy::LeaveThePrize(const Dict& json) {
    const DCrazyLobby& chapter = *G.LOBBY_CRA;
    const auto granted = Reading::ReadOr(json, "rewardLobby", std::vector<DReward>());
    // An empty list falls back on the chapter's own reward, which must then be set.
    const DReward& prize = granted.empty() ? *chapter.reward : granted.front();
    // The chapter's own entry is not marked as new, since it need not name what was given.
    if (!granted.empty() && prize.bube == 0) MarkAsNew(prize);
    DCrazyLobby::completeInfo =
        MakeChecked<DCrazyCompleteInfo>(DCrazyCompleteInfo{chapter.id, chapter.stage->id, prize});
}
