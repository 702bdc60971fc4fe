/*
 * Turns the words of the command line into orders: options set fields, and every other word is
 * read as stages. The small readers throw on input that they cannot use, and `Parse` turns this
 * into one message with the word in question and the usage. Defaults that depend on several
 * options are settled after the last word, so the options may come in any order.
 */
#include "driver/program/Orders.h"

#include "driver/shortcut/Shortcut.h"
#include "engine/base/Text.h"

#include <thread>

namespace {

constexpr char Usage[] = R"(Usage: tools/drive [STAGES] [OPTION...]
Proves maps: those named (4, 1-10, 1,11,21), `firsts` for the first of each chapter, or all that exist.
  --ground     takes them from the proving ground, tests/maps/ground.yaml
  --as NAMES   drives them instead: exact, slowest, fastest, ace, keen, casual, novice
  --runs N     so many times each; from 100 on, the result is kept in content/maps/measured.txt
  --seed N     of the first run (1)
  --fps N      frames a second (60)
  --jobs N     runs side by side (one a core)
  --ghosts     records the runs that players race against on these race tracks, into content/ghosts
  --cars       the exact driver drives them once in every car; with --as, tells what each car changes
  --watch      shows a run in a window
  --pictures   takes some into build/drive, one `--every` so many seconds (3)
  --coach      with either: as a first play
  --by-hand    opens the stage for you)";

// Commas separate ranges and a dash separates their ends, both included: "1-3,11" gives 1, 2, 3
// and 11. A single number is its own first and last end.
std::vector<int> ReadStages(const std::string& word) {
    std::vector<int> stages;
    if (word == "firsts") {
        // Chapters have ten stages, so their first ones are 1, 11, 21 and so on; races among them
        // are left out.
        std::ranges::copy_if(Route::Ids(), std::back_inserter(stages),
                             [](int id) { return id % 10 == 1 && Shortcut::KindOf(id) != StageKind::race; });
        return stages;
    }
    for (const std::string& range : engine::Split(word, ",")) {
        const std::vector<std::string> ends = engine::Split(range, "-");
        for (int id = Value(ends.front()).AsInt(); id <= Value(ends.back()).AsInt(); ++id) stages.push_back(id);
    }
    // A range that runs backwards, such as "10-1", adds nothing. If nothing at all comes of the
    // word, it is refused, since an empty list would later mean all stages.
    if (stages.empty()) throw std::invalid_argument(word);
    return stages;
}

std::vector<Driver> ReadDrivers(const std::string& word) {
    std::vector<Driver> drivers;
    for (const std::string& name : engine::Split(word, ",")) {
        // The name has to match exactly. Drivers keep the order in which they were named, and one
        // named twice is there twice.
        const auto driver = std::ranges::find(Drivers::All, name, &Driver::name);
        if (driver == Drivers::All.end()) throw std::invalid_argument(name);
        drivers.push_back(*driver);
    }
    return drivers;
}

// Refuses zero and negative numbers, which would make no sense as runs, jobs or frames a second.
int ReadCount(const std::string& word) {
    const int count = Value(word).AsInt();
    return count > 0 ? count : throw std::invalid_argument(word);
}

}  // namespace

Orders Orders::Parse(const std::vector<std::string>& words) {
    // The library may answer 0 when it does not know the number of cores; one job is the least.
    Orders orders{.jobs = static_cast<int>(std::max(1u, std::thread::hardware_concurrency()))};
    // Words are taken from left to right. Stages from several words add up, while of two options
    // that set the same field, such as `--watch` and `--cars`, the later one wins.
    for (size_t i = 0; i < words.size(); ++i) {
        const std::string& word = words[i];
        // Thrown outside the `try`, so the usage appears without the complaint about a word.
        if (word == "--help") throw std::runtime_error(Usage);
        // Moves `i` on, so the loop does not read the value as a word of its own. When the value
        // is missing, `at` throws; `word` still refers to the option, which the message then
        // names.
        const auto next = [&] { return words.at(++i); };
        try {
            // clang-format off
            if (word == "--as") orders.drivers = ReadDrivers(next());
            else if (word == "--runs") orders.runs = ReadCount(next());
            else if (word == "--seed") orders.seed = ReadCount(next());
            else if (word == "--fps") orders.framesPerSecond = ReadCount(next());
            else if (word == "--jobs") orders.jobs = ReadCount(next());
            else if (word == "--every") orders.every = Value(next()).AsDouble();
            else if (word == "--out") orders.out = next();
            else if (word == "--content") orders.content = next();
            else if (word == "--ground") orders.shelf = Route::Shelf::ground;
            else if (word == "--coach") orders.withCoach = true;
            else if (word == "--cars") orders.task = Task::cars;
            else if (word == "--ghosts") orders.task = Task::ghosts;
            else if (word == "--watch") orders.task = Task::watch;
            else if (word == "--pictures") orders.task = Task::pictures;
            else if (word == "--by-hand") orders.task = Task::byHand;
            else std::ranges::copy(ReadStages(word), std::back_inserter(orders.stages));
            // clang-format on
        } catch (const std::exception&) {
            throw std::runtime_error(fmt::format("I cannot make sense of '{}'.\n{}", word, Usage));
        }
    }
    // Waits until the loop is over, because `--ground` may follow anywhere and decides from which
    // shelf all stages are taken.
    if (orders.stages.empty()) orders.stages = Route::Ids(orders.shelf);
    // The measurements speak of the game's maps, at the usual frame rate.
    if (orders.shelf != Route::Shelf::game || orders.framesPerSecond != Orders().framesPerSecond)
        orders.content.clear();
    return orders;
}
