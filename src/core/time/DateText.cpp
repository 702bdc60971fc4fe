#include "core/time/DateText.h"

#include "engine/base/Errors.h"
#include "engine/base/Text.h"

#include <fmt/core.h>

#include <algorithm>

namespace DateText {
namespace {

using namespace std::chrono;

struct Parts {
    int year = 1970, month = 1, day = 1, hour = 0, minute = 0, second = 0;
};

struct Field {
    std::string_view mark;  // as long as the field has digits
    int Parts::*part;
};

constexpr Field Fields[] = {{"yyyy", &Parts::year}, {"yy", &Parts::year},   {"MM", &Parts::month}, {"dd", &Parts::day},
                            {"HH", &Parts::hour},   {"mm", &Parts::minute}, {"ss", &Parts::second}};
constexpr std::string_view OffsetMark = "zzz";

const Field* FieldAt(std::string_view pattern) {
    auto found = std::ranges::find_if(Fields, [&](const Field& field) { return pattern.starts_with(field.mark); });
    return found == std::end(Fields) ? nullptr : found;
}

/// Eats a text from the left and remembers whether everything was as expected.
struct Reader {
    int Number(size_t length) {
        std::string_view digits = rest.substr(0, length);
        rest.remove_prefix(digits.size());
        fits &= digits.size() == length && digits.find_first_not_of("0123456789") == digits.npos;
        return fits ? *engine::ParseInt(digits) : 0;
    }

    void Expect(char character) {
        fits &= rest.starts_with(character);
        if (fits) rest.remove_prefix(1);
    }

    minutes Offset() {
        bool behind = rest.starts_with('-');
        Expect(behind ? '-' : '+');
        minutes offset = hours(Number(2));
        Expect(':');
        offset += minutes(Number(2));
        return behind ? -offset : offset;
    }

    std::string_view rest;
    bool fits = true;
};

}  // namespace

std::string Write(DateTime date, std::string_view pattern) {
    year_month_day day(floor<days>(date));
    auto second = static_cast<int>(floor<seconds>(date - floor<days>(date)).count());
    Parts parts{int(day.year()), int(unsigned(day.month())), int(unsigned(day.day())),
                second / 3600,   second / 60 % 60,           second % 60};

    std::string text;
    while (!pattern.empty()) {
        if (const Field* field = FieldAt(pattern)) {
            int number = parts.*field->part;
            text += fmt::format("{:0{}}", field->mark == "yy" ? number % 100 : number, field->mark.size());
            pattern.remove_prefix(field->mark.size());
        } else if (pattern.starts_with(OffsetMark)) {
            text += "+00:00";
            pattern.remove_prefix(OffsetMark.size());
        } else {
            text += pattern[0];
            pattern.remove_prefix(1);
        }
    }
    return text;
}

DateTime Read(std::string_view text, std::string_view pattern) {
    Reader reader{text};
    Parts parts;
    minutes offset{0};
    for (std::string_view rest = pattern; !rest.empty();) {
        if (const Field* field = FieldAt(rest)) {
            parts.*field->part = reader.Number(field->mark.size()) + (field->mark == "yy" ? 2000 : 0);
            rest.remove_prefix(field->mark.size());
        } else if (rest.starts_with(OffsetMark)) {
            offset = reader.Offset();
            rest.remove_prefix(OffsetMark.size());
        } else {
            reader.Expect(rest[0]);
            rest.remove_prefix(1);
        }
    }

    year_month_day day = year(parts.year) / parts.month / parts.day;
    bool exists = day.ok() && parts.hour < 24 && parts.minute < 60 && parts.second < 60;
    if (!reader.fits || !reader.rest.empty() || !exists) {
        throw engine::FormatError(fmt::format("'{}' is no date of the form '{}'", text, pattern));
    }
    return sys_days(day) + hours(parts.hour) + minutes(parts.minute) + seconds(parts.second) - offset;
}

}  // namespace DateText
