#include "server/balance/Quests.h"

namespace Balance {
namespace {

using enum QuestType;

struct Run {
    int first, last;
    QuestType type;
};

constexpr Run Runs[] = {
    {1, 5, advClear},     {69, 78, advClear},     //
    {6, 9, unitCarGet},   {79, 88, unitCarGet},   //
    {10, 13, unitPetGet}, {89, 98, unitPetGet},   //
    {14, 18, craClear},   {99, 108, craClear},    //
    {39, 68, starTotal},  {132, 137, starTotal},  //
    {29, 33, starTotal},  {119, 128, starTotal},  //
    {34, 38, starTotal},  {129, 131, starTotal},
};

}  // namespace

std::vector<int> QUEST_IDS() {
    std::vector<int> ids;
    for (const Run& run : Runs) {
        for (int id = run.first; id <= run.last; ++id) ids.push_back(id);
    }
    return ids;
}

std::vector<QuestType> QUEST_ID_TYPES() {
    std::vector<QuestType> types;
    for (auto [first, last, type] : Runs) types.insert(types.end(), last - first + 1, type);
    return types;
}

std::optional<QuestType> QuestTypeOf(int questId) {
    for (auto [first, last, type] : Runs) {
        if (first <= questId && questId <= last) return type;
    }
    return std::nullopt;
}

}  // namespace Balance
