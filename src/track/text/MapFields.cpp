/*
 * Divides a text into pieces once and converts a piece whenever it is asked for. The readings
 * fetch their piece through `Text`, which throws for an index past the end, and a piece of the
 * wrong sort ends in `Refuse`, which quotes it.
 */
#include "track/text/MapFields.h"

#include "core/text/stringExtensions.h"
#include "engine/base/Text.h"

#include <cctype>
#include <cmath>

namespace {

// Of blocks, degrees and seconds alike. Far beyond it positions no longer add up, and a fall would never end.
constexpr float LargestNumber = 10'000;

}  // namespace

MapFields::MapFields(std::string_view text, std::string_view separator) : pieces_(engine::Split(text, separator)) {}

const std::string& MapFields::Text(size_t index) const {
    if (index >= size()) throw engine::FormatError("a field is missing");
    return pieces_[index];
}

int MapFields::Integer(size_t index) const {
    const std::optional<int> number = engine::ParseInt(Text(index));
    // Refuse does not return, so the optional is only read when it has a value.
    if (!number) Refuse(index, "not a whole number");
    return *number;
}

float MapFields::Number(size_t index) const {
    const std::optional<float> number = engine::ParseFloat(Text(index));
    if (!number || !std::isfinite(*number)) Refuse(index, "not a number");
    // The limit itself passes: 10000 and -10000 are accepted.
    if (std::abs(*number) > LargestNumber) Refuse(index, "out of range");
    return *number;
}

Vec3 MapFields::Vector(size_t index) const {
    const Vec3 vector = stringExtensions::ToVector3(Text(index));
    if (!glm::all(glm::lessThanEqual(glm::abs(vector), Vec3(LargestNumber)))) Refuse(index, "out of range");  // or NaN
    return vector;
}

Vec3 MapFields::Triple(size_t first) const {
    // An empty piece counts as 0, but a missing one still throws: "5||2" gives (5, 0, 2).
    const auto part = [&](size_t index) { return Text(index).empty() ? 0 : Number(index); };
    return {part(first), part(first + 1), part(first + 2)};
}

std::vector<std::string> MapFields::Items(size_t index) const {
    return engine::Split(Text(index), ",");
}

void MapFields::Refuse(size_t index, std::string_view what) const {
    throw engine::FormatError(fmt::format("'{:.40}' is {}", Text(index), what));
}

// Only the first letter may differ: for the name "rain", "Rain" matches and "RAIN" does not.
// `name` is a copy because it is changed here.
bool MapFields::Spells(size_t index, std::string name) const {
    if (Text(index) == name) return true;
    name[0] = static_cast<char>(std::toupper(name[0]));
    return Text(index) == name;
}
