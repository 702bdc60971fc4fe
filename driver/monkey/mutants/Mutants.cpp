/*
 * Damages one source for each seed and has its reader use it in a process of its own. Try prepares
 * the game once, before the trials fork, so that each attempt begins in the same state and what
 * Give changes in the game is gone with its process. An attempt passes when whatever is thrown,
 * and the first complaint in the log, match the reader's place.
 */
#include "driver/monkey/mutants/Mutants.h"

#include "Boot.h"
#include "driver/monkey/mutants/Mutation.h"
#include "driver/monkey/mutants/Readers.h"
#include "engine/Frame.h"
#include "engine/assets/Package.h"
#include "engine/base/Log.h"

#include <fstream>

namespace {

// Laid over the package, and kept beside the log of an attempt that fails.
void Give(const Reader& reader, const std::string& source, const std::filesystem::path& folder, engine::Random& dice) {
    // A source is the name of a file in the package or, where none is found, the text itself.
    const std::optional<std::string> sound = engine::Package::Read(source);
    const std::string text = Mutate(sound ? *sound : source, reader.separators, dice);
    const std::filesystem::path file = folder / (sound ? source : "text");
    std::filesystem::create_directories(file.parent_path());
    std::ofstream(file, std::ios::binary) << text;
    engine::Package::AddFolder(folder);

    std::vector<std::string> complaints;
    engine::Log::AddHook([&](engine::Log::Level level, const std::string& line) {
        if (level != engine::Log::Level::info) complaints.push_back(line);
    });
    fmt::print("{}\n", source.substr(0, source.find('\n')));
    try {
        reader.read(source, text, dice);
    } catch (const std::exception& error) {
        // A complaint that names its place is what is asked for. Anything else goes on and fails
        // the attempt.
        if (!std::regex_search(error.what(), reader.place)) throw;
    }
    // What follows from the first mistake may be told in any way.
    if (!complaints.empty() && !std::regex_search(complaints.front(), reader.place)) {
        throw std::runtime_error("this does not say where it is: " + complaints.front());
    }
    std::filesystem::remove_all(folder);
}

}  // namespace

std::vector<std::string> Mutants::Kinds() {
    std::vector<std::string> names;
    for (const Reader& reader : Readers()) names.push_back(reader.name);
    return names;
}

int Mutants::Try(const std::string& kind, Trials trials, int firstSeed, int count) {
    // The kind has to be one of Kinds().
    const Reader& reader = *std::ranges::find(Readers(), kind, &Reader::name);
    trials.name = kind;
    engine::Log::PrintFrom(engine::Log::Level::warning);
    reader.prepare();
    const std::vector<std::string> sources = reader.sources();
    const int failed = trials.Run(firstSeed, count, [&](int seed) {
        // The source, the damage and the play are drawn from the same dice one after the other, so
        // a draw added in between changes what the later ones give for a known seed.
        engine::Random dice(seed);
        Give(reader, sources.at(dice.Int(0, static_cast<int>(sources.size()))),
             trials.out / fmt::format("{}-{}", kind, seed), dice);
    });
    engine::EndSession();
    return failed;
}
