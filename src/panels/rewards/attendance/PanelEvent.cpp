/*
 * Fills the calendar from the cached event or from a server reply, then stamps the new days one by
 * one and opens the reward popup. Both ways pass through InitProgress, which builds the cards and
 * gathers the new ones in `earned_`, and through ProcReward, which takes them out again. Cards
 * from the cache are stamped from LazyStart, those from the server once OnEventInfo has built
 * them.
 */
#include "panels/rewards/attendance/PanelEvent.h"

#include "core/text/Format.h"
#include "core/text/Localization2.h"
#include "core/time/TimeUtil.h"
#include "model/G.h"
#include "panels/rewards/attendance/ItemEvent.h"
#include "panels/rewards/confirm/RewardPanels.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "storage/ResourceAssetProvider.h"
#include "storage/tables/Tables.h"
#include "ui/PopupControl.h"

void PanelEvent::Init(bool useCache) {
    useCache ? InitProgress() : RequestEventInfo();
    StartTweenDelay();
}

void PanelEvent::Close() {
    if (!stamping_.isRunning()) DestroyWithTween();
}

void PanelEvent::InitPanel() {
    // Init starts the tween itself, through StartTweenDelay.
    autoStartTween = false;
    BasePanel::InitPanel();
}

void PanelEvent::LazyStart() {
    BasePanel::LazyStart();
    ProcReward();
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
}

void PanelEvent::RequestEventInfo() {
    const auto onReply = [this](const Dict& reply) { DoAfterTweenCompleted([this, reply] { OnEventInfo(reply); }); };
    // A failed request counts as an empty reply, so OnEventInfo still takes the loading popup away
    // and closes the panel.
    const auto onError = [onReply](TYPE_ERROR_MSG) { onReply({}); };
    PopupControl::ToggleMiniLoadingPopup(true);
    GSApi::impl().ClaimEventRewards({this, onReply}, {this, onError});
}

void PanelEvent::OnEventInfo(const Dict& reply) {
    PopupControl::ToggleMiniLoadingPopup(false);
    if (!reply.Has("events") || reply["events"].AsList().empty()) return Close();
    G.EVENT->UpdateByJson(reply["events"].AsList()[0].AsDict());
    InitProgress();
    ProcReward();
}

void PanelEvent::InitProgress() {
    DEventList& event = *G.EVENT;
    int type = static_cast<int>(event.eventType);
    const RowEventType& row = TableEventType::instance().GetInfo(type);
    lblName->SetText(row.name());
    lblStep->SetText(Localization2::Get(Format("@AC_0033|{0}", event.step)));
    lblCond->SetText(Format("{0} × {1}", row.cond(), event.score));
    lblRemainDay->SetText(event.remainTime() < 1 ? ""
                                                 : Format("{0} [F3E52CFF]{1}[-]", Localization2::Get("@AD_0247"),
                                                          TimeUtil::ConvertTimeAgo(-event.remainTime(), false)));

    const Ref<Object> original = Zelkin::ResourceAssetProvider::Load("Scene/PanelItems/ItemEvent");
    for (const DEvent& day : event.infos) {
        const auto card = original->Instantiate(&container->object())->Get<ItemEvent>();
        card->Init(day);
        // A day that is not new gets its final look at once, since a duration of 0 skips both
        // tween and sound.
        day.isNew ? earned_.push_back(card) : card->UpdateStamp(0);
    }
    container->Reposition();
    // Comes last, because the labels and cards above are all filled from the event.
    event.Clear();
}

void PanelEvent::ProcReward() {
    // The exchange leaves `earned_` empty, so whichever of LazyStart and OnEventInfo comes second
    // starts no routine for the same cards.
    if (!earned_.empty()) stamping_ = StartRoutine(ProcReward_Internal(std::exchange(earned_, {})));
}

Routine PanelEvent::ProcReward_Internal(std::vector<Ref<ItemEvent>> cards) {
    co_await engine::Seconds(0.2);
    for (const Ref<ItemEvent>& card : cards) {
        // A stamp takes 0.35 seconds but the next follows after 0.2, so they overlap. Three cards
        // start at 0.2, 0.4 and 0.6, and the reward is claimed at 1.3.
        card->UpdateStamp(0.35f);
        co_await engine::Seconds(0.2);
    }
    co_await engine::Seconds(0.5);

    const CheckedPtr<DReward> reward = GSApi::local().ClaimEventRewards_Direct();
    if (!reward) co_return;
    if (auto panel = PopupControl::OpenPopup<PanelEventRewardConfirm>(TYPE_POPUP::eventsRewardConfirm)) {
        panel->Init(reward);
    }
}
