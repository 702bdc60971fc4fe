#include "panels/modes/result/crazy/PanelGameClearCrazy.h"

#include "flow/tutorial/TG.h"
#include "model/records/DCrazyLobby.h"
#include "model/records/Reading.h"
#include "play/Game.h"
#include "scenes/SceneChanger.h"

void PanelGameClearCrazy::Init(const Dict& json) {
    TG::SetTutorialFlag_Game(static_cast<int>(TG::TUTO_FLOW::guideCrazyPlayed));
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
    InitButtons();
    resultCoin->Init(Reading::ReadOr(json, "coin", 0));
    gameReward->Init(Reading::ReadOr(json, "rewardGame", std::vector<DReward>()));
    if (rewardAd) rewardAd->Init(json);
    SetMood();
}

void PanelGameClearCrazy::InitButtons() {
    const DCrazyLobby& chapter = *G.LOBBY_CRA;
    const bool isLast = chapter.stageToClear + 1 >= chapter.stageLimit;
    btnClose->object().SetActive(!isLast);
    btnNextStage->object().SetActive(!isLast);
    btnClear->object().SetActive(isLast);
    AddClick(btnNextStage, &PanelGameClearCrazy::OnClick_NextStage);
    if (!isLast) return;

    btnClose = btnClear;
    AddClick(btnClose, &PanelGameClearCrazy::Close);
    DCrazyLobby::completeInfo =
        MakeChecked<DCrazyCompleteInfo>(DCrazyCompleteInfo{chapter.id, chapter.stage->id, *chapter.reward});
}
