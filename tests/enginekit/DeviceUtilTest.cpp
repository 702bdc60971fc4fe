/*
 * Sets fields of the simulated Device and checks what the DeviceUtil functions make of them.
 * Several of these functions keep their first answer, and passing true makes them ask the device
 * again, so a test that changes a field has to ask for that recheck before it sees the change.
 * Answers that take time arrive through callbacks while frames run. Opened pages and refused
 * addresses are read from the event log and the list of complaints.
 */
#include "engine/base/EventLog.h"
#include "engine/math/Random.h"
#include "engine/platform/Device.h"
#include "enginekit/device/DeviceUtil.h"
#include "support/Testing.h"

using namespace Zelkin::DeviceUtil;
using engine::Device;
using testing::ElementsAre;

TEST(DeviceUtil, FoldsLanguages) {
    // For Chinese, the script or region inside the language outranks the country: zh_Hant_MO in CN
    // is zh-tw, and zh_Hans_HK in TW is zh-cn. The country decides only for a plain zh, where TW
    // in either case gives zh-tw and the others here zh-cn. The old code "in" becomes "id", and
    // empty stays empty.
    const std::string cases[][3] = {
        {"zh", "tw", "zh-tw"},    {"zh", "CN", "zh-cn"},         {"zh", "HK", "zh-cn"},
        {"zh_TW", "US", "zh-tw"}, {"zh_Hant_MO", "CN", "zh-tw"}, {"zh_Hans_HK", "TW", "zh-cn"},
        {"in", "ID", "id"},       {"pt_BR", "BR", "pt-br"},      {"", "", ""},
    };
    for (const auto& [language, country, folded] : cases) {
        Device::Get().language = language;
        Device::Get().country = country;
        EXPECT_EQ(GetLanguageCode(true), folded) << language << " " << country;
    }
}

TEST(DeviceUtil, KeepsTheCountryUntilARecheck) {
    EXPECT_EQ(GetCountryCode(), "US");
    // IsChina uses the country kept by the first call, so it stays false until the recheck, which
    // also turns the code into capitals.
    Device::Get().country = "cn";
    EXPECT_FALSE(IsChina());
    EXPECT_EQ(GetCountryCode(true), "CN");
    EXPECT_TRUE(IsChina());
}

TEST(DeviceUtil, KnowsTheDataProtectionCountries) {
    auto applies = [](std::string country) {
        Device::Get().country = country;
        // The answer is dropped on purpose: the call refreshes the country that IsGDPRCountry
        // reads.
        GetCountryCode(true);
        return IsGDPRCountry();
    };
    int count = 0;
    for (char first = 'A'; first <= 'Z'; ++first) {
        // The braces build a string of two letters. All 676 pairs are tried, so a country added to
        // or lost from the list changes the count.
        for (char second = 'A'; second <= 'Z'; ++second) count += applies({first, second});
    }
    EXPECT_EQ(count, 133);
    EXPECT_TRUE(applies("AD") && applies("DE") && applies("ZW"));
    EXPECT_FALSE(applies("US") || applies("") || applies("D"));
}

TEST(DeviceUtil, TheUniqueIdentifierStandsInForAMissingAdvertisingOne) {
    std::vector<std::string> answers;
    auto keep = [&](const std::string& id) { answers.push_back(id); };
    const std::string given = Device::Get().advertisingId;

    RequestAdvertisingIdentifier(keep);
    // The request has not been answered yet; that takes a frame.
    EXPECT_EQ(GetAdvertisingIdentifier(), "");
    RunFrames();
    Device::Get().advertising.outcome = engine::Outcome::refused;
    // Without the recheck the earlier answer is given at once, although the device would now
    // refuse.
    RequestAdvertisingIdentifier(keep);
    EXPECT_THAT(answers, ElementsAre(given, given));

    RequestAdvertisingIdentifier(keep, true);
    RunFrames();
    Device::Get().advertisingId.clear();
    // Clearing the id leaves the device nothing to give, and the unique identifier is passed on
    // without a frame in between.
    RequestAdvertisingIdentifier(keep, true);
    EXPECT_THAT(answers, ElementsAre(given, given, GetUniqueIdentifier(), GetUniqueIdentifier()));
    EXPECT_THAT(GetAdvertisingIdentifier(), testing::MatchesRegex("[0-9a-f]{32}"));
}

TEST(DeviceUtil, TheIdentifierOwesNothingToTheSeedAndTakesNoDraws) {
    const std::string first = GetUniqueIdentifier();
    EXPECT_EQ(GetUniqueIdentifier(), first);
    // A fresh generator and the global one start alike, so their first draws agree only if making
    // the identifier has taken none from the global one.
    EXPECT_EQ(engine::Random::Global().Bits(), engine::Random().Bits());
    RestartSession();
    // A restarted session gives a new identifier, so it cannot come from a fixed seed.
    EXPECT_NE(GetUniqueIdentifier(), first);
}

TEST(DeviceUtil, RequestsSayWhatTheyComeFrom) {
    using enum engine::Platform;
    for (const auto& [platform, code] :
         {std::pair{linuxPlayer, "8"}, {editor, "0"}, {windowsStore, "16"}, {other, "99"}}) {
        Device::Get().platform = platform;
        EXPECT_EQ(GetDeviceType(), code);
    }
    Device::Get().timeZone = "Asia/Seoul";
    EXPECT_EQ(GetTimeZoneId(true), "Asia/Seoul");

    Device::Get().program = {.packageName = "id", .label = "Name", .version = "1.2"};
    EXPECT_EQ(GetApplicationID() + GetApplicationName() + GetApplicationVersion(), "idName1.2");
    Device::Get().otherPackages = {"friend"};
    EXPECT_TRUE(IsInstalled("friend"));
    EXPECT_FALSE(IsInstalled("stranger"));
}

TEST(DeviceUtil, OpensStorePagesButNoFiles) {
    std::vector<std::string> events;
    engine::EventLog::Get().onEvent.Add([&](const std::string& event) { events.push_back(event); });
    // The id is percent-encoded, so its & cannot start another parameter of the address.
    OpenMarket("a b&c");
    OpenMarket();
    OpenMarketForReview();
    // None of these may appear among the events as opened. Four complaints come of the five
    // addresses, so one is turned down in silence.
    for (const char* url : {"", "file:///etc/passwd", "--help", "/bin/sh", "mailto:a@b.test"}) OpenUrl(url);
    const std::string own = "open market://details?id=example.plimbo";
    EXPECT_THAT(events, ElementsAre("open market://details?id=a%20b%26c", own, own));
    EXPECT_EQ(TakeComplaints().size(), 4u);
}

TEST(DeviceUtil, CopiesToTheClipboard) {
    SetClipboard("User#abc");
    EXPECT_EQ(Device::Get().clipboard, "User#abc");
}

TEST(DeviceUtil, ParsesStackTraces) {
    // Lines that match no known form are skipped, as is C.Go, which has no location. In the second
    // case B.Go names a file and line just as in the first, yet comes out as L0 with the class in
    // place of the file: the form is settled for the whole trace, not line by line.
    const std::pair<std::string, std::string> cases[] = {
        {"A.Foo.Bar (int a) (at src/Foo.cs:42)\nnoise\nB.Go () (at c:\\x\\B.cs:7)\nC.Go ()\n",
         "<Foo.cs, L42> A.Foo:: Bar\n<B.cs, L7> B:: Go\n"},
        {"  at Foo.Bar()\nB.Go () (at x/B.cs:7)", "<Foo, L0> Foo:: Bar\n<B, L0> B:: Go\n"},
        {"Foo.Bar () in /<filename unknown>:3", "<Foo, L0> Foo:: Bar\n"},
        {"noise\nFoo.Bar ()", ""},
        {"", ""},
    };
    for (const auto& [trace, text] : cases) EXPECT_EQ(ParseStackTraceToString(trace), text) << trace;
}
