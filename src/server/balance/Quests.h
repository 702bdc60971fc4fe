// The kinds of quest, and which kind each quest id belongs to. The ladders themselves are in the game table.
#pragma once

#include <array>
#include <optional>
#include <vector>

/// What a ladder of quests counts. There is no kind 4.
enum class QuestType { starTotal = 1, advClear = 2, craClear = 3, unitCarGet = 5, unitPetGet = 6 };

namespace Balance {

/// In the order in which they are checked, and so first listed.
inline constexpr std::array QUEST_TYPES{QuestType::advClear, QuestType::unitCarGet, QuestType::unitPetGet,
                                        QuestType::craClear, QuestType::starTotal};

std::vector<int> QUEST_IDS();
/// Side by side with `QUEST_IDS`.
std::vector<QuestType> QUEST_ID_TYPES();
std::optional<QuestType> QuestTypeOf(int questId);

}  // namespace Balance
