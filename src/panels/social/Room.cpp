/*
 * Registers the component classes of the social screens with the engine, grouped as mail, friends,
 * races, ranking, notices and promotion. The classes are template arguments, so each one must be
 * declared by a header included here.
 */
#include "Rooms.h"
#include "panels/social/friends/FriendLists.h"
#include "panels/social/friends/PanelFriendInfo.h"
#include "panels/social/mail/MessageButton.h"
#include "panels/social/mail/PanelMessage.h"
#include "panels/social/promotion/WidgetCrossPromotion.h"
#include "panels/social/races/RaceRecords.h"
#include "panels/social/races/RivalRows.h"
#include "panels/social/ranking/GameServiceButtons.h"
#include "panels/social/ranking/LeagueRows.h"

void Rooms::SocialPanels() {
    using engine::RegisterComponents;
    // Lists and their rows are separate components, so both are named.
    RegisterComponents<MessageButton, PanelMessage, MessageList, ItemMessageList>();
    RegisterComponents<PanelFriendInfo, PanelFriendList, PanelInvitationConfirm>();
    // FriendChoiceList and FriendCell are only bases and are not registered; the classes derived
    // from them are.
    RegisterComponents<MyFriendList, ItemMyFriendList, InvitationList, ItemInvitationList, ItemInvitationListSub,
                       InvitationView, ItemInvitationView, KeyAskList, ItemKeyAskList, ItemKeyAskListSub,
                       ItemSendKeyView>();
    RegisterComponents<MyRaceRecordList, ItemMyRaceRecordList, ItemPvpRecord, ItemRaceMsgList, ItemRace2FriendList>();
    RegisterComponents<ItemGlobalRankList, ItemRankRewardList, ItemTournamentUser>();
    RegisterComponents<GameSocialButton, GameSocialButton2, AccountRankButton, AccountAchieveButton>();
    // The same goes for HiddenListNotice and AnsweredListNotice, the bases of these seven.
    RegisterComponents<EmptyFriendsNotice, EmptyMyRecordNotice, EmptyRaceGlobalRankNotice, EmptyRaceMsgNotice,
                       SocialLogoutNotice, SocialLogoutNoticeMsg, SocialLogoutNoticeMyRecord>();
    RegisterComponents<WidgetCrossPromotion>();
}
