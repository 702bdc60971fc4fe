#include "engine/animation/Ease.h"
#include "engine/base/Delegate.h"
#include "engine/base/Describe.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/base/Utf8.h"
#include "support/Testing.h"

#include <thread>

using namespace engine;
using testing::ElementsAre;

namespace {

struct Ear : Tracked {
    int heard = 0;
    void Hear(int amount) { heard += amount; }
    void HearTwice(int amount) { heard += 2 * amount; }
};

struct Stranger {
    void Hear(int) {}
};

// Nothing would tell a listener that such an owner has gone.
static_assert(std::constructible_from<Delegate<void(int)>, Ear*, decltype(&Ear::Hear)>);
static_assert(!std::constructible_from<Delegate<void(int)>, Stranger*, decltype(&Stranger::Hear)>);
static_assert(!std::constructible_from<Delegate<void(int)>, Stranger*, void (*)(int)>);

TEST(Failures, ShowVectorsColoursAndEnumerationsAsTheyAreWritten) {
    EXPECT_EQ(testing::PrintToString(std::tuple(Vec3(1, 0.5f, 0), Color(1, 0, 0, 0.5f), Ease::outSine)),
              "((1, 0.5, 0), (1, 0, 0, 0.5), outSine)");
}

TEST(Listeners, AreKnownByOwnerAndMethod) {
    Ear a, b;
    Listeners<int> listeners;
    for (int round = 0; round < 2; ++round) {
        listeners.Add({&a, &Ear::Hear});
        listeners.Add({&a, &Ear::HearTwice});
        listeners.Add({&b, &Ear::Hear});
    }
    listeners.Remove({&a, &Ear::Hear});
    listeners.Notify(5);
    EXPECT_EQ(a.heard, 10);
    EXPECT_EQ(b.heard, 5);
}

TEST(Listeners, ADeadOwnerIsSkippedAndTheListMayVanishMidway) {
    auto listeners = std::make_unique<Listeners<int>>();
    auto doomed = std::make_unique<Ear>();
    Ear survivor;
    listeners->Add([&](int) {
        doomed.reset();
        listeners.reset();
        throw std::runtime_error("and it fails too");
    });
    listeners->Add({doomed.get(), &Ear::Hear});
    listeners->Add({doomed.get(), [](int) { FAIL(); }});
    listeners->Add({&survivor, &Ear::Hear});

    listeners->Notify(1);

    EXPECT_EQ(survivor.heard, 1);
    EXPECT_THAT(TakeComplaints(), ElementsAre("and it fails too"));
}

TEST(Log, HooksHearTheirThreadsButNotThemselves) {
    std::vector<std::string> onMain, onAny;
    Log::AddHook([&](Log::Level, const std::string& line) { onMain.push_back(line); }, Log::Threads::main);
    Log::AddHook([&](Log::Level, const std::string& line) {
        onAny.push_back(line);
        Log::Info("echo");
    });
    Log::Info("main");
    std::thread([] { Log::Info("worker"); }).join();
    RestartSession();
    Log::Info("next session");

    EXPECT_THAT(onMain, ElementsAre("main"));
    EXPECT_THAT(onAny, ElementsAre("main", "worker"));
}

TEST(Value, TheTextFormDecidesParsingAndPresence) {
    const std::pair<Value, const char*> texts[] = {
        {3.0f, "3"},   {0.1f, "0.1"},  {1 / 3.f, "0.3333333"},         {1e7f, "1E+07"}, {-0.f, "0"},
        {nullptr, ""}, {true, "True"}, {1 / 3.0, "0.333333333333333"}, {List(), "[]"},
    };
    for (const auto& [value, text] : texts) {
        EXPECT_EQ(value.AsText(), text);
        EXPECT_EQ((Dict{{"key", value}}.Has("key")), *text != 0);
    }
    EXPECT_EQ(Value(3.0f).AsInt(), 3);
    EXPECT_EQ(Value(" +42 ").AsInt(), 42);
    for (const Value& bad : List{2.5, nullptr, "", "4x", "+-4", true, 3'000'000'000}) {
        EXPECT_THROW(bad.AsInt(), FormatError) << bad.AsText();
    }
}

TEST(Json, KeepsOrderKindsAndTextsAndRefusesTheRest) {
    const char* text = R"({"z":1,"a":[2.5,true,null,{}],"한":"\"\n\\","big":9007199254740993})";
    EXPECT_EQ(ToJson(ParseJson(text)), text);
    EXPECT_EQ(ParseJson(ToJson("a\xFF")).AsText(), "a\uFFFD");
    for (const std::string& bad : {std::string(), std::string("{\"a\":"), std::string(100'000, '[')}) {
        EXPECT_THROW(ParseJson(bad), FormatError);
    }
}

TEST(Json, ALargeObjectFindsEveryKeyAfterRemovalsAndKeepsTheLastOfTwo) {
    std::string text = "{";
    for (int i = 0; i < 100; ++i) text += fmt::format("\"{}\":{},", i, i);
    const Dict numbers = ParseJson(text + "\"7\":-7}").AsDict();
    EXPECT_EQ(numbers.size(), 100);
    EXPECT_EQ((numbers.begin() + 7)->second, Value(-7));
    Dict(numbers).Remove("3");
    Dict(numbers).Set("new", 5);
    EXPECT_EQ(numbers["99"], Value(99));
    EXPECT_EQ(numbers["new"], Value(5));
    EXPECT_FALSE(numbers.Has("3"));
}

struct Prize {
    NESTED_NAMED_ENUM(Kind, coin = 1, gem, car = 41);
    Kind kind = Kind::coin;
    int amount = 7;
    std::vector<Prize> extras;

    static void Describe(auto& d) {
        d.Field("kind", &Prize::kind);
        d.Field("amount", &Prize::amount);
        d.Field("extras", &Prize::extras);
    }
};

TEST(Describe, ARecordTravelsAsATree) {
    auto prize = FromValue<Prize>(ParseJson(R"({"kind":"gem","extras":[{"kind":41,"amount":"2"}],"other":0})"));
    EXPECT_EQ(ToJson(ToValue(prize)), R"({"kind":2,"amount":7,"extras":[{"kind":41,"amount":2,"extras":[]}]})");
    EXPECT_EQ(EnumName(prize.extras[0].kind), "car");
}

TEST(Utf8, GoesBothWaysAndMarksWhatIsBroken) {
    EXPECT_EQ(DecodeUtf8("aé한😀"), U"aé한😀");
    EXPECT_EQ(EncodeUtf8(U"aé한😀"), "aé한😀");
    for (std::string broken : {"\x80", "\xE2\x82", "\xC0\x80", "\xED\xA0\x80", "\xFF"}) {
        EXPECT_EQ(DecodeUtf8(broken + "z"), U"\uFFFDz");
    }
}

}  // namespace
