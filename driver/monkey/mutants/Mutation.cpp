/*
 * Changes a text in one of several ways, at a field picked at random or at a single bit. All
 * choices come from the dice handed in, so the same text and the same state of the dice give the
 * same damage. The fields are looked for anew each time, as the damage before may have moved or
 * removed separators.
 */
#include "driver/monkey/mutants/Mutation.h"

#include "engine/base/Text.h"

namespace {

using engine::Random;

struct Field {
    size_t from = 0, size = 0;
};

// Picks a byte and widens it to the field around it, so long fields are hit more often. In
// "ab,cd,e" with commas, byte 4 gives from 3 and size 2, which is "cd". A byte that is a separator
// gives the field before it.
Field AnyField(const std::string& text, std::string_view separators, Random& dice) {
    const size_t at = dice.Int(0, static_cast<int>(text.size()));
    // At 0 there is nothing before, and at - 1 would wrap round and search the whole text.
    const size_t before = at == 0 ? text.npos : text.find_last_of(separators, at - 1);
    const size_t from = before == text.npos ? 0 : before + 1;
    return {from, std::min(text.find_first_of(separators, at), text.size()) - from};
}

constexpr size_t MostBytes = 900'000;  // a race database with a longer text is refused as a whole

std::string Repeat(std::string_view piece, size_t times) {
    std::string repeated;
    while (times-- > 0) repeated += piece;
    return repeated;
}

std::vector<std::string> MakeNuisances() {
    constexpr std::string_view Short =
        "|0|-1|1|0.5|7|1e39|-3e9|2147483648|1e-40|10000|nan|-inf|true|none|~|1,2,3|$1|$(name)|../../x|%s%n|\xff\xfe|'"
        "|\u2603|[]|{}|&a [*a, *a]";
    std::vector<std::string> nuisances = engine::Split(Short, "|");
    // A zero byte would end Short, so it is added here. 400 nines are more than a double can hold.
    nuisances.insert(nuisances.end(), {std::string(1, '\0'), Repeat("x", 100'000), Repeat("[", 5000),
                                       Repeat("{a: ", 5000), Repeat("9", 400)});
    return nuisances;
}

std::string Nuisance(Random& dice) {
    static const std::vector<std::string> nuisances = MakeNuisances();
    return nuisances[dice.Int(0, static_cast<int>(nuisances.size()))];
}

void MutateOnce(std::string& text, std::string_view separators, Random& dice) {
    const Field field = AnyField(text, separators, dice);
    const std::string words = text.substr(field.from, field.size);
    // The last field has no separator behind it.
    const size_t behind = std::min(field.from + field.size + 1, text.size());
    const std::string whole = text.substr(field.from, behind - field.from);  // with its separator
    // Three draws of nine bring a nuisance. Cutting off and multiplying act in only one of four of
    // their draws, so each comes once in 36.
    switch (dice.Int(0, 9)) {
        case 0:
            if (!text.empty()) text[dice.Int(0, static_cast<int>(text.size()))] ^= char(1 << dice.Int(0, 8));
            break;
        case 1: text.erase(field.from, whole.size()); break;
        case 2: text.insert(field.from, whole); break;
        case 3: {
            const Field other = AnyField(text, separators, dice);
            text.replace(field.from, field.size, text.substr(other.from, other.size));
            break;
        }
        case 4:
            if (dice.Int(0, 4) == 0) text.resize(dice.Int(0, static_cast<int>(text.size())));
            break;
        case 5:
            // 3 bytes are repeated 1000 times, 9000 bytes 99 times, so what is added stays below
            // MostBytes. The 1 avoids a division by zero when whole is empty.
            if (dice.Int(0, 4) == 0)
                text.insert(field.from, Repeat(whole, std::min<size_t>(1000, MostBytes / (whole.size() + 1))));
            break;
        default: text.replace(field.from, field.size, Nuisance(dice));
    }
}

}  // namespace

std::string Mutate(std::string text, std::string_view separators, engine::Random& dice) {
    for (int times = dice.Int(1, 5); times > 0; --times) MutateOnce(text, separators, dice);
    return text;
}
