/*
 * Registers the components of the reward panels with the engine, in one function that groups them
 * by area: item cards, confirmations, chests and clear rewards, the wheel, the pots, attendance
 * and achievements.
 */
#include "Rooms.h"
#include "panels/rewards/attendance/EventButton.h"
#include "panels/rewards/attendance/ItemEvent.h"
#include "panels/rewards/attendance/PanelEvent.h"
#include "panels/rewards/card/ItemInfoParts.h"
#include "panels/rewards/card/ItemRewardAct.h"
#include "panels/rewards/card/PanelItemInfo.h"
#include "panels/rewards/confirm/ChestPanels.h"
#include "panels/rewards/confirm/ChestReveal.h"
#include "panels/rewards/confirm/PanelTournamentRewardConfirm.h"
#include "panels/rewards/confirm/RewardPanels.h"
#include "panels/rewards/pots/PanelSkillRewardItem.h"
#include "panels/rewards/pots/SkillIconControl.h"
#include "panels/rewards/quests/PanelAchievement.h"
#include "panels/rewards/wheel/PanelRewardSpin.h"

// The classes are passed as template arguments, so each name needs its header among the includes
// above. A new component of these panels is added by naming it in the list of its group.
void Rooms::Rewards() {
    using engine::RegisterComponents;
    RegisterComponents<ItemInfo, ItemTitle, ItemImage, ItemIcon, ItemGrade, ItemDesc, ItemZoom, ItemSkill>();
    RegisterComponents<PanelItemInfo, ItemRewardAct, ItemRewardActControl, WidReward>();
    RegisterComponents<PanelAchievementReward, PanelAdRewardConfirm, PanelEventRewardConfirm, PanelMsgReward,
                       PanelSpinRewardConfirm, PanelRaceClearReward, PanelCrazyRewardPreview, PanelLevelUp,
                       PanelWatchAdResult>();
    RegisterComponents<ChestReveal, PanelAdvClearReward, PanelRac5ClearReward, PanelAdvChapterClearReward,
                       PanelCrazyRewardView, PanelTournamentRewardConfirm>();
    // The wheel's panel is registered along with its item and its sound player, as each is a
    // component of its own.
    RegisterComponents<PanelRewardSpin, ItemSpinWheel, SpinArrowHitSoundPlayer>();
    RegisterComponents<PanelSkillRewardItem, SkillIconControl>();
    RegisterComponents<PanelEvent, ItemEvent, EventButton>();
    RegisterComponents<PanelAchievement, AchievementList, ItemAchievementList>();
}
