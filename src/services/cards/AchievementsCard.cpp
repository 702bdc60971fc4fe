#include "services/cards/AchievementsCard.h"

#include "core/text/Format.h"
#include "core/text/Localization2.h"
#include "engine/assets/Templates.h"
#include "engine/platform/services/GameServices.h"
#include "engine/ui/Sprite.h"
#include "storage/tables/Tables.h"

void AchievementsCard::Show() {
    const std::map<std::string, double>& progress = engine::GameServices::Get().achievements;
    const std::vector<RowQuest> quests = TableQuest::instance().GetAchievements();

    AchievementsCard& card = Open<AchievementsCard>("Achievements");
    for (const RowQuest& quest : quests) {
        if (!progress.contains(quest.qid) || progress.at(quest.qid) < 1) continue;
        const Ref<Object> row = engine::Templates::Load("Cards/AchievementRow")->Instantiate(card.rows);
        row->FindChild("Icon")->Get<engine::Sprite>()->SetSpriteName(Format("ach{0:0000}", quest.questType));
        row->FindChild("Name")->Get<engine::Label>()->SetText(quest.name);
    }
    const int earned = card.rows->childCount();
    card.emptyNote->SetActive(earned == 0);
    card.lblCount->SetText(Format(Localization2::Get("@CARD_AchievementsCount"), earned, quests.size()));
}
