/*
 * Registers with the engine the component types behind the settings screens: the host panel and
 * its sections, the language list, the choice between local and cloud data, the account popups,
 * and the nickname, coupon, web view and notice panels.
 */
#include "Rooms.h"
#include "panels/settings/PanelSetting.h"
#include "panels/settings/account/PanelSocialLoginConfirm.h"
#include "panels/settings/account/PanelUnregist.h"
#include "panels/settings/cloud/PanelSelectAccount.h"
#include "panels/settings/entry/PanelCoupon.h"
#include "panels/settings/entry/PanelNickname.h"
#include "panels/settings/language/LanguageChoice.h"
#include "panels/settings/outside/PanelNotice.h"
#include "panels/settings/outside/PanelWebViewBase.h"
#include "panels/settings/sections/AccountSetting.h"
#include "panels/settings/sections/GameSetting.h"
#include "panels/settings/sections/SupportSetting.h"
#include "ui/widgets/TabView.h"

void Rooms::Settings() {
    // The types are template arguments, so a type added to these calls needs its header included
    // above.
    engine::RegisterComponents<PanelSetting, GameSetting, AccountSetting, SupportSetting>();
    engine::RegisterComponents<LanguageButton, PanelLanguageSelection, LanguageList, ItemLanguageList>();
    engine::RegisterComponents<PanelSelectAccount, PanelSelectAccountConfirm>();
    engine::RegisterComponents<PanelSocialLoginConfirm, PanelUnregist, PanelUnregistDone>();
    engine::RegisterComponents<PanelNickname, PanelCoupon, PanelWebViewBase, PanelNotice>();
}
