/*
 * Registers with the engine the component types of the ready, retry and share panels, one call for
 * each related group. BoosterBase and PanelKeyBase are absent because they are abstract; only the
 * classes that complete them can be created.
 */
#include "Rooms.h"
#include "panels/modes/ready/MyUnitViews.h"
#include "panels/modes/ready/NoAdsOffer.h"
#include "panels/modes/ready/PanelGameReadyControl.h"
#include "panels/modes/ready/PanelGameReadyCrazy.h"
#include "panels/modes/ready/PanelGameReadyStage.h"
#include "panels/modes/ready/boosters/BoosterBase.h"
#include "panels/modes/ready/keys/KeyPanels.h"
#include "panels/modes/retry/PanelCrazyContinue.h"
#include "panels/modes/retry/PanelGameRetry.h"
#include "panels/modes/retry/RetryButton.h"
#include "panels/modes/share/Share.h"

void Rooms::ReadyPanels() {
    engine::RegisterComponents<PanelGameReadyControl, PanelGameReadyStage, PanelGameReadyCrazy, ButtonNoAds>();
    engine::RegisterComponents<MyCharacter3DView, MyPet3DView, MyUnitName>();
    // ItemShopBoost is the slot that the three booster classes before it hold in their
    // `boostItems`, so it is registered along with them.
    engine::RegisterComponents<StageBooster, CrazyBooster, RaceBooster, ItemShopBoost>();
    engine::RegisterComponents<PanelKeyAdventure, PanelKeyCrazy, PanelKeyRace, PanelKeyPurchaseConfirm, PanelKeyAsk,
                               PanelKeyRequestConfirm, PanelKeySendConfirm>();
    engine::RegisterComponents<RetryButton, PanelGameRetry, PanelCrazyContinue>();
    engine::RegisterComponents<ShareButton, ShareImageControl, PanelSnapShotView>();
}
