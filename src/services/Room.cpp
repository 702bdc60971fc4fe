#include "Rooms.h"
#include "engine/base/Session.h"
#include "services/ads/AdTestButtons.h"
#include "services/ads/AdTicketBadge.h"
#include "services/cards/AchievementsCard.h"
#include "services/cards/CheckoutCard.h"
#include "services/cards/LeaderboardCard.h"
#include "services/cards/PageCard.h"
#include "services/cards/VideoCard.h"
#include "services/device/VibrationPlayUI.h"

void Rooms::Services() {
    engine::RegisterComponents<AdPlimstalAmountChecker, AdPlimstalNumChangeReceiver, ButtonAdTestSuite,
                               ButtonTestAdReward, Zelkin::VibrationPlayUI>();
    engine::RegisterComponents<AchievementsCard, CheckoutCard, LeaderboardCard, PageCard, VideoCard>();
    engine::RestoreAtSessionEnd(Zelkin::VibrationControl::enabled);
}
