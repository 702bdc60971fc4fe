#include "Rooms.h"
#include "panels/system/PanelLogin.h"
#include "panels/system/PanelUpdate.h"
#include "panels/system/account/AccountNotices.h"
#include "panels/system/consent/PanelAgreement.h"
#include "panels/system/consent/PanelAgreementPush.h"
#include "panels/system/notices/SmallNotices.h"

void Rooms::SystemPanels() {
    engine::RegisterComponents<PanelUpdate, PanelLogin>();
    engine::RegisterComponents<PanelAgreement, PanelAgreementPush, PanelAgreementOK>();
    engine::RegisterComponents<PanelLoginBan, PanelLoginSanctionP, PanelLoginSanctionE, PanelLoginUnregist,
                               PanelLoginSleep, PanelLoginBanCancelDone, PanelLoginUnregistCancelDone,
                               PanelLoginSleepCancelDone>();
    engine::RegisterComponents<PanelMonthlyReward, PanelPromotionReward, PanelPromotion, PanelNormalConfirm,
                               PanelOpenExternalBrowserConfirm>();
}
