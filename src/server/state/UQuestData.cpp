/*
 * Turns a quest type into a pointer to one of five counter members, so that reading and raising a
 * score share one mapping, and finds a shown quest by a linear search for its id.
 */
#include "server/state/UQuestData.h"

#include "server/state/Counting.h"

namespace {

int UQuestData::*CounterOf(QuestType type) {
    switch (type) {
        case QuestType::starTotal: return &UQuestData::progStarTotal;
        case QuestType::advClear: return &UQuestData::progAdvClear;
        case QuestType::craClear: return &UQuestData::progCraClear;
        case QuestType::unitCarGet: return &UQuestData::progUnitCarGet;
        case QuestType::unitPetGet: return &UQuestData::progUnitPetGet;
    }
    return nullptr;
}

}  // namespace

int UQuestData::GetScore(QuestType type) const {
    const auto counter = CounterOf(type);
    return counter ? this->*counter : 0;
}

int UQuestData::IncrScore(QuestType type, int amount) {
    // A type without a counter changes nothing, and the call then returns 0.
    if (const auto counter = CounterOf(type)) this->*counter = ClampedSum(this->*counter, amount);
    return GetScore(type);
}

UQuestStatusData* UQuestData::GetStatus(int questId) {
    const auto found = std::ranges::find(items, questId, &UQuestStatusData::id);
    // Points into the vector's own storage, so adding to `items` may leave it dangling.
    return found == items.end() ? nullptr : &*found;
}
