/*
 * Fills a racer's tag from the user record and tints the frame for the player's own.
 */
#include "ui/ingame/racers/WidPvpReadyUserTag.h"

#include "core/text/Format.h"
#include "model/G.h"
#include "model/records/DUserMe.h"
#include "panels/social/friends/PanelFriendInfo.h"
#include "ui/widgets/ProfilePictureSetter.h"

void WidPvpReadyUserTag::Init(const DUser& user) {
    lblName->SetText(user.name);
    lblRank->SetText(user.racRank < 1 ? "-" : ToText(user.racRank, "N0"));
    imgFrame->SetTint(user.uid == G.ME->uid ? COLOR_ME : COLOR_OTHER);
    object().Get<ProfilePictureSetter>()->Set(user);
    // The lambda keeps its own copy of the user, as a click comes long after Init.
    btnDetail->onClick.Set([user] { PanelFriendInfo::Open(user); });
}
