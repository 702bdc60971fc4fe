/*
 * Ties commands to the cards that the platform's services put up: video, purchase, link,
 * leaderboard and achievements. Each hands its words on to the game's own service code. The last
 * two first write scores or achievements into GameServices, so that what is shown follows from the
 * words.
 */
#include "Opener.h"
#include "core/text/Localization2.h"
#include "engine/platform/services/GameServices.h"
#include "enginekit/device/DeviceUtil.h"
#include "services/ads/AdRewardVideoUtil.h"
#include "services/social/SocialAchieveKeys.h"
#include "services/social/SocialControlBridge.h"
#include "services/store/IAPControl.h"
#include "storage/tables/Tables.h"

namespace CardOpeners {

using Words = const std::string&;

const Opener video("video", [](Words location) { AdRewardVideoUtil::Show(location, {}); });
const Opener purchase("purchase", [](Words id) { Zelkin::IAPControl::Purchase(id, {}); });
// The word is a key of Localization2; the address is looked up under it.
const Opener link("link", [](Words address) { Zelkin::DeviceUtil::OpenUrl(Localization2::Get(address)); });

const Opener leaderboard("leaderboard", [](Words stars) {
    engine::GameServices::Get().bestScores[SocialAchieveKeys::LEADER_STAR_TOTAL()] = std::stoi(stars);
    SocialControlBridge::ShowLeaderboard({});
});

const Opener achievements("achievements", [](Words earned) {
    for (const RowQuest& quest : TableQuest::instance().GetAchievements()) {
        // Only the exact word "all" earns them; any other word, or none, sets each back to 0.
        engine::GameServices::Get().achievements[quest.qid] = earned == "all" ? 1 : 0;
    }
    SocialControlBridge::ShowAchievements({});
});

}  // namespace CardOpeners
