#include "core/time/TimeUtil.h"

#include "core/text/Format.h"
#include "engine/math/Math.h"
#include "engine/time/Time.h"
#include "engine/ui/Localization.h"

#include <climits>
#include <cmath>
#include <ctime>

namespace {

using namespace Zelkin::TimeUtil;

// From January 2038 on the clock of the game stands still, but the game goes on.
int WholeSeconds(std::chrono::microseconds time) {
    return static_cast<int>(std::clamp<std::int64_t>(round<std::chrono::seconds>(time).count(), INT_MIN, INT_MAX));
}

int DayNumber(DateTime date) {
    return std::stoi(DateText::Write(date, "yyMMdd"));
}

struct Unit {
    int seconds;
    const char* key;
    const char* one;
    const char* many;
};

constexpr Unit Day{DT_DAY, "@UI_0002", "a day", "{0} days"};
constexpr Unit Hour{DT_HOUR, "@UI_0003", "about an hour", "about {0} hours"};
constexpr Unit Minute{DT_MINUTE, "@UI_0004", "about a minute", "{0} minutes"};
constexpr Unit Second{1, "@UI_0005", "less than a minute", "less than a minute"};

/// The largest unit that the time exceeds, and how many of them it holds: exactly one hour is 60 minutes.
std::pair<Unit, std::int64_t> InLargestUnit(int seconds) {
    std::int64_t length = std::abs(std::int64_t{seconds});
    for (const Unit& unit : {Day, Hour, Minute}) {
        if (length > unit.seconds) return {unit, length / unit.seconds};
    }
    return {Second, length};
}

std::string ClockText(int hours, int minutes, int seconds, bool forceHours = false) {
    return Format(hours > 0 || forceHours ? "{0:00}:{1:00}:{2:00}" : "{1:00}:{2:00}", hours, minutes, seconds);
}

}  // namespace

namespace Zelkin::TimeUtil {

DateTime UtcNow() {
    return DateTime(std::chrono::round<DateTime::duration>(std::chrono::duration<double>(engine::Time::Utc())));
}

int GetTimeStamp() {
    return GetTimeStamp(UtcNow());
}

int GetTimeStamp(DateTime date) {
    return WholeSeconds(date - UNIX_EPOCH);
}

double GetTimeStampMS() {
    return engine::Time::Utc();
}

DateTime ConvertTimeStampToDateTime(int seconds) {
    return UNIX_EPOCH + std::chrono::seconds(seconds);
}

int GetYYMMDD() {
    return DayNumber(UtcNow());
}

int GetYYMMDD(int seconds) {
    return DayNumber(ConvertTimeStampToDateTime(seconds));
}

std::string GetYYYYMMDD() {
    return DateText::Write(UtcNow(), "yyyyMMdd");
}

std::string GetYYYYMMDD(int seconds) {
    return DateText::Write(ConvertTimeStampToDateTime(seconds), "yyyyMMdd");
}

DateTime GetDateTimeFromYYYYMMDD(std::string_view date) {
    return GetDateTime(date, "yyyyMMdd");
}

DateTime GetDateTime(std::string_view date, std::string_view format) {
    return DateText::Read(date, format);
}

DateTime GetDay(int offsetDay) {
    return std::chrono::floor<std::chrono::days>(UtcNow()) + std::chrono::days(offsetDay);
}

DateTime GetTomorrow() {
    return GetDay(1);
}

DateTime GetYesterday() {
    return GetDay(-1);
}

int GetRemain(DateTime date) {
    return WholeSeconds(date - UtcNow());
}

int GetTodayRemain() {
    return GetRemain(GetTomorrow());
}

std::string GetTimeZoneOffset() {
    auto now = static_cast<std::time_t>(engine::Time::Utc());
    std::tm local{};
    localtime_r(&now, &local);
    int minutes = engine::RoundToInt(local.tm_gmtoff / 60.0);
    return Format("{0}{1:00}:{2:00}", minutes > 0 ? '+' : '-', std::abs(minutes) / 60, std::abs(minutes) % 60);
}

std::string ConvertTimeAgo(int seconds) {
    auto [unit, count] = InLargestUnit(seconds);
    return Format(" {0} {1}", Format(count == 1 ? unit.one : unit.many, count), seconds < 0 ? "from now" : "ago");
}

std::string ConvertTime_HHMMSS(int seconds, bool forceDisplayHours, bool forcePositive) {
    if (seconds < 0 && !forcePositive) return forceDisplayHours ? "--:--:--" : "--:--";
    return ClockText(seconds / DT_HOUR, seconds / DT_MINUTE % 60, seconds % 60, forceDisplayHours);
}

std::string ConvertTime_HHMMSS(float seconds, bool forceDisplayHours) {
    return ConvertTime_HHMMSS(engine::FloorToInt(seconds), forceDisplayHours);
}

}  // namespace Zelkin::TimeUtil

namespace TimeUtil {

std::string ConvertTime(int sec) {
    return ConvertTime_HHMMSS(sec);
}

std::string ConvertTime(float sec) {
    return ClockText(engine::FloorToInt(sec / 60 / 60), engine::FloorToInt(std::fmod(sec / 60, 60.f)),
                     engine::FloorToInt(std::fmod(sec, 60.f)));
}

std::string ConvertTimeToDay(int sec) {
    return ToText(std::ceil(static_cast<double>(sec) / DT_DAY));
}

std::string ConvertLapTime(float sec) {
    return Format("{0:00}:{1:00.00}", engine::FloorToInt(sec / 60), std::fmod(sec, 60.f));
}

std::string ConvertTimeAgo(int sec, bool withSuffix) {
    auto [unit, count] = InLargestUnit(sec);
    const char* suffix = !withSuffix ? "" : sec < 0 ? "후" : "전";
    return Format("{0}{1}{2}", count, engine::Localization::Get(unit.key), suffix);
}

std::string ConvertTimeDetail(int sec) {
    return sec > DT_DAY ? ConvertTimeAgo(sec, false) : ConvertTime(std::max(sec, 0));
}

std::string ConvertTimeHM_L10N(int sec, const std::vector<std::string>& l10n) {
    if (l10n.size() < 2) throw std::out_of_range("a time in hours and minutes needs two formats");
    int hours = sec / DT_HOUR, minutes = sec / DT_MINUTE % 60;
    if (hours < 1) return Format(engine::Localization::Get(l10n[1]), minutes);
    return Format(engine::Localization::Get(l10n[0]), hours, minutes);
}

}  // namespace TimeUtil
