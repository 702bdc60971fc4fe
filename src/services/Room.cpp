/*
 * Registers the component types of the services with the engine, and hands it the static values
 * that are to be restored when a session ends.
 */
#include "Rooms.h"
#include "engine/base/Session.h"
#include "services/ads/AdTestButtons.h"
#include "services/ads/AdTicketBadge.h"
#include "services/cards/AchievementsCard.h"
#include "services/cards/CheckoutCard.h"
#include "services/cards/LeaderboardCard.h"
#include "services/cards/PageCard.h"
#include "services/cards/VideoCard.h"
#include "services/debug/DebugControl.h"
#include "services/device/ShakeDetector.h"
#include "services/device/VibrationPlayUI.h"
#include "services/permission/PermissionServiceAosListener.h"
#include "services/promotion/VideoPlayer.h"
#include "services/store/RateControl.h"

void Rooms::Services() {
    engine::RegisterComponents<AdPlimstalAmountChecker, AdPlimstalNumChangeReceiver, ButtonAdTestSuite,
                               ButtonTestAdReward, Zelkin::VibrationPlayUI>();
    engine::RegisterComponents<AchievementsCard, CheckoutCard, LeaderboardCard, PageCard, VideoCard>();
    // `DebugControl` and `ScreenShotMaker` also have a static `instance` in the list below, so
    // registration and restoring belong together for them.
    engine::RegisterComponents<Zelkin::DebugControl, Zelkin::ScreenShotMaker, Zelkin::ShakeDetector,
                               Zelkin::RateControl, VideoPlayer>();
    // Statics outlive a session, so without this a value set in one would still be there in the
    // next.
    engine::RestoreAtSessionEnd(Zelkin::VibrationControl::enabled, Zelkin::DebugControl::instance,
                                Zelkin::ScreenShotMaker::instance, PermissionServiceAosListener::instance);
}
