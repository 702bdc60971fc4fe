#include "storage/TimeText.h"

#include "engine/base/Errors.h"
#include "engine/base/Text.h"

#include <fmt/core.h>

namespace TimeText {
namespace {

using namespace std::chrono;

constexpr std::string_view Digits = "0123456789";

/// Cuts the fraction, its point included, out of the text. It may only stand at `place`.
TimeSpan TakeFraction(std::string& text, size_t place) {
    if (place >= text.size() || text[place] != '.') return {};
    std::string digits = text.substr(place + 1, text.find_first_not_of(Digits, place + 1) - place - 1);
    text.erase(place, digits.size() + 1);
    digits.resize(7, '0');
    return TimeSpan(*engine::ParseInt(digits));
}

std::optional<DateTime> Read(std::string_view text, std::string_view pattern) {
    try {
        return DateText::Read(text, pattern);
    } catch (const engine::FormatError&) {
        return std::nullopt;
    }
}

}  // namespace

std::string Print(DateTime date) {
    TimeSpan fraction = date - floor<seconds>(date);
    return fmt::format("{}.{:07}Z", DateText::Write(date, "yyyy-MM-ddTHH:mm:ss"), fraction.count());
}

std::string Print(TimeSpan span) {
    std::string text = span < span.zero() ? "-" : "";
    days wholeDays = abs(duration_cast<days>(span));
    TimeSpan rest = abs(span % days(1)), fraction = rest % seconds(1);
    if (wholeDays.count() > 0) text += fmt::format("{}.", wholeDays.count());
    text += DateText::Write(DateTime(floor<seconds>(rest)), "HH:mm:ss");
    if (fraction.count() > 0) text += fmt::format(".{:07}", fraction.count());
    return text;
}

std::optional<DateTime> ParseDateTime(std::string_view text) {
    std::string pattern = "yyyy-MM-ddTHH:mm:ss";
    std::string whole(text.ends_with('Z') ? text.substr(0, text.size() - 1) : text);
    TimeSpan fraction = TakeFraction(whole, pattern.size());
    if (whole.size() > pattern.size()) pattern += "zzz";
    std::optional<DateTime> date = Read(whole, pattern);
    if (date) *date += floor<DateTime::duration>(fraction);
    return date;
}

std::optional<TimeSpan> ParseTimeSpan(std::string_view text) {
    bool negative = text.starts_with('-');
    std::string clock(text.substr(negative));
    std::optional<int> wholeDays = 0;
    if (size_t point = clock.find_first_not_of(Digits); point != clock.npos && clock[point] == '.') {
        wholeDays = engine::ParseInt(clock.substr(0, point));
        clock.erase(0, point + 1);
    }
    constexpr std::string_view Pattern = "HH:mm:ss";
    TimeSpan fraction = TakeFraction(clock, Pattern.size());
    std::optional<DateTime> time = Read(clock, Pattern);
    if (!time || !wholeDays || days(*wholeDays) >= floor<days>(TimeSpan::max())) return std::nullopt;
    TimeSpan span = days(*wholeDays) + time->time_since_epoch() + fraction;
    return negative ? -span : span;
}

}  // namespace TimeText
