/*
 * Opens the popups met on the way into the game, such as consent, account state, permission and
 * reward, and fills them with fixed sample values. Where one class serves several popups, the word
 * names the TYPE_POPUP to open.
 */
#include "Opener.h"
#include "core/text/Localization2.h"
#include "core/time/TimeUtil.h"
#include "engine/platform/services/Phone.h"
#include "model/records/Countdown.h"
#include "panels/system/account/PanelAccountState.h"
#include "panels/system/consent/PanelAgreementPush.h"
#include "panels/system/notices/SmallNotices.h"
#include "services/permission/PermissionServiceHelper.h"
#include "ui/PopupControl.h"

namespace EntryOpeners {

using PopupControl::OpenPopup;
using Words = const std::string&;

const Opener push("push", [](Words type) {
    OpenPopup<PanelAgreementPush>(engine::ParseEnum<TYPE_POPUP>(type).value())->Init(PushType::PushNightDeny);
});

const Opener account("account", [](Words type) {
    DAccount held;
    // A span of 29 days and 20 hours, with updated as its stamp. lastLogin, in contrast, is a
    // point in time, 400 days back.
    held.expire = 29 * TimeUtil::DT_DAY + 20 * TimeUtil::DT_HOUR;
    held.updated = Countdown::Stamp();
    held.lastLogin = TimeUtil::GetTimeStamp() - 400 * TimeUtil::DT_DAY;
    OpenPopup<PanelAccountState>(engine::ParseEnum<TYPE_POPUP>(type).value())->Init(held, {});
});

const Opener normal("normalConfirm", [](Words) {
    OpenPopup<PanelNormalConfirm>(TYPE_POPUP::normalConfirm)->InitWithDesc(Localization2::Get("@AD_0255"));
});

const Opener storage("storagePermission", [](Words) {
    // Withdrawn before the request, so that a grant from earlier on does not answer it.
    engine::StoragePermission::Get().isGranted = false;
    PermissionServiceHelper::RequestPermissionForPhotoShare({}, {});
});

const Opener browser("browserConfirm", [](Words) {
    OpenPopup<PanelOpenExternalBrowserConfirm>(TYPE_POPUP::openExternalBrowserConfirm)
        ->Init(Localization2::Get("@LINK_TOS"), "", "");
});

const Opener monthly("monthlyReward", [](Words) {
    DReward reward;
    // Only the amount is set; kind and parameter keep the defaults of DReward.
    reward.amount = 1500;
    OpenPopup<PanelMonthlyReward>(TYPE_POPUP::monthlyReward)->Init(reward);
});

}  // namespace EntryOpeners
