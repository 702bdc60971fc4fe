#include "engine/ui/Localization.h"
#include "support/Testing.h"

using namespace engine;
using testing::ElementsAre;

namespace {

constexpr std::string_view Texts =
    "KEY\ten\tko\n"
    "@HELLO\tHello\t안녕\r\n"
    "@EMPTY\tOnly English\t\n"
    "@SHORT\tNo second cell\n"
    "@ESCAPES\ta\\nb\\tc\\\\n\\x\\\n";

TEST(Localization, FallsBackToTheFirstLanguageAndThenToTheKey) {
    PutContent("l10n", Texts);
    EXPECT_EQ(Localization::language(), "en");
    EXPECT_EQ(Localization::Get("@ESCAPES"), "a\nb\tc\\n\\x\\");

    Localization::SetLanguage("ko");
    EXPECT_EQ(Localization::Get("@HELLO"), "안녕");
    EXPECT_EQ(Localization::Get("@EMPTY"), "Only English");
    EXPECT_EQ(Localization::Get("@SHORT"), "No second cell");
    EXPECT_EQ(Localization::Get("@MISSING"), "@MISSING");
    EXPECT_THAT(TakeComplaints(), testing::IsEmpty());
    Localization::Get("@MISSING", true);
    EXPECT_EQ(TakeComplaints().size(), 1);

    Localization::SetLanguage("xx");
    EXPECT_EQ(Localization::Get("@HELLO"), "Hello");
}

TEST(Localization, LoadsOnDemandAndAgainWhenMarked) {
    int loads = 0;
    Localization::SetLoadFunction([&](const std::string&) {
        ++loads;
        return std::string(Texts);
    });
    EXPECT_EQ(loads, 0);
    EXPECT_THAT(Localization::knownLanguages(), ElementsAre("en", "ko"));
    EXPECT_TRUE(Localization::Exists("@HELLO"));
    EXPECT_EQ(loads, 1);

    Localization::MarkNotLoaded();
    EXPECT_EQ(Localization::Get("@HELLO"), "Hello");
    EXPECT_EQ(loads, 2);
}

TEST(Localization, AnnouncesOnlyRealChanges) {
    int heard = 0;
    Localization::onChange().Add([&] { ++heard; });
    Localization::SetLanguage("ko");
    Localization::SetLanguage("ko");
    EXPECT_EQ(heard, 1);
}

}  // namespace
