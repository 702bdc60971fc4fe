/*
 * Turns the quests into rows, claims the reward of a row and moves its ladder on. The list keeps
 * every rung in `quests_` and builds the rows anew from it through `RungsToShow`. A claim travels
 * as an event: the row sends the request, the reply dispatches the quest's id, and the list marks
 * that quest as closed and opens the reward panel.
 */
#include "panels/rewards/quests/AchievementList.h"

#include "core/text/Format.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "panels/rewards/confirm/RewardPanels.h"
#include "server/GSApi.h"
#include "ui/PopupControl.h"

#include <algorithm>

void ItemAchievementList::SetData(Data record) {
    ScrollViewItemBase::SetData(record);
    const DQuest& quest = dataAs<Entry>().info;
    // The number is padded to four digits, so type 7 gives "ach0007".
    imgAchievement->SetSpriteName(Format("ach{0:0000}", quest.questType));
    lbGoal->SetText(quest.name);
    lbRecord->SetText(Format("( {0} / {1} )", quest.score, quest.limit));
    // A score of 30 out of 40 fills 0.75 of the bar. A limit of 0 with a score of 0 counts as full
    // and never reaches the division.
    pbar->SetValue(quest.score >= quest.limit ? 1 : float(quest.score) / std::max(quest.limit, 1));
    if (quest.reward.type != TYPE_REWARD::none) widReward->Init(quest.reward);

    stateProgress->SetActive(quest.status == TYPE_QUEST_STATUS::open);
    stateReward->SetActive(quest.status == TYPE_QUEST_STATUS::clear);
    stateEnd->SetActive(quest.status == TYPE_QUEST_STATUS::close);
}

void ItemAchievementList::OnClick_Reward() {
    const int id = dataAs<Entry>().info.id;
    // The callbacks hold the id and not the row, so the answer does not depend on what the row
    // shows by then.
    const auto onReply = [id](const Dict&) {
        PopupControl::ToggleMiniLoadingPopup(false);
        G.DispatchEvent(EventCreator::SuccessAchievementReward(id));
    };
    const auto onError = [](TYPE_ERROR_MSG) {
        PopupControl::ToggleMiniLoadingPopup(false);
        G.DispatchEvent(EventCreator::ErrorAchievementReward());
    };
    DRequestParam rp;
    rp.Add("quest", id);
    PopupControl::ToggleMiniLoadingPopup(true);
    GSApi::impl().ClaimQuestRewards(rp, onReply, onError);
}

void AchievementList::Init(std::vector<DQuest> quests) {
    quests_ = std::move(quests);
    ScrollViewBase::Init("Scene/PanelItems/ItemAchievementList", MakeEntries());
}

std::vector<DQuest> AchievementList::RungsToShow(std::vector<DQuest> quests) {
    using enum TYPE_QUEST_STATUS;
    // Brings each ladder together with its lowest goal first, which the single pass below depends
    // on.
    std::ranges::stable_sort(quests, {}, [](const DQuest& quest) { return std::pair(quest.questType, quest.limit); });

    std::vector<DQuest> shown;
    for (DQuest& rung : quests) {
        if (shown.empty() || shown.back().questType != rung.questType) {
            shown.push_back(std::move(rung));
        } else if (shown.back().status == close) {
            // A claimed rung gives way to the next one. With goals of 10 (closed), 50 (clear) and
            // 100 (open), 50 replaces 10 and then stays. If all are closed, the last one remains.
            shown.back() = std::move(rung);
        }
    }
    // Claimable rungs come first, then open ones, then the rest; the stable sort keeps the order
    // of types within each group.
    const auto rank = [](const DQuest& quest) { return quest.status == clear ? 0 : quest.status == open ? 1 : 2; };
    std::ranges::stable_sort(shown, {}, rank);
    return shown;
}

void AchievementList::OnCreated() {
    if (!G.ED) return;
    G.ED->AddEventListener(PlimboEventType::SUCCESS_ACHIEVEMENT_REWARD, this,
                           &AchievementList::OnSuccessAchievementReward);
}

AchievementList::DataList AchievementList::MakeEntries() const {
    DataList entries;
    for (const DQuest& quest : RungsToShow(quests_)) {
        entries.push_back(std::make_shared<ItemAchievementList::Entry>(quest.id, quest));
    }
    return entries;
}

void AchievementList::OnSuccessAchievementReward(const EUIEvent& event) {
    const auto claimed = std::ranges::find(quests_, event.achievementID, &DQuest::id);
    if (claimed == quests_.end()) return;
    claimed->status = TYPE_QUEST_STATUS::close;

    const auto panel = PopupControl::OpenPopup<PanelAchievementReward>(TYPE_POPUP::achievementReward);
    if (!panel) return;
    panel->Init(*claimed);
    // The rows change only when the reward panel closes, and then the next rung can take the place
    // of the claimed one.
    panel->OnClosePanel = {this, [this] { SetDataList(MakeEntries()); }};
}
