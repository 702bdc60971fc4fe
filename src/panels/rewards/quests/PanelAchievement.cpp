/*
 * Asks the server for the quests when the panel opens and passes them, completed from the quest
 * table, to the list. The loading popup goes up with the request and comes down in
 * `OnAchievementInfo`, which success and failure both reach.
 */
#include "panels/rewards/quests/PanelAchievement.h"

#include "model/DRequestParam.h"
#include "model/settings/UserStorage.h"
#include "server/GSApi.h"
#include "storage/tables/Tables.h"
#include "ui/PopupControl.h"

void PanelAchievement::InitPanel() {
    autoStartTween = false;
    AddClick(btnClose, &PanelAchievement::Close);
    Listen(PlimboEventType::ERROR_ACHIEVEMENT_REWARD, &PanelAchievement::OnErrorAchievementReward);
    BasePanel::InitPanel();
    StartTweenDelay([this] { RequestAchievementInfo(); });
}

void PanelAchievement::RequestAchievementInfo() {
    const auto onReply = [this](const Dict& reply) {
        // The reply may arrive while the panel is still moving in, so its handling waits for the
        // end of the tween.
        DoAfterTweenCompleted([this, reply] { OnAchievementInfo(reply); });
    };
    // An empty reply has no "items", and so an error closes the panel.
    const auto onError = [onReply](TYPE_ERROR_MSG) { onReply({}); };
    DRequestParam rp;
    rp.Add("cq", UserStorage::Game::closedQuests().empty() ? "1" : "");
    PopupControl::ToggleMiniLoadingPopup(true);
    GSApi::impl().GetQuestProgress(rp, {this, onReply}, {this, onError});
}

void PanelAchievement::OnAchievementInfo(const Dict& reply) {
    PopupControl::ToggleMiniLoadingPopup(false);
    if (!reply.Has("items")) return Close();

    std::vector<DQuest> quests;
    for (const Value& item : reply["items"].AsList()) quests.emplace_back(item.AsDict());
    TableQuest::instance().InjectInfo(quests);
    achievementList->Init(std::move(quests));
}
