/*
 * Fills the failure page once the tween delay is over, and leads from it to another try or to the
 * lobby. Init keeps the retry flag for LazyStart, which announces the retry, and leaves the
 * widgets to Fill. Both ways out hide the ad offer before the scene changes.
 */
#include "panels/modes/result/adventure/PanelGameFailStage.h"

#include "model/G.h"
#include "model/records/DUserMe.h"
#include "play/Game.h"
#include "scenes/SceneChanger.h"
#include "ui/PopupControl.h"

void PanelGameFailStage::Init(bool retry, int coinAmount, CheckedPtr<Dict> json) {
    // Set at once and not in the delayed callback, so that LazyStart need not wait for Fill to
    // find it.
    gameRetry_ = retry;
    // A null `json` becomes an empty Dict here, so Fill can read it without a check.
    StartTweenDelay([=, this] { Fill(coinAmount, json ? *json : Dict()); });
}

void PanelGameFailStage::OnClick_Retry() {
    const auto go = [this] {
        G.isAdvRetry = true;
        HideOffer();
        SceneChanger::ChangeIntoLobbyAndOpenReady(Game.gameMode);
    };
    Leave({this, go});
}

void PanelGameFailStage::LazyStart() {
    ResultHost::LazyStart();
    if (!gameRetry_) return;
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    // The block popup holds the screen for 0.2 seconds and is closed before the retry panel opens.
    After(engine::Seconds(0.2), [] {
        PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
        PopupControl::OpenPopup(TYPE_POPUP::gameRetry);
    });
}

void PanelGameFailStage::GoToLobby() {
    HideModels();
    HideOffer();
    SceneChanger::ChangeIntoLobby(LobbySceneType::Stage);
}

void PanelGameFailStage::Fill(int coinAmount, const Dict& json) {
    InitAct();
    btnRetry->onBeforeRetry = {this, &PanelGameFailStage::HideModels};
    btnRetry->onClick = {this, &PanelGameFailStage::OnClick_Retry};
    coin->Init(coinAmount);
    if (rewardAd) rewardAd->Init(json);

    plimboView->CreateModel(G.ME->car()->mid, false);
    plimboView->SetAnimation("Cry");
    petView->CreateModel(G.ME->pet()->mid, false);
    petView->SetAnimation("Stop");
    SetMood();
}

void PanelGameFailStage::SetModelsActive(bool active) {
    plimboView->SetActive(active);
    petView->SetActive(active);
}

void PanelGameFailStage::HideOffer() {
    if (rewardAd) rewardAd->object().SetActive(false);
}
