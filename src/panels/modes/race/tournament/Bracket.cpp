#include "panels/modes/race/tournament/Bracket.h"

#include "server/rules/races/TournamentRules.h"

#include <ranges>

Bracket::Bracket(const Dict& tournament, const DUser& me)
    : step_(tournament["step"].AsInt()), playersSlot_(tournament["shuffle"].AsInt()) {
    const List& users = tournament["users"].AsList();
    const List& results = tournament["results"].AsList();
    for (int slot = 0; slot <= std::ssize(users.items()); ++slot) {
        const int member = TournamentRules::MemberInSlot(slot, playersSlot_);
        if (member == TournamentRules::PlayerSlot) {
            slots_.push_back({me});
        } else {
            slots_.push_back({DUser::FromJson(users[member].AsDict()), results[member].AsInt()});
        }
    }
}

Bracket::Racers Bracket::At(int step) const {
    Racers racers = slots_;
    for (int earlier = 1; earlier < step; ++earlier) {
        Racers winners;
        for (size_t pair = 0; pair < racers.size(); pair += 2) {
            winners.push_back(racers[racers[pair].lasted(earlier + 1) ? pair : pair + 1]);
        }
        racers = std::move(winners);
    }
    return racers;
}

const DUser& Bracket::Opponent() const {
    const int groupSize = 1 << step_;
    const int first = playersSlot_ / groupSize * groupSize;
    for (int slot = first + groupSize - 1; slot >= first; --slot) {
        if (slot != playersSlot_ && slots_.at(slot).result >= 0) return slots_[slot].user;
    }
    throw std::out_of_range("nobody is left for the player to race");
}
