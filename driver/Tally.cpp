#include "driver/Tally.h"

#include "engine/base/Text.h"

#include <fmt/ranges.h>

#include <fstream>
#include <sstream>

namespace {

std::string WorstSpot(const Route& route, std::span<const Outcome> outcomes) {
    std::map<std::string, int> deathsAt;
    int deaths = 0;
    for (const Outcome& run : outcomes) {
        for (float along : std::span(run.diedAt).first(run.deaths)) ++deathsAt[route.Blame(along)], ++deaths;
    }
    if (deaths == 0) return "-";
    const auto worst = std::ranges::max_element(deathsAt, {}, [](const auto& spot) { return spot.second; });
    return fmt::format("{} ({} of {})", worst->first, worst->second, deaths);
}

}  // namespace

Tally::Tally(const Route& route, std::string_view driver, std::span<const Outcome> outcomes)
    : id(route.id),
      digest(route.digest),
      driver(driver),
      runs(static_cast<int>(outcomes.size())),
      worstSpot(WorstSpot(route, outcomes)) {
    std::vector<float> times;
    for (const Outcome& run : outcomes) {
        if (!run.isCleared()) continue;
        times.push_back(run.seconds);
        ++stars.at(run.stars);
        missions += run.wonMission;
    }
    std::ranges::sort(times);
    cleared = static_cast<int>(times.size());
    if (cleared > 0) seconds = times[cleared / 2];
}

std::string Tally::Heading() {
    return "  id  driver   runs  cleared  seconds  0/1/2/3 stars  mission  most died";
}

std::string Tally::Line() const {
    return fmt::format("{:>4}  {:<8}{:>5}{:>9}{:>9.1f}  {:<13}{:>9}  {}", id, driver, runs, cleared, seconds,
                       fmt::format("{}", fmt::join(stars, "/")), missions, worstSpot);
}

void Tally::KeepIn(const std::filesystem::path& file) const {
    std::map<std::pair<int, std::string>, std::string> lines;
    std::ifstream old(file);
    for (std::string line; std::getline(old, line);) {
        std::pair<int, std::string> key;
        std::string itsDigest;
        if (std::istringstream(line) >> key.first >> itsDigest >> key.second) lines[key] = line;
    }
    lines[{id, driver}] =
        fmt::format("{} {} {} {} {} {:.1f} {} {}", id, digest, driver, runs, cleared, seconds, stars[3], missions);

    std::ofstream out(file);
    out << "# Written by tools/drive: id, digest, driver, runs, cleared, median seconds, runs with three stars, with "
           "the mission\n";
    for (const auto& [key, line] : lines) out << line << '\n';
    if (!out.flush()) throw std::runtime_error(fmt::format("cannot write '{}'", file.string()));
}
