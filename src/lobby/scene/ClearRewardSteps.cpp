#include "lobby/scene/ClearRewardSteps.h"

#include "flow/tutorial/TG.h"
#include "lobby/openers/PanelReviewInduction.h"
#include "lobby/scene/SceneLobby.h"
#include "lobby/stagemap/LobbyStageMgr.h"
#include "model/G.h"
#include "model/PlimboUtil.h"
#include "model/records/DUserMe.h"
#include "model/settings/UserStorage.h"
#include "panels/rewards/confirm/ChestPanels.h"
#include "ui/PopupControl.h"

namespace ClearRewardSteps {
namespace {

using OnTaken = Delegate<void(Ref<BasePanel> panel)>;

/// The panel is still open for `onTaken`, which comes once, however often the player taps.
void OpenPresent(SceneLobby& lobby, OnTaken onTaken) {
    lobby.StageMgr->PlayAct_AdvClearReward([onTaken] {
        const auto panel = PopupControl::OpenPopup<PanelAdvClearReward>(TYPE_POPUP::advClearReward);
        panel->Init(*G.advClearReward);
        panel->onClickClose = [onTaken, panel] {
            if (std::exchange(G.advClearReward, nullptr)) onTaken(panel);
        };
    });
}

void AskForReview(Action next) {
    const int cleared = G.ME->finalClearedStageId;
    const bool isDue = cleared == TG::openReviewInduction ||
                       (cleared > TG::openReviewInduction && PanelReviewInduction::CanOpen(cleared));
    if (!isDue) return next();
    PanelReviewInduction::AddOpenedChapter(cleared);
    PopupControl::OpenPopup<PanelReviewInduction>(TYPE_POPUP::ReviewInduction)->Init(std::move(next));
}

}  // namespace

void Show(Ref<SceneLobby> lobby, Action next) {
    if (!G.advClearReward) return next();
    OpenPresent(*lobby, [lobby, next](Ref<BasePanel> panel) {
        panel->DestroyWithTween();
        lobby->StageMgr->PlayAct_FallNextRewardBox(0.3f, [next] { AskForReview(next); });
    });
}

void ShowBeforeNextChapter(Ref<SceneLobby> lobby, Action next) {
    if (!G.advClearReward) return next();
    OpenPresent(*lobby, [lobby, next](Ref<BasePanel> panel) {
        const int stageID = UserStorage::Game::lastPlacedStageId();
        lobby->CreateStageMap(PlimboUtil::GetChapterID(stageID + 1), stageID, [panel, next] {
            panel->DestroyWithTween();
            next();
        });
    });
}

}  // namespace ClearRewardSteps
