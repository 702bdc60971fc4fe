/*
 * Shows a lost crazy stage and offers a way back into it. The act is set up in InitPanel, and Fill
 * brings in the reply after the tween delay, starting with the chapter's progress, on which both
 * the strip and the later offer to continue depend.
 */
#include "panels/modes/result/crazy/PanelGameFailCrazy.h"

#include "flow/tutorial/TG.h"
#include "model/G.h"
#include "model/records/DCrazyLobby.h"
#include "model/records/DUserMe.h"
#include "model/records/Reading.h"
#include "play/Game.h"
#include "scenes/SceneChanger.h"
#include "ui/PopupControl.h"

void PanelGameFailCrazy::Init(const Dict& json) {
    TG::SetTutorialFlag_Game(static_cast<int>(TG::TUTO_FLOW::guideCrazyPlayed));
    StartTweenDelay([this, json] { Fill(json); });
}

void PanelGameFailCrazy::OnClick_Retry() {
    // The models are not hidden here, because Fill binds HideModels to the button's
    // `onBeforeRetry`; GoToLobby has no such hook and does it itself.
    const auto go = [this] {
        rewardLucky->object().SetActive(false);
        SceneChanger::ChangeIntoLobbyAndOpenReady(Game.gameMode);
    };
    Leave({this, go});
}

void PanelGameFailCrazy::InitPanel() {
    InitAct();
    ResultHost::InitPanel();
}

void PanelGameFailCrazy::GoToLobby() {
    HideModels();
    rewardLucky->object().SetActive(false);
    SceneChanger::ChangeIntoLobby(LobbySceneType::Crazy);
}

void PanelGameFailCrazy::OnEndAllAct() {
    // Relies on the progress that Fill has updated: at 0 nothing is offered, from 1 on the popup
    // opens.
    if (G.LOBBY_CRA->stageToClear > 0) PopupControl::OpenPopup(TYPE_POPUP::crazyContinue);
    ResultHost::OnEndAllAct();
}

void PanelGameFailCrazy::Fill(const Dict& json) {
    // Comes first, so that the strip below shows the progress after the failure and not before it.
    G.LOBBY_CRA->UpdateByJson(Reading::Section(json, "stage"));
    btnRetry->onBeforeRetry = {this, &PanelGameFailCrazy::HideModels};
    btnRetry->onClick = {this, &PanelGameFailCrazy::OnClick_Retry};
    progressState->Init(G.LOBBY_CRA->stageToClear, G.LOBBY_CRA->stageToClear);
    coin->Init(Reading::ReadOr(json, "coin", 0));
    const auto lucky = Reading::ReadOr(json, "rewardGame", std::vector<DReward>());
    // Only the first reward is passed on; an empty list gives `nullopt`.
    rewardLucky->Init(lucky.empty() ? std::nullopt : std::optional(lucky.front()));

    plimboView->CreateModel(G.ME->car()->mid, false);
    plimboView->SetAnimation("Cry");
    petView->CreateModel(G.ME->pet()->mid, false);
    petView->SetAnimation("Stop");
    sfxOpen->Play();
    SetMood();
}

void PanelGameFailCrazy::SetModelsActive(bool active) {
    plimboView->SetActive(active);
    petView->SetActive(active);
}
