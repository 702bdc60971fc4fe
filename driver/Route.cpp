/*
 * Reads a stage's way from JSON and answers where a car is on it, how far apart two places lie,
 * and which cue comes next or came last. Load builds the main route and its forks with the same
 * ReadWay, so a fork has legs and cues of its own but no id, digest or par time. The lookups rely
 * on legs and cues being sorted by `along`. Where `ringFrom` is set, the end of the way joins up
 * with that point.
 */
#include "driver/Route.h"

#include "constants/Constants.h"
#include "engine/assets/Package.h"
#include "engine/base/Json.h"

#include <filesystem>
#include <fstream>
#include <sstream>

namespace {

constexpr float HalfALane = 0.9f;  // an early turn leaves the car beside its lane for a moment
// So many blocks may a place in a ring lie behind before it counts as a lap ahead.
constexpr float BehindInARing = 3;

std::filesystem::path FolderOf(Route::Shelf shelf) {
    // The link leads to the running program, so the maps are found from any working directory.
    const std::filesystem::path built = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    return shelf == Route::Shelf::ground ? built / "ground" : built;
}

Vec3 ReadPlace(const Value& json) {
    const List& xyz = json.AsList();
    return {xyz[0].AsFloat(), xyz[1].AsFloat(), xyz[2].AsFloat()};
}

Cue ReadCue(const Dict& json) {
    const auto number = [&](const char* key) { return json.Has(key) ? json[key].AsFloat() : 0; };
    const std::string deed = json["do"].AsText();
    // `double` is a keyword in C++, so this one word of the file cannot be an enumerator's name
    // and is translated by hand.
    Cue cue{.deed = deed == "double" ? Cue::Deed::doubleJump : engine::ParseEnum<Cue::Deed>(deed).value(),
            .what = json["what"].AsText(),
            .cause = json["cause"].AsText(),
            .source = json["source"].AsText(),
            .block = json["block"].AsInt(),
            .along = number("along"),
            .second = number("second"),
            .length = number("length")};
    if (json.Has("until")) cue.until = engine::ParseEnum<Cue::Until>(json["until"].AsText()).value();
    if (json.Has("floorAt")) cue.floorAt = ReadPlace(json["floorAt"]);
    return cue;
}

Route ReadWay(const Dict& json) {
    Route way{.name = json["name"].AsText(),
              .coins = json["coins"].AsInt(),
              .flags = static_cast<int>(json["flags"].AsList().size()),
              .length = json["length"].AsFloat()};
    if (json.Has("ringFrom")) way.ringFrom = json["ringFrom"].AsFloat();
    for (const Value& each : json["legs"].AsList()) {
        const Dict& leg = each.AsDict();
        way.legs.push_back({ReadPlace(leg["at"]), leg["heading"].AsInt(), leg["along"].AsFloat()});
    }
    for (const Value& each : json["cues"].AsList()) way.cues.push_back(ReadCue(each.AsDict()));
    return way;
}

}  // namespace

std::vector<int> Route::Ids(Shelf shelf) {
    std::vector<int> ids;
    for (const auto& file : std::filesystem::directory_iterator(FolderOf(shelf) / "routes")) {
        if (file.path().extension() == ".json") ids.push_back(Value(file.path().stem().string()).AsInt());
    }
    // A directory is listed in no particular order. Sorted as numbers, 9 comes before 10.
    std::ranges::sort(ids);
    return ids;
}

Route Route::Load(int id, Shelf shelf) {
    std::ifstream file(FolderOf(shelf) / fmt::format("routes/{}.json", id));
    if (!file) throw std::runtime_error(fmt::format("stage {} has no map", id));
    const Dict json = engine::ParseJson((std::ostringstream() << file.rdbuf()).str()).AsDict();

    Route route = ReadWay(json);
    route.id = id;
    route.digest = json["digest"].AsText();
    route.parSeconds = json["parSeconds"].AsFloat();
    for (const Value& each : json["forks"].AsList()) route.forks.push_back(ReadWay(each.AsDict()));
    // Stays empty for the game's own maps, which makes OfferItsMap do nothing.
    if (shelf == Shelf::ground) route.package = FolderOf(shelf);
    return route;
}

void Route::OfferItsMap() const {
    if (!package.empty()) engine::Package::AddFolder(package);
}

// Projects the car onto each leg that has its heading and lies within HalfALane to the side, then
// takes the one with the least doubt: the overrun beyond the leg plus the way from `before`. For a
// leg from 20 to 30 and a car at 31.5, the overrun is 1.5; with `before` at 31 the doubt is 2.
std::optional<float> Route::Locate(Vec3 position, int heading, float before, float mostOverrun) const {
    const Vec3 ahead = Constants::DIRECTIONS[heading], side = glm::cross(engine::Up, ahead);
    std::optional<float> best;
    float leastDoubt = 0;
    for (size_t i = 0; i < legs.size(); ++i) {
        const Leg& leg = legs[i];
        if (leg.heading != heading || std::abs(glm::dot(position - leg.at, side)) > HalfALane) continue;
        const float along = leg.along + glm::dot(position - leg.at, ahead);
        const float end = i + 1 < legs.size() ? legs[i + 1].along : length;
        const float overrun = std::max({0.f, leg.along - along, along - end});
        if (overrun > mostOverrun) continue;
        const float doubt = overrun + std::abs(Distance(before, along));
        if (!best || doubt < leastDoubt) best = along, leastDoubt = doubt;
    }
    return best;
}

float Route::Distance(float from, float to) const {
    if (!ringFrom || std::min(from, to) < *ringFrom - BehindInARing) return to - from;
    const float lap = length - *ringFrom;
    // glm::mod never goes below 0 for a positive lap, so results run from -3 up to the lap less 3.
    // With a ring from 100 to 140, going from 138 to 102 gives mod(-33, 40) - 3 = 4 ahead, and
    // from 110 to 108 gives -2.
    return glm::mod(to - from + BehindInARing, lap) - BehindInARing;
}

float Route::StraightAhead(float from) const {
    // A place exactly on a leg's start belongs to that leg, not to the one before.
    const auto next = std::ranges::upper_bound(legs, from, {}, &Leg::along);
    return (next == legs.end() ? length : next->along) - from;
}

size_t Route::CueFrom(float along) const {
    const size_t cue = std::ranges::lower_bound(cues, along, {}, &Cue::along) - cues.begin();
    // Past the last cue of a ring the search starts again at its beginning. The strict `>` ends
    // the recursion: the second call asks for `ringFrom` itself.
    return cue == cues.size() && ringFrom && along > *ringFrom ? CueFrom(*ringFrom) : cue;
}

size_t Route::CueAfter(size_t cue) const {
    return cue + 1 == cues.size() && ringFrom ? CueFrom(*ringFrom) : cue + 1;
}

const Cue* Route::CueBehind(Place place) const {
    const std::vector<Cue>& met = Way(place.way).cues;
    const auto next = std::ranges::upper_bound(met, place.along, {}, &Cue::along);
    // A cue exactly at the place counts as behind. The pointer leads into this route's own lists,
    // so it must not outlive them.
    return next == met.begin() ? nullptr : &next[-1];
}

std::string Route::Blame(Place place) const {
    const Cue* cue = CueBehind(place);
    return cue ? fmt::format("{} (block {}) at {}", cue->what, cue->block, cue->source) : "the start";
}

std::string Route::Cause(Place place) const {
    const Cue* cue = CueBehind(place);
    return cue ? cue->cause : "start";
}
