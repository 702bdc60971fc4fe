/*
 * Adds up the outcomes of one driver's runs on a route, formats them as a row of a report, and
 * keeps a line for each stage and driver in a text file. The constructor does the counting, and
 * Line and KeepIn work from its results. KeepIn rewrites the whole file under a lock, so that
 * processes side by side do not lose each other's lines.
 */
#include "driver/Tally.h"

#include "engine/base/Text.h"

#include <fcntl.h>
#include <fmt/ranges.h>
#include <sys/file.h>
#include <unistd.h>

#include <fstream>
#include <sstream>

namespace {

// Stages are measured side by side.
class Turn {
public:
    // Creates a missing file but does not truncate an old one, whose lines are still to be read.
    explicit Turn(const std::filesystem::path& file) : descriptor_(open(file.c_str(), O_RDWR | O_CREAT, 0644)) {
        flock(descriptor_, LOCK_EX);
    }
    // Closing the descriptor also releases the lock.
    ~Turn() { close(descriptor_); }
    Turn(const Turn&) = delete;

private:
    int descriptor_;
};

}  // namespace

Tally::Tally(const Route& route, std::string_view driver, std::span<const Outcome> outcomes)
    : id(route.id), digest(route.digest), driver(driver), runs(static_cast<int>(outcomes.size())) {
    std::vector<float> times;
    std::map<std::string, int> deathsAt;
    int bites = 0;
    for (const Outcome& run : outcomes) {
        // Entries beyond `deaths` are mere defaults and would count as deaths at the start.
        for (Place place : std::span(run.diedAt).first(run.deaths)) {
            ++deaths;
            ++deathsAt[route.Blame(place)];
            ++causes[route.Cause(place)];
        }
        bites += run.bites;
        fevers += run.fevers;
        runsWithFever += run.fevers > 0;
        // Deaths, bites and fevers count for every run; what follows, for clears alone.
        if (!run.isCleared()) continue;
        times.push_back(run.seconds);
        tapsASecond += static_cast<float>(run.taps) / run.seconds;
        ++stars.at(run.stars);
        missions += run.wonMission;
    }
    std::ranges::sort(times);
    cleared = static_cast<int>(times.size());
    // With an even number it is the upper of the middle two: of 40, 41, 45 and 50 it takes 45.
    if (cleared > 0) seconds = times[cleared / 2], tapsASecond /= static_cast<float>(cleared);
    if (bites > 1) causes["chaser"] = bites / 2;  // two take a heart, like a fall
    for (const auto& [spot, count] : deathsAt) {
        // On a tie the spot that sorts first stays.
        if (count > deathsThere) worstSpot = spot, deathsThere = count;
    }
}

std::string Tally::Heading() {
    return "  id  driver   runs  cleared  seconds  0/1/2/3 stars  mission  fevers in runs  most died";
}

std::string Tally::Line() const {
    const std::string share = deaths > 0 ? fmt::format(": {} of {}", deathsThere, deaths) : "";
    return fmt::format("{:>4}  {:<8}{:>5}{:>9}{:>9.1f}  {:<13}{:>9}{:>16}  {}", id, driver, runs, cleared, seconds,
                       fmt::format("{}", fmt::join(stars, "/")), missions,
                       fmt::format("{} in {}", fevers, runsWithFever), worstSpot + share);
}

void Tally::KeepIn(const std::filesystem::path& file) const {
    // Taken before the reading and, being declared first, released last, after `out` has been
    // closed.
    const Turn turn(file);
    std::map<std::pair<int, std::string>, std::string> lines;
    std::ifstream old(file);
    for (std::string line; std::getline(old, line);) {
        std::pair<int, std::string> key;
        std::string itsDigest;
        // The heading's lines begin with '#', fail to parse as a number and drop out. The digest
        // is no part of the key, so a line for an older map is replaced too.
        if (std::istringstream(line) >> key.first >> itsDigest >> key.second) lines[key] = line;
    }
    std::string& line = lines[{id, driver}];
    line = fmt::format("{} {} {} {} {} {:.1f} {} {} {} {} {:.2f}", id, digest, driver, runs, cleared, seconds, stars[3],
                       missions, deaths, deathsThere, tapsASecond);
    for (const auto& [cause, count] : causes) line += fmt::format(" {}:{}", cause, count);

    std::ofstream out(file);
    out << "# Written by tools/drive: id, digest, driver, runs, cleared, median seconds, runs with three stars, with "
           "the mission,\n# deaths, deaths at the worst spot, taps a second, what the deaths came from\n";
    for (const auto& [key, line] : lines) out << line << '\n';
    if (!out.flush()) throw std::runtime_error(fmt::format("cannot write '{}'", file.string()));
}
