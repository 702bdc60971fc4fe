// The achievements that the game services have noted for the player, under the names of their quests.
#pragma once

#include "engine/ui/Label.h"
#include "services/cards/ServiceCard.h"

class AchievementsCard : public ServiceCard {
public:
    static void Show();

    static void Describe(auto& d) {
        ServiceCard::Describe(d);
        d.Field("rows", &AchievementsCard::rows);
        d.Field("emptyNote", &AchievementsCard::emptyNote);
        d.Field("lblCount", &AchievementsCard::lblCount);
    }

    Ref<Object> rows, emptyNote;
    Ref<engine::Label> lblCount;
};
