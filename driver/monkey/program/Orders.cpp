/*
 * Turns the words of a command line into Orders. The kinds of mutants are asked of Mutants, so
 * that a new reader appears in the usage and can be chosen without a change here. A word that
 * makes no sense, and the wish for help too, ends in a runtime_error whose text holds the usage,
 * ready to be shown.
 */
#include "driver/monkey/program/Orders.h"

#include "driver/monkey/mutants/Mutants.h"
#include "engine/base/Value.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <stdexcept>
#include <thread>

namespace {

// A format string: the {} takes the kinds of mutants, and any other brace would have to be
// doubled.
constexpr char Usage[] = R"(Usage: tools/shake [KIND...] [OPTION...]
Shakes the game until something falls off, and says with which seed. The kinds, all but the last by themselves:
  monkeys      tap, drag and press keys on every screen
  kills        end the program at any moment, and start it again on its files
  {}
               damage what people write, and give it to its reader
  memory       a monkey that never leaves, whose memory has to stay level (in the optimised build)
Options:
  --hours N    of the game's time for the monkeys, or for each that is weighed (10)
  --seed N     the first (1)
  --count N    so many seeds
  --jobs N     side by side (one a core))";

int ReadCount(const std::string& word) {
    const int count = engine::Value(word).AsInt();
    // Refuses 0 and less. Parse catches this and names the option instead of the number.
    return count > 0 ? count : throw std::invalid_argument(word);
}

}  // namespace

Orders Orders::Parse(const std::vector<std::string>& words) {
    std::vector<std::string> all = Mutants::Kinds();
    const std::string usage = fmt::format(Usage, fmt::join(all, ", "));
    // Only after the usage is made, since that names these two itself.
    all.insert(all.begin(), {"monkeys", "kills"});

    // hardware_concurrency gives 0 when it cannot tell.
    Orders orders{.jobs = static_cast<int>(std::max(1u, std::thread::hardware_concurrency()))};
    for (size_t i = 0; i < words.size(); ++i) {
        const std::string& word = words[i];
        // Outside the try, or the catch below would call it a mistake.
        if (word == "--help") throw std::runtime_error(usage);
        // Moves i on, so that the loop does not read the value as a word. After the last word at()
        // throws, and a lone "--seed" is named as what makes no sense.
        const auto next = [&] { return words.at(++i); };
        try {
            // clang-format off
            if (word == "--hours") orders.hours = engine::Value(next()).AsDouble();
            else if (word == "--seed") orders.seed = ReadCount(next());
            else if (word == "--count") orders.count = ReadCount(next());
            else if (word == "--jobs") orders.jobs = ReadCount(next());
            else if (word == "--out") orders.out = next();
            else if (word == "memory" || std::ranges::count(all, word) > 0) orders.kinds.push_back(word);
            else throw std::invalid_argument(word);
            // clang-format on
        } catch (const std::exception&) {
            throw std::runtime_error(fmt::format("I cannot make sense of '{}'.\n{}", word, usage));
        }
    }
    // Without "memory", which has to be asked for by name.
    if (orders.kinds.empty()) orders.kinds = all;
    return orders;
}
