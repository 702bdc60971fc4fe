// Time stamps (whole UTC seconds since 1970), calendar days, and the texts that show a length of time.
// "Now" is `engine::Time::Utc`. Whole seconds are rounded, halves to even; beyond 32 bits `std::overflow_error`.
#pragma once

#include "core/time/DateText.h"

#include <string>
#include <string_view>
#include <vector>

namespace Zelkin::TimeUtil {

inline constexpr DateTime UNIX_EPOCH{};
inline constexpr int DT_MINUTE = 60;
inline constexpr int DT_HOUR = 3600;
inline constexpr int DT_DAY = 86400;

DateTime UtcNow();
int GetTimeStamp();
int GetTimeStamp(DateTime date);
/// Seconds with their fraction, not milliseconds.
double GetTimeStampMS();
DateTime ConvertTimeStampToDateTime(int seconds);

/// 240305 for 5 March 2024.
int GetYYMMDD();
int GetYYMMDD(int seconds);
/// "20240305".
std::string GetYYYYMMDD();
std::string GetYYYYMMDD(int seconds);

// These two throw `FormatError`.
DateTime GetDateTimeFromYYYYMMDD(std::string_view date);
DateTime GetDateTime(std::string_view date, std::string_view format);

/// The midnight that begins the day so many days from today.
DateTime GetDay(int offsetDay);
DateTime GetTomorrow();
DateTime GetYesterday();

/// Seconds from now; negative for the past.
int GetRemain(DateTime date);
int GetTodayRemain();

/// "+09:00", "-03:30"; UTC itself is "-00:00".
std::string GetTimeZoneOffset();

/// In English, with a leading blank: " 5 minutes ago", " a day from now".
std::string ConvertTimeAgo(int seconds);

/// "02:05" or "01:02:05". Without `forcePositive` a negative time shows dashes.
std::string ConvertTime_HHMMSS(int seconds, bool forceDisplayHours = false, bool forcePositive = true);
std::string ConvertTime_HHMMSS(float seconds, bool forceDisplayHours = false);

}  // namespace Zelkin::TimeUtil

namespace TimeUtil {

using namespace Zelkin::TimeUtil;

inline constexpr DateTime unixEpoch = UNIX_EPOCH;

/// "02:05", or "01:02:05" from an hour on.
std::string ConvertTime(int sec);
std::string ConvertTime(float sec);
/// Days, rounded up.
std::string ConvertTimeToDay(int sec);
/// "01:15.50".
std::string ConvertLapTime(float sec);

/// A number and the largest unit that it exceeds, in the player's language.
std::string ConvertTimeAgo(int sec, bool withSuffix);
/// A clock up to one day, whole days above.
std::string ConvertTimeDetail(int sec);
/// `l10n` holds the keys of two formats: for hours and minutes, and for minutes alone.
std::string ConvertTimeHM_L10N(int sec, const std::vector<std::string>& l10n);

}  // namespace TimeUtil
