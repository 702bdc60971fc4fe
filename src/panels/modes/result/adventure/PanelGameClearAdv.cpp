/*
 * Fills the panel for a cleared adventure stage from the server's reply and sends the player on.
 * Init delays the filling, and Fill updates the stage record first, since buttons and rewards are
 * chosen by it. Retry and next stage each set a flag in `G` on the way to the lobby, while the
 * last stage offers a coming-soon notice instead.
 */
#include "panels/modes/result/adventure/PanelGameClearAdv.h"

#include "engine/ui/HotKey.h"
#include "flow/tutorial/TG.h"
#include "model/G.h"
#include "model/PlimboUtil.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/Reading.h"
#include "panels/modes/world/notices/PanelUpdateSoon.h"
#include "play/Game.h"
#include "scenes/SceneChanger.h"
#include "ui/PopupControl.h"

namespace {

std::vector<DReward> RewardsIn(const Dict& json, std::string_view key) {
    return Reading::ReadOr(json, key, std::vector<DReward>());
}

bool IsLastStageOf(int chapter) {
    return G.LOBBY_ADV->stage->id == PlimboUtil::GetFinalStageID(chapter);
}

}  // namespace

void PanelGameClearAdv::Init(const Dict& json) {
    // The reply is copied into the callback because it runs later, when the caller's reference may
    // be gone.
    StartTweenDelay([this, json] { Fill(json); });
}

void PanelGameClearAdv::Close() {
    // While the crazy notice is up, closing dismisses only the notice and lets the sequence go on;
    // the next call closes the panel.
    if (panelCrazyOpen && panelCrazyOpen->isWaiting()) return panelCrazyOpen->OnClick_Close();
    ResultHost::Close();
}

void PanelGameClearAdv::OnClick_Retry() {
    LeaveForReady(G.isAdvRetry);
}

void PanelGameClearAdv::OnClick_NextStage() {
    LeaveForReady(G.isAdvNextStage);
}

void PanelGameClearAdv::OnClick_ComingSoon() {
    AfterInterstitial({this, [] {
                           const auto panel = PopupControl::OpenPopup<PanelUpdateSoon>(TYPE_POPUP::UpdateSoon);
                           if (panel) panel->Init();
                       }});
}

void PanelGameClearAdv::InitPanel() {
    plimboView->Init();
    plimboView->SetAnimation("Clear");
    petView->Init();
    InitAct();
    ResultHost::InitPanel();
}

void PanelGameClearAdv::GoToLobby() {
    SceneChanger::ChangeIntoLobby(LobbySceneType::Stage);
}

void PanelGameClearAdv::Fill(const Dict& json) {
    G.LOBBY_ADV->stage->UpdateByJson(Reading::Section(json, "stage"));
    if (advStageRank) advStageRank->InitFromReply(json);
    InitButtons();
    // Cleared only after InitButtons has read it, so it counts for this one result.
    G.isFinalStageCleardFirst = false;

    InitRewards(json);
    if (mission) mission->Init(RewardsIn(json, "rewardMission"));
    const int openedCrazy = Reading::ReadOr(json, "crazy", 0);
    const bool hasCrazyMode = TG::IsOpen(LOCK_NAV::Crazy);
    if (panelCrazyOpen && hasCrazyMode && openedCrazy != 0) panelCrazyOpen->Init(openedCrazy);

    resultScore->Init();
    coin->Init(Game.result->coin);
    if (star) {
        star->Init();
        starGauge->Init();
    }
    if (rewardAd) rewardAd->Init(json);
    SetMood();
}

// Where there is no next stage, retry takes that button's keys, and its place too: the row closes its gaps.
void PanelGameClearAdv::InitButtons() {
    const bool isFinal = IsLastStageOf(G.LOBBY_ADV->chapterLimit);
    const bool isVeryFirst = G.isNewAdvStageOpen && G.LOBBY_ADV->stage->id == 1;
    // On the very first stage, or on the first clear of the final one, the player gets only the
    // onward button. An ordinary stage shows close, retry and next; one that opens a new chapter
    // loses retry; a repeated final stage keeps close and retry but not next.
    const bool onlyOnwards = isVeryFirst || (isFinal && G.isFinalStageCleardFirst);

    btnClose->object().SetActive(!onlyOnwards);
    btnRetry->object().SetActive(!onlyOnwards && (isFinal || !G.isNewAdvChapterOpen));
    btnRetry->onClick = {this, &PanelGameClearAdv::OnClick_Retry};
    if (const auto keys = btnRetry->object().Get<engine::HotKey>()) keys->SetEnabled(isFinal);
    btnNextStage->object().SetActive(onlyOnwards || !isFinal);
    AddClick(btnNextStage, isFinal ? &PanelGameClearAdv::OnClick_ComingSoon : &PanelGameClearAdv::OnClick_NextStage);
    if (!btnShare) return;
    btnShare->object().SetActive(!onlyOnwards);
    btnShare->Init(G.LOBBY_ADV->stage->chapterName);
}

// A first clear's present waits on the lobby's map, unless it is that of a whole chapter.
void PanelGameClearAdv::InitRewards(const Dict& json) {
    std::optional<DReward> chapterReward;
    if (const std::vector<DReward> presents = RewardsIn(json, "rewardLobby"); !presents.empty()) {
        // Tests the stage's own chapter, not `chapterLimit` as the buttons do, so the end of any
        // chapter shows its present here.
        if (IsLastStageOf(G.LOBBY_ADV->stage->chapterNo)) {
            chapterReward = presents.front();
        } else {
            G.advClearReward = MakeChecked<DReward>(presents.front());
        }
    }
    if (gameReward) gameReward->Init(RewardsIn(json, "rewardGame"), chapterReward);
}

void PanelGameClearAdv::LeaveForReady(bool& note) {
    // The flag lives in `G`, so the reference stays good after the panel is gone. It is set just
    // before the scene change, when Leave runs this callback, not at the click.
    const auto go = [&note] {
        note = true;
        SceneChanger::ChangeIntoLobbyAndOpenReady(Game.gameMode);
    };
    Leave({this, go});
}
