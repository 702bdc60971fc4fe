#include "lobby/crazymap/acts/CrazyCompleteActor.h"

#include "lobby/crazymap/acts/CharacterOnCrazyMap.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/records/DCrazyLobby.h"
#include "panels/modes/world/crazy/PanelCrazyWorld.h"
#include "panels/rewards/confirm/ChestPanels.h"
#include "ui/BlockScreen.h"

namespace {

/// The current one when all that are open have been completed.
int FindCrazyChapterIdToCreate(const DCrazyLobby& crazy) {
    const auto next = std::ranges::find(crazy.states, CrazyChapterState::Play, [](auto& each) { return each.second; });
    return next == crazy.states.end() ? crazy.id : next->first;
}

}  // namespace

void CrazyCompleteActor::Play(Ref<CharacterOnCrazyMap> character, float delay, Action onEnd) {
    character_ = character;
    onEnd_ = std::move(onEnd);
    G.ED->AddEventListener(PlimboEventType::CREATE_CRAZY_MAP, this, &CrazyCompleteActor::OnCreateCrazyMap);
    blockScreen_ = PopupControl::HoldBlockPopup();
    After(engine::Seconds(delay), {this, &CrazyCompleteActor::HopToChest});
}

void CrazyCompleteActor::HopToChest() {
    character_->MoveToRewardStage({this, &CrazyCompleteActor::OnEnd_PlayCompleteEffectAct});
}

void CrazyCompleteActor::OnEnd_PlayCompleteEffectAct() {
    blockScreen_.reset();
    rewardView_ = PopupControl::OpenPopup<PanelCrazyRewardView>(TYPE_POPUP::crazyRewardView);
    rewardView_->onClickClose = {this, &CrazyCompleteActor::OnClickClose_RewardView};
}

// The panel stays until the list covers it. However often the player taps meanwhile, the island is built once.
void CrazyCompleteActor::OnClickClose_RewardView() {
    if (!std::exchange(DCrazyLobby::completeInfo, nullptr)) return;
    G.DispatchEvent(EventCreator::RequestCreatingCrazyMap(G.LOBBY_CRA->id));
}

void CrazyCompleteActor::OnCreateCrazyMap(const EUIEvent&) {
    PopupControl::OpenPopup<PanelCrazyWorld>(TYPE_POPUP::crazyWorld)
        ->Init(FindCrazyChapterIdToCreate(*G.LOBBY_CRA), {this, &CrazyCompleteActor::OnOpenCrazyWorld});
}

void CrazyCompleteActor::OnOpenCrazyWorld() {
    if (rewardView_) rewardView_->DestroyWithoutTween();
    onEnd_();
}
