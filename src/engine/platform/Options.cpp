/*
 * One table drives both the parser and the help text. Each entry ties an option's name to a field
 * of `Options`, and the type of that field decides whether a value must follow. `Parse` stops with
 * a `FormatError` at the first word it cannot place.
 */
#include "engine/platform/Options.h"

#include "engine/base/Errors.h"
#include "engine/base/Text.h"
#include "engine/platform/DiskFolder.h"

#include <fmt/core.h>

#include <algorithm>
#include <variant>

namespace engine {
namespace {

using Flag = bool Options::*;
using Number = std::optional<std::int64_t> Options::*;
using Word = std::optional<std::string> Options::*;

struct Option {
    std::string_view name;
    std::string_view placeholder;
    std::variant<Flag, Number, Word> field;
    std::string_view meaning;
    // Counts for numbers only. Left at 0, it still refuses negative ones.
    std::int64_t least = 0;
};

constexpr Option AllOptions[] = {
    {"--headless", "", &Options::headless, "no window and no sound; time runs as fast as the machine allows"},
    {"--fixed-fps", "N", &Options::fixedFps, "every frame lasts 1/N seconds of a virtual clock", 1},
    {"--quit-after", "FRAMES", &Options::quitAfter, "end after that many frames", 1},
    {"--seed", "N", &Options::seed, "the same chance every time"},
    {"--data", "DIR", &Options::data, "the folder of the player's files"},
    {"--scene", "NAME", &Options::scene, "begin with this scene of content/templates/Scenes/"},
    {"--script", "FILE", &Options::script, "taps, keys, waits and pictures; see src/engine/input/Script.h"},
    {"--log-events", "", &Options::logEvents, "print each event with its frame"},
    {"--help", "", &Options::help, "this list"},
};

std::int64_t ReadNumber(const Option& option, const std::string& text) {
    std::optional<std::int64_t> number = ParseInt64(text);
    // "--quit-after 0" is refused, since its least is 1, while "--seed 0" passes.
    if (number && *number >= option.least) return *number;
    throw FormatError(fmt::format("{} takes a whole number from {} up, not '{}'", option.name, option.least, text));
}

}  // namespace

Options Options::Parse(const std::vector<std::string>& arguments) {
    Options options;
    // Every word is looked up, the first included, so the program's own name must not be among the
    // arguments.
    for (auto word = arguments.begin(); word != arguments.end(); ++word) {
        const Option* option = std::ranges::find(AllOptions, *word, &Option::name);
        if (option == std::end(AllOptions))
            throw FormatError(fmt::format("there is no option '{}'; try --help", *word));

        // Only a flag stands alone. For the others the next condition already steps on to the
        // value, whatever it looks like: "--data --help" names a folder "--help". An option given
        // twice keeps its last value.
        if (const Flag* flag = std::get_if<Flag>(&option->field)) {
            // `flag` points to a member pointer, hence the two stars: one reads the pointer, the
            // other reaches the field.
            options.** flag = true;
        } else if (++word == arguments.end()) {
            throw FormatError(fmt::format("{} needs {}", option->name, option->placeholder));
        } else if (const Number* number = std::get_if<Number>(&option->field)) {
            options.** number = ReadNumber(*option, *word);
        } else {
            // Only a `Word` is left here, so `std::get` cannot throw. A fourth kind of field would
            // need a branch of its own above.
            options.*std::get<Word>(option->field) = *word;
        }
    }
    return options;
}

std::string Options::Help() {
    std::string help = "Usage: plimbo [OPTION...]\n\n";
    for (const Option& option : AllOptions) {
        // Name and placeholder are joined first so that the padding counts both: "--quit-after
        // FRAMES" has 19 characters and gets two spaces. A longer pair would push its meaning out
        // of the column.
        help += fmt::format("  {:<21}{}\n", fmt::format("{} {}", option.name, option.placeholder), option.meaning);
    }
    return help + fmt::format(R"(
Without --data the player's files are in {}.
With --headless or --fixed-fps nothing is kept then.
With SDL_VIDEODRIVER=offscreen the game draws without a display.
)",
                              DiskFolder::DefaultPlace().native());
}

}  // namespace engine
