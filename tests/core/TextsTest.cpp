/*
 * Checks text expressions with translations, the readers for vectors, numbers and colours, and the
 * text builders. Several helpers exist twice, once in the global namespace and once under Zelkin,
 * and the tests pin down where the two agree and where they differ. The library's versions keep
 * state between calls: the loaded table, a cache of parsed vectors and a shared builder.
 */
#include "core/text/Localization2.h"
#include "core/text/StringOp.h"
#include "core/text/StringUtil.h"
#include "core/text/stringExtensions.h"
#include "support/Testing.h"

#include <thread>

namespace {

using engine::Vec2;
using engine::Vec3;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

TEST(TextExpressions, Resolve) {
    PutContent("l10n", "KEY\ten\n@A\tWin {0} coins\n@B\tHello\n@BAR\t@B|x\n");
    // One bar separates arguments and three start a new line, so "a||||b" has a second line with
    // an empty text and the unused argument b. Inserted arguments and table texts aren't resolved
    // again, which leaves "@B|x" as it stands. Eight arguments are filled in; with nine the
    // placeholder remains.
    const std::pair<const char*, const char*> cases[] = {
        {"", ""},
        {"Plain {{", "Plain {{"},
        {"@C", "@C"},
        {"@A", "Win {0} coins"},
        {"@A|@B", "Win Hello coins"},
        {"@A|x@y", "Win x@y coins"},
        {"@B|||@A|7", "Hello\nWin 7 coins"},
        {"x||y", "x"},
        {"a||||b", "a\n"},
        {"{7}|1|2|3|4|5|6|7|8", "8"},
        {"@A|1|2|3|4|5|6|7|8|9", "Win {0} coins"},
        {"@BAR", "@B|x"},
        {"@A|{0}", "Win {0} coins"},
    };
    for (auto [expression, text] : cases) EXPECT_EQ(Localization2::Get(expression), text) << expression;
    EXPECT_EQ(Localization2::Get(std::optional<std::string>()), std::nullopt);
    EXPECT_EQ(Localization2::GetTextMulti("@A|@C"), "Win @C coins");
    EXPECT_EQ(Localization2::GetTextSingle("@B") + Localization2::GetTextSingle("@C"), "Hello@C");
    EXPECT_THAT(TakeComplaints(), IsEmpty());

    // The library gives the same texts as the global helper but complains about each missing key.
    EXPECT_EQ(Zelkin::Localization2::Get("@A|@C"), "Win @C coins");
    EXPECT_EQ(Zelkin::Localization2::GetTextMulti("@A|@D"), "Win @D coins");
    EXPECT_EQ(Zelkin::Localization2::GetTextSingle("@E"), "@E");
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("@C"), HasSubstr("@D"), HasSubstr("@E")));
}

TEST(TextExpressions, TheLanguagePackReplacesTheTableOnceItIsNamed) {
    EXPECT_FALSE(Zelkin::Localization2::SetLoadFunction());
    RestartSession();
    PutContent("l10n", "KEY\ten\n@A\ttable\n");
    PutContent("pack", "KEY\ten\n@A\tpack\n");
    PutContent("settings/Localization2.yaml", "languagePackFilepath: pack");
    EXPECT_EQ(Localization2::Get("@A"), "table");
    // Naming the pack in the settings isn't enough while the table is in use; the pack is read at
    // the reload.
    Zelkin::Localization2::ReloadData();
    EXPECT_EQ(Localization2::Get("@A"), "pack");
}

TEST(VectorText, BothReadersAgree) {
    // A lone digit from 0 to 3 is a quarter turn about y, so "2" means 180 degrees. With commas,
    // empty parts are zero and a fourth part is ignored, even if it is no number.
    const std::pair<const char*, Vec3> cases[] = {{"", {}},           {"0", {}},
                                                  {"2", {0, 180, 0}}, {"2,0,0", {2, 0, 0}},
                                                  {",5,", {0, 5, 0}}, {"-3.5,1E+07,.5,x", {-3.5, 1e7, 0.5}}};
    for (auto [text, vector] : cases) {
        EXPECT_EQ(stringExtensions::ToVector3(text), vector) << text;
        EXPECT_EQ(Zelkin::StringExtension::ToVector3(text), vector) << text;
        EXPECT_EQ(Zelkin::StringExtension::ToQuaternion(text), engine::FromEuler(vector)) << text;
    }
    // The short form takes just the bare digit, so "4", "1.0" and " 1" fail, as do two parts or an
    // unreadable one.
    for (const char* bad : {"4", "1.0", " 1", "1,2", "1,x,3"}) {
        EXPECT_THROW(stringExtensions::ToVector3(bad), engine::FormatError) << bad;
        EXPECT_THROW(Zelkin::StringExtension::ToVector3(bad), engine::FormatError) << bad;
    }
    EXPECT_EQ(Zelkin::StringExtension::ToVector2("1,2"), Vec2(1, 2));
    EXPECT_EQ(Zelkin::StringExtension::ToVector2("3"), Vec2(0, 270));
}

TEST(VectorText, DefaultsFillTheGapsAndStayInTheLibrarysCache) {
    EXPECT_EQ(stringExtensions::ToVector3("", {1, 2, 3}), Vec3(1, 2, 3));
    // Once defaults are passed, a lone number is the x value and no longer a quarter turn.
    EXPECT_EQ(stringExtensions::ToVector3("2", {1, 2, 3}), Vec3(2, 2, 3));
    using Zelkin::StringExtension::ToVector3;
    EXPECT_EQ(ToVector3(",7,", {1, 2, 3}), Vec3(1, 7, 3));
    // The cache goes by the text alone, so the defaults of the call before still fill the gaps.
    EXPECT_EQ(ToVector3(",7,"), Vec3(1, 7, 3));
    EXPECT_EQ(Zelkin::StringExtension::ToVector2(",7", {1, 2}), Vec2(1, 7));
    // A hundred other texts push the entry out, so the next call parses ",7," afresh with zeros.
    for (int i = 0; i < 100; ++i) ToVector3(std::to_string(i) + ",,");
    EXPECT_EQ(ToVector3(",7,"), Vec3(0, 7, 0));
}

TEST(NumberLists, WithoutACommaEveryDigitIsANumber) {
    using namespace stringExtensions;
    // The digit-by-digit reading is for ints only; "12" as floats below stays a single number.
    EXPECT_THAT(ToIntArray("407"), ElementsAre(4, 0, 7));
    EXPECT_THAT(ToIntArray("12,-3"), ElementsAre(12, -3));
    EXPECT_THAT(ToIntArray(""), IsEmpty());
    EXPECT_THAT(ToFloatArray("12"), ElementsAre(12));
    EXPECT_THROW(ToIntArray("-1"), engine::FormatError);
    EXPECT_THROW(ToFloatArray("1,,2"), engine::FormatError);
}

TEST(Texts, ColoursAndCuts) {
    using namespace Zelkin::StringExtension;
    for (const char* red : {"#F00", "#f00f", "#FF0000", "#FF0000FF", "Red"})
        EXPECT_EQ(ToColor(red), (engine::Color{1, 0, 0, 1})) << red;
    // Unreadable colours give transparent instead of throwing.
    for (const char* bad : {"", "#", "FF0000", "#FF000", "##FF0000", "reddish"})
        EXPECT_EQ(ToColor(bad), engine::Transparent) << bad;
    // A negative count works like its positive value. Each of these letters takes three bytes in
    // UTF-8, so the cut must go by characters.
    EXPECT_EQ(Left("가나다", -2), "가나");
    EXPECT_EQ(Right("가나다", 1), "다");
    EXPECT_EQ(Right("abc", 5), "abc");
    EXPECT_EQ(EnsureNotStartWith("@@x", "@"), "@x");
}

TEST(Texts, FormattingAndJoining) {
    namespace StringUtil = Zelkin::StringUtil;
    // An empty argument list gives an empty text, not the format itself.
    EXPECT_EQ(StringUtil::Format("a", std::vector<FormatArgument>()), "");
    EXPECT_EQ(StringUtil::Format("{0}{1:00}", "a", 1), "a01");
    EXPECT_EQ(StringUtil::Concat("a", nullptr, 1.5f, true), "a1.5True");
    EXPECT_EQ(StringUtil::Concat(engine::List{"a", nullptr, 2}), "a2");
    // The separator is added only once there is some text, so the leading empty part leaves no
    // slash but the middle one does.
    EXPECT_EQ(StringUtil::Combine({"", "a", "", "b"}), "a//b");
}

TEST(StringOp, EditsByCharacters) {
    using Zelkin::StringOp;
    // Remove counts characters, not bytes: after É, which takes two bytes, it drops the four
    // letters TAPE.
    EXPECT_EQ((StringOp::i() + " étape " + 2 + ' ' + true + "  ").Trim().ToUpper().Remove(1, 4).ToString(), "É 2 TRUE");
    // Replaced text isn't searched again, or turning "a" into "aa" would never end.
    EXPECT_EQ((StringOp::i() + "Aa").ToLower().Replace("a", "aa").ToString(), "aaaa");
    EXPECT_EQ((StringOp::i() + "   ").Trim().ToString(), "   ");
    EXPECT_THROW(StringOp::i().Remove(0, 1), std::out_of_range);
    // i() empties and returns one shared builder, so the reference holds only until the next i().
    // The second builder from small() lets both texts exist at once.
    StringOp& cut = StringOp::i() + "éclair";
    cut.SetLength(2);
    EXPECT_EQ((StringOp::small() + "d" + cut).ToString(), "déc");
}

TEST(StringOp, AnotherThreadLeavesTheSharedBuilderAlone) {
    Zelkin::StringOp& shared = Zelkin::StringOp::i() + "mine";
    // Joining before the check makes sure the other thread has finished with its builder.
    std::thread([] { Zelkin::StringOp::i() + "theirs"; }).join();
    EXPECT_EQ(shared.ToString(), "mine");
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("Execute from another thread.")));
}

}  // namespace
