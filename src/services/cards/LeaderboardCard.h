// The game services' leaderboard of stars, on which the player is alone.
#pragma once

#include "core/text/Format.h"
#include "engine/platform/services/GameServices.h"
#include "engine/ui/Label.h"
#include "services/cards/ServiceCard.h"
#include "services/social/SocialAchieveKeys.h"

class LeaderboardCard : public ServiceCard {
public:
    static void Show() {
        const engine::GameServices& services = engine::GameServices::Get();
        const auto best = services.bestScores.find(SocialAchieveKeys::LEADER_STAR_TOTAL());
        LeaderboardCard& card = Open<LeaderboardCard>("Leaderboard");
        card.lblName->SetText(services.player.name);
        card.lblStars->SetText(ToText(best == services.bestScores.end() ? 0 : best->second, "N0"));
    }

    static void Describe(auto& d) {
        ServiceCard::Describe(d);
        d.Field("lblName", &LeaderboardCard::lblName);
        d.Field("lblStars", &LeaderboardCard::lblStars);
    }

    Ref<engine::Label> lblName, lblStars;
};
