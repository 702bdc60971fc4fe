/*
 * Checks the text layer: numbers shaped by format sections, placeholders filled from arguments of
 * many kinds, dates read and written by pattern, and repair of broken UTF-8. `ToText` shapes a
 * single value, and `Format` applies the same kind of section inside a placeholder. A faulty
 * format never throws but stays visible and leaves a complaint, whereas a faulty date throws.
 */
#include "core/text/Format.h"
#include "core/text/Utf8.h"
#include "engine/base/Errors.h"
#include "support/Testing.h"

#include <climits>
#include <cmath>

namespace {

NAMED_ENUM(Gear, low, high);

TEST(Format, SectionsShapeNumbers) {
    // Rounding may carry into a new digit, as 99.996 does, and a negative that rounds to zero
    // loses its sign. The doubles 2.5 and 3.5 go to the even neighbour. A text ignores the
    // section, and an unknown section leaves the number plain.
    const std::tuple<FormatArgument, const char*, const char*> cases[] = {
        {7, "00", "07"},
        {-5, "00", "-05"},
        {123, "00", "123"},
        {0, "0000", "0000"},
        {0, "###", ""},
        {1.5f, "0.##", "1.5"},
        {0.004f, "0.000", "0.004"},
        {7.5f, "00.00", "07.50"},
        {99.996f, "00.00", "100.00"},
        {-0.001f, "0.00", "0.00"},
        {0.00006f, "0.0000", "0.0001"},
        {2.5, "0", "2"},
        {3.5, "0", "4"},
        {0.5, "0", "0"},
        {2.675f, "0.00", "2.68"},  // in binary it lies just below the half
        {999, "N0", "999"},
        {-123456, "N0", "-123,456"},
        {LLONG_MIN, "N0", "-9,223,372,036,854,775,808"},
        {1e10f, "N0", "10,000,000,000"},
        {1234.5678, "N3", "1,234.568"},
        {1234.5678, "F1", "1234.6"},
        {1234567, "E3", "1.235E+006"},
        {999999500, "E3", "1.000E+009"},
        {0.015, "E1", "1.5E-002"},
        {NAN, "0.00", "NaN"},
        {"12", "000", "12"},
        {12, "Q", "12"},
    };
    for (const auto& [value, section, text] : cases) EXPECT_EQ(ToText(value, section), text) << section;
}

TEST(Format, FillsPlaceholdersOfEveryKind) {
    EXPECT_EQ(Format("{1} {0} {1} {{{2}}}", "a", std::string("b"), 3.f), "b a b {3}");
    // The empty optional writes nothing, so the dash is followed directly by 0.1.
    EXPECT_EQ(Format("{0}{1}{2}{3}{4}", true, Gear::high, '-', std::optional<int>(), 0.1f), "Truehigh-0.1");
    // A positive width aligns right and a negative one left. Width counts characters, so the
    // two-byte é still gets two blanks.
    EXPECT_EQ(Format("[{0,5:0.0}][{1,-3}]", 2, "é"), "[  2.0][é  ]");
    EXPECT_EQ(Format("{0:yyyy-MM-dd HH:mm}", DateTime(std::chrono::seconds(1709647629))), "2024-03-05 14:07");
    EXPECT_THAT(TakeComplaints(), testing::IsEmpty());
}

TEST(Format, ABadFormatShowsAsWrittenAndIsNamed) {
    for (std::string bad : {"{1}", "{-1}", "{", "}", "{}", "{x}", "{0,x}", "{0,99999999}"}) {
        // The sound placeholder is still filled, and the bad one costs exactly one complaint.
        EXPECT_EQ(Format("{0} " + bad, 7), "7 " + bad);
        EXPECT_EQ(TakeComplaints().size(), 1u) << bad;
    }
}

TEST(DateText, ReadsOnlyRealDatesOfTheExactForm) {
    DateTime date = DateText::Read("2024-03-01 05:30:09+09:00", "yyyy-MM-dd HH:mm:sszzz");
    // 05:30:09 at +09:00 is 20:30:09 UTC on the day before, the 29th in a leap year.
    EXPECT_EQ(DateText::Write(date, "yyMMdd HHmmss"), "240229 203009");
    EXPECT_EQ(DateText::Write(date, "HH:mmzzz"), "20:30+00:00");
    // Length, digits and calendar are all checked: 20230229 has the right form but names no real
    // day.
    for (const char* bad : {"", "2024030", "202403050", "20230229", "20241301", "2024 3 5", "+0240305"}) {
        EXPECT_THROW(DateText::Read(bad, "yyyyMMdd"), engine::FormatError) << bad;
    }
}

TEST(Utf8, RepairKeepsCharactersAndMarksTheRest) {
    EXPECT_EQ(Utf8::Repaired("plain text é 한 🚗"), "plain text é 한 🚗");
    // A stray byte and a sequence cut off by the end get one mark each.
    EXPECT_EQ(Utf8::Repaired("0123456789\xFFz\xC3"), "0123456789\uFFFDz\uFFFD");
    // These three bytes encode a surrogate, which UTF-8 forbids, and together give a single mark.
    EXPECT_EQ(Utf8::Repaired("\xED\xA0\x80"), "\uFFFD");
}

}  // namespace
