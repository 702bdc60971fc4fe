// Dates and lengths of time as they are stored in preferences and databases.
#pragma once

#include "core/time/DateText.h"

#include <optional>

/// Counts tenths of microseconds, as the stored form does.
using TimeSpan = std::chrono::duration<std::int64_t, std::ratio<1, 10'000'000>>;

namespace TimeText {

/// "2026-01-01T12:00:00.0000000Z".
std::string Print(DateTime date);
/// "-1.02:03:04.5000000"; days and the fraction only when there are any.
std::string Print(TimeSpan span);

/// The fraction may be shorter or missing, and the "Z" an offset or missing.
std::optional<DateTime> ParseDateTime(std::string_view text);
std::optional<TimeSpan> ParseTimeSpan(std::string_view text);

}  // namespace TimeText
