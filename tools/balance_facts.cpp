// Prints what the packaged tables must agree with in the server's built-in balance: one "fact<TAB>value" a line, in the
// words of the claims that tools/tables makes. The fact "text" stands once for each text that a catalogue names.

#include "model/enums/Progress.h"
#include "server/balance/Basics.h"
#include "server/balance/Quests.h"
#include "server/balance/Races.h"
#include "server/balance/Shops.h"
#include "server/balance/Units.h"

#include <fmt/format.h>

namespace {

using namespace Balance;

constexpr int ChangesAValue = 1;  // TYPE_ABILITY_ACTION
constexpr int UsedByButton = 2;   // TYPE_ABILITY_USE

// The plain case that lists of ids are built from.
std::string Word(int number) {
    return std::to_string(number);
}

/// Only what a player is told: the button fires a skill whatever its charge, and a chance of 1 or more is a certainty.
std::string Word(const CUnitSkill& skill) {
    // The general format drops needless zeros, so 0.50 is printed as 0.5.
    if (skill.t1 == ChangesAValue) return fmt::format("{} by {:g}", skill.t2, skill.p1);
    bool byButton = skill.ut == UsedByButton;
    // With rt 3, rp 5, t2 7, p1 1 and p2 4, a skill of the button reads "0 at 0 gives 7 for 4".
    // Otherwise it is "3 at 5 gives 7 for 4", and a p1 below 1 turns "gives" into "may give".
    return fmt::format("{} at {} {} {} for {}", byButton ? 0 : skill.rt, byButton ? 0 : skill.rp,
                       skill.p1 >= 1 ? "gives" : "may give", skill.t2, skill.p2);
}

// The second skill is read only if the count says that there is one.
std::string Word(const CUnitSkillSet& set) {
    return Word(set.sab1) + (set.count > 1 ? ", " + Word(set.sab2) : "");
}

// Joins the words of the elements with commas, so 3 and 1 become "3, 1". The overloads for single
// elements must be declared above: for int, a later one would not be found.
template <class T>
std::string Word(const std::vector<T>& list) {
    std::string words;
    for (const auto& one : list) words += (words.empty() ? "" : ", ") + Word(one);
    return words;
}

// Works on its own copy, so the table it came from keeps its order.
std::vector<int> Sorted(std::vector<int> ids) {
    std::ranges::sort(ids);
    return ids;
}

// Prints four facts for each group. The groups come from the first table, and at() throws if one
// of the others lacks a group, so a gap stops the tool instead of passing unnoticed.
void PrintCollections(const char* unit, const auto& groups, const auto& orders, const auto& skills,
                      const auto& prizes) {
    for (const auto& [group, members] : groups) {
        auto fact = fmt::format("{} collection {}", unit, group);
        // Members are sorted because only who belongs matters here. The next fact prints the
        // ordered table as it stands.
        fmt::print("{} members\t{}\n", fact, Word(Sorted(members)));
        fmt::print("{} order\t{}\n", fact, Word(orders.at(group)));
        fmt::print("{} skills\t{}\n", fact, Word(skills.at(group)));
        fmt::print("{} prize\t{} for {}\n", fact, prizes.at(group).rp, prizes.at(group).cond);
    }
}

void PrintKinds() {
    for (const auto& [name, number] : engine::EnumMembers<TYPE_REWARD>()) {
        // The value none is no reward and gets no line.
        if (TYPE_REWARD{number} != TYPE_REWARD::none) fmt::print("reward {}\t{}\n", name, number);
    }
    fmt::print("kinds of event\t{}\n", engine::EnumMembers<TYPE_EVENT>().size());
}

void PrintQuests() {
    // The map brings the quests of a kind together and prints the kinds in rising order, whatever
    // the order of the ids.
    std::map<QuestType, std::vector<int>> ladders;
    for (int id : QUEST_IDS()) ladders[QuestTypeOf(id).value()].push_back(id);
    for (const auto& [type, ids] : ladders) {
        fmt::print("quests of kind {}\t{}\n", static_cast<int>(type), Word(Sorted(ids)));
    }
}

void PrintLeagues() {
    // Leagues are numbered from 1 in the facts but from 0 in the tables. The number of icons sets
    // how many there are, and at() throws if there are fewer titles.
    for (size_t i = 0; i < leagueIcons.size(); ++i) {
        fmt::print("league {}\t{} {}\n", i + 1, l10nLeagueTitles.at(i), leagueIcons[i]);
    }
    // Only the rewards under key 1 are printed.
    for (const auto& [place, reward] : LEAGUE_REWARDS().at(1)) {
        fmt::print("league place {}\t{} of {}\n", place, reward.ra, static_cast<int>(reward.rt));
    }
}

void PrintShops() {
    fmt::print("cars never drawn\t{}\n", fmt::join(GIFT_CARS, ", "));
    fmt::print("pets never drawn\t{}\n", fmt::join(GIFT_PETS, ", "));
    for (const auto& [slot, weights] : GATCHA_SLOT_REWARD_WEIGHTS()) {
        // The number of weights stands for the number of entries; the weights themselves are not
        // printed.
        fmt::print("gacha slot {} entries\t{}\n", slot, weights.size());
    }
    // Products that stand alone are put into a list, so the loop below treats them like one more
    // catalogue.
    List singles{PROD_CUBE_FREE(), PROD_NO_ADS(), PROD_PACK_FREE(), PROD_PACK_BUBE_CAR(), PROD_PACK_BUBE_PET()};
    for (const List& catalogue : {PROD_COIN(), PROD_CUBE(), PROD_GATCHA(), PROD_PACK_CASH(), singles}) {
        for (const Value& product : catalogue) fmt::print("text\t{}\n", product.AsDict()["name"].AsText());
    }
}

}  // namespace

// Cars and pets go through the same printing, told apart only by the word that begins each fact.
int main() {
    fmt::print("chapters\t{} of {}\n", LAST_CHAPTER, STAGES_PER_CHAPTER);
    for (const auto& [car, skills] : CAR_SKILLS()) fmt::print("car {} skills\t{}\n", car, Word(skills));
    PrintCollections("car", CAR_GROUPS(), CAR_GROUPS_ORDERED(), CAR_GROUP_SKILLS(), CAR_GROUP_REWARDS());
    PrintCollections("pet", PET_GROUPS(), PET_GROUPS_ORDERED(), PET_GROUP_SKILLS(), PET_GROUP_REWARDS());
    PrintKinds();
    PrintQuests();
    PrintLeagues();
    PrintShops();
}
