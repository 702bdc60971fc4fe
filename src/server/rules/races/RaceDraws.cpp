/*
 * Draws the simulated racers and the stages of the league. Members calls GetRandomRaceUser until
 * it has enough and passes along the indices drawn so far, so that RandomIndex can avoid them.
 * NextStage takes from a bag that the caller keeps between calls.
 */
#include "server/rules/races/RaceDraws.h"

#include "core/collections/ArrayExtensions.h"
#include "server/balance/Races.h"

#include <climits>

namespace RaceDraws {
namespace {

using Zelkin::MathUtil::RandomRange;

constexpr int RarestGrade = 5;
constexpr int LastSimulatedCar = 64;

int RandomUnit(const auto& stats, int lastId) {
    std::vector<int> ids;
    for (const auto& [id, stat] : stats) {
        if (id <= lastId && stat.grade < RarestGrade) ids.push_back(id);
    }
    return ArrayExtensions::Choice(ids);
}

int RandomIndex(int count, std::span<const int> except) {
    std::vector<int> taken(except.begin(), except.end());
    // Foreign indices and repeats must go, or the number of free ones would come out too small.
    std::erase_if(taken, [&](int index) { return index < 0 || index >= count; });
    std::ranges::sort(taken);
    taken.erase(std::unique(taken.begin(), taken.end()), taken.end());
    // With every index taken there would be nothing to draw from, so the exclusion is dropped and
    // repeats are allowed.
    if (std::ssize(taken) == count) taken.clear();

    // The n-th of those that are left: it moves up by one for each taken index that it meets on the way.
    int index = RandomRange(0, count - static_cast<int>(taken.size()) - 1);
    // Needs the sorted order. Of ten with 2 and 5 taken, a draw of 4 becomes 5 at the first and 6
    // at the second.
    for (int each : taken) index += each <= index;
    return index;
}

}  // namespace

int GetRandomCar(const GameTables& tables) {
    return RandomUnit(tables.CAR_STATS, LastSimulatedCar);
}

int GetRandomPet(const GameTables& tables) {
    return RandomUnit(tables.PET_STATS, INT_MAX);
}

CRaceUser GetRandomRaceUser(const GameTables& tables, std::span<const int> except) {
    const int index = RandomIndex(tables.GT.value().FakeUsersLength(), except);
    const Zelkin::Mek::CFakeUser fake = tables.GT->FakeUsers(index).value();

    CRaceUser user{index, fake.Uid(), fake.Country().value_or(""), fake.Nick().value_or("")};
    user.car = GetRandomCar(tables);
    user.pet = GetRandomPet(tables);
    user.cars = RandomRange(7, 36);
    user.pets = RandomRange(11, 90);
    user.stage = RandomRange(42, 160);
    user.stars = RandomRange(user.stage, 3 * user.stage);
    return user;
}

std::vector<CRaceUser> Members(const GameTables& tables, int count) {
    std::vector<CRaceUser> members;
    std::vector<int> drawn;
    while (std::ssize(members) < count)
        drawn.push_back(members.emplace_back(GetRandomRaceUser(tables, drawn)).dataIndex);
    return members;
}

int NextStage(std::vector<int>& bag) {
    if (bag.empty()) {
        // Refilled only when empty, so each entry comes up once before the next round, though the
        // last stage of one round can open the next.
        bag.assign(Balance::RACE_STAGES.begin(), Balance::RACE_STAGES.end());
        ListExtensions::Shuffle(bag);
    }
    const int stageId = bag.front();
    bag.erase(bag.begin());
    return stageId;
}

}  // namespace RaceDraws
