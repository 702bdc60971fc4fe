#include "core/time/TimeUtil.h"
#include "engine/time/Time.h"
#include "support/Testing.h"

#include <climits>

namespace {

using namespace TimeUtil;

constexpr int FifthOfMarch = 1709596800;  // 2024, midnight

void SetUtc(double seconds) {
    auto time = std::make_unique<engine::VirtualTime>();
    time->utc = seconds;
    engine::Time::Use(std::move(time));
}

TEST(TimeUtil, StampsRoundToEvenAndEndIn2038) {
    for (auto [after, whole] : {std::pair{0.4, 0}, {0.5, 0}, {0.6, 1}, {1.5, 2}}) {
        SetUtc(FifthOfMarch + after);
        EXPECT_EQ(GetTimeStamp(), FifthOfMarch + whole);
        EXPECT_EQ(GetTimeStampMS(), FifthOfMarch + after);
    }
    SetUtc(INT_MAX + 1e6);
    EXPECT_EQ(GetTimeStamp(), INT_MAX);
}

TEST(TimeUtil, TheDayTurnsAtMidnightAndNoSooner) {
    SetUtc(FifthOfMarch - 0.4);
    EXPECT_EQ(GetYYMMDD(), 240304);
    EXPECT_EQ(GetTodayRemain(), 0);
    SetUtc(FifthOfMarch);
    EXPECT_EQ(GetYYYYMMDD(), "20240305");
    EXPECT_EQ(GetTodayRemain(), DT_DAY);
    EXPECT_EQ(GetRemain(GetYesterday()), -DT_DAY);
    EXPECT_EQ(GetDay(-5), GetDateTimeFromYYYYMMDD("20240229"));
    EXPECT_EQ(GetYYMMDD(86399), 700101);
    EXPECT_EQ(GetYYYYMMDD(-1), "19691231");
}

TEST(TimeUtil, ZoneOffset) {
    const char* own = getenv("TZ");
    const std::string before = own ? own : "";
    for (auto [zone, text] : {std::pair{"UTC0", "-00:00"}, {"AAA-9", "+09:00"}, {"AAA3:30", "-03:30"}}) {
        setenv("TZ", zone, true);
        tzset();
        EXPECT_EQ(GetTimeZoneOffset(), text);
    }
    own ? setenv("TZ", before.c_str(), true) : unsetenv("TZ");
    tzset();
}

TEST(TimeUtil, Texts) {
    PutContent("l10n", "KEY\ten\n@UI_0002\td\n@UI_0003\th\n@UI_0004\tm\n@UI_0005\ts\n@HM\t{0}h {1}m\n@M\t{0} min\n");
    const std::pair<std::string, const char*> cases[] = {
        {ConvertTime(3599), "59:59"},
        {ConvertTime(360000), "100:00:00"},
        {ConvertTime(3661.9f), "01:01:01"},
        {ConvertTimeDetail(-1), "00:00"},
        {ConvertTimeDetail(86400), "24:00:00"},
        {ConvertTimeDetail(86401), "1d"},
        {ConvertTimeToDay(86400), "1"},
        {ConvertTimeToDay(86401), "2"},
        {ConvertTimeToDay(-1), "0"},
        {ConvertLapTime(75.5f), "01:15.50"},
        {ConvertLapTime(59.996f), "00:60.00"},
        {ConvertTimeAgo(-90, true), "1m후"},
        {ConvertTimeAgo(86400, true), "24h전"},
        {ConvertTimeAgo(60, false), "60s"},
        {ConvertTimeHM_L10N(3720, {"@HM", "@M"}), "1h 2m"},
        {ConvertTimeHM_L10N(3599, {"@HM", "@M"}), "59 min"},
        {Zelkin::TimeUtil::ConvertTimeAgo(7200), " about 2 hours ago"},
        {Zelkin::TimeUtil::ConvertTimeAgo(-61), " about a minute from now"},
        {Zelkin::TimeUtil::ConvertTimeAgo(0), " less than a minute ago"},
        {Zelkin::TimeUtil::ConvertTimeAgo(INT_MIN), " 24855 days from now"},
        {ConvertTime_HHMMSS(0, true, false), "00:00:00"},
        {ConvertTime_HHMMSS(-1, false, false), "--:--"},
        {ConvertTime_HHMMSS(-5), "00:-05"},
        {ConvertTime_HHMMSS(59.9f), "00:59"},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(text, expected);
}

}  // namespace
