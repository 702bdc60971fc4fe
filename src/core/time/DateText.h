// Dates written and read by a pattern of "yyyy", "yy", "MM", "dd", "HH", "mm", "ss" and "zzz" (an offset such as
// "+09:00"). Every other character stands for itself.
#pragma once

#include <chrono>
#include <string>
#include <string_view>

/// A date with its time of day, in UTC.
using DateTime = std::chrono::sys_time<std::chrono::microseconds>;

namespace DateText {

std::string Write(DateTime date, std::string_view pattern);

/// Throws `FormatError` unless the whole text fits the pattern and names a real date.
DateTime Read(std::string_view text, std::string_view pattern);

}  // namespace DateText
