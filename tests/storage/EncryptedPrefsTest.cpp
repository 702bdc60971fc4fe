#include "core/BuildSettings.h"
#include "core/ciphers/Base64.h"
#include "core/ciphers/ConvertUtil.h"
#include "engine/platform/Preferences.h"
#include "storage/EncryptedPrefs.h"
#include "storage/SafeValues.h"
#include "support/Disasters.h"
#include "support/Testing.h"

using namespace testing;
using namespace Zelkin::EncryptedPrefs;
using namespace std::literals;
namespace Plain = engine::Preferences;

namespace {

const DateTime Noon = std::chrono::sys_days(2026y / 1 / 2) + 12h + 250ms;

TEST(EncryptedPrefs, TheDigestCoversKeyKindInstallationAndText) {
    SetString("s", "é");
    SetInt("i", -5);
    SetFloat("f", 1.f / 3);
    SetBool("b", true);
    EXPECT_THAT(Plain::GetString("_ZQ_"), MatchesRegex("[0-9a-f]{32}"));
    std::string secret = BuildSettings::Get().preferenceKey + Plain::GetString("_ZQ_");
    EXPECT_EQ(Plain::GetString("s_dbl_zq"), ConvertUtil::MD5("s_string_" + secret + "_é"));
    EXPECT_EQ(Plain::GetString("i_dbl_zq"), ConvertUtil::MD5("i_int_" + secret + "_-5"));
    EXPECT_EQ(Plain::GetString("f_dbl_zq"), ConvertUtil::MD5("f_float_" + secret + "_0.3333333"));
    EXPECT_EQ(Plain::GetString("b_dbl_zq"), ConvertUtil::MD5("b_int_" + secret + "_1"));

    SaveEncryption("f", "float", "0,3333333");
    EXPECT_EQ(GetFloat("f"), 1.f / 3);
    EXPECT_TRUE(IsEncryptedKey("f_dbl_zq"));
    EXPECT_EQ(DecryptKey("a.b_dbl_zq"), "a.b");
}

TEST(EncryptedPrefs, MissingStoresTheDefaultWhileTamperedOnlyReadsAsIt) {
    EXPECT_EQ(GetInt("k", 7), 7);
    EXPECT_EQ(GetInt("k", 8), 7);
    EXPECT_EQ(GetFloat("k", 2), 2);
    SetInt("other", 2);

    Plain::SetInt("k", 6);
    EXPECT_EQ(GetInt("k", 0), 0);
    EXPECT_TRUE(GetBool("k", true));
    EXPECT_EQ(Plain::GetInt("k"), 6);
    EXPECT_EQ(GetInt("other"), 2);
    EXPECT_FALSE(GetBool("other", true));

    Plain::Delete("k_dbl_zq");
    EXPECT_EQ(GetString("k", "d"), "d");
    EXPECT_EQ(Plain::GetString("k"), "d");
    DeleteKey("k");
    EXPECT_FALSE(Plain::Has("k") || Plain::Has("k_dbl_zq"));
    EXPECT_THAT(TakeComplaints(), IsEmpty());
}

TEST(EncryptedPrefs, WhatIsStoredAfterDeleteAllSurvivesARestartButNotAnotherInstallation) {
    RestartOnDisk();
    Plain::SetString("_ZQ_", "this device");
    SetInt("before", 1);
    DeleteAll();
    SetInt("after", 2);

    RestartOnDisk();
    EXPECT_FALSE(HasKey("before"));
    EXPECT_EQ(GetInt("after"), 2);
    Plain::SetString("_ZQ_", "another device");

    RestartOnDisk();
    EXPECT_EQ(GetInt("after", 9), 9);
}

template <class T>
void ExpectStoredAs(std::vector<T> array, const std::string& bytes, const std::string& tail, ValueType type) {
    Arrays<T>::Set("k", array);
    EXPECT_EQ(Plain::GetString("k"), Base64::Encode(bytes) + tail);
    EXPECT_TRUE(Arrays<T>::Get("k") == array) << engine::EnumName(type);
    EXPECT_EQ(GetValueType("k", Plain::GetString("k")), type);
}

TEST(EncryptedPrefs, ArraysHaveTheirFormsToTheByte) {
    const std::string zero = "\0\0\0\0"s, one = "\0\0\x80\x3F"s, two = "\0\0\0\x40"s;
    ExpectStoredAs<int>({1, -2}, "\1\1\0\0\0\xFE\xFF\xFF\xFF"s, "", ValueType::IntArray);
    ExpectStoredAs<int>({}, "\1", "", ValueType::IntArray);
    ExpectStoredAs<float>({2}, "\0"s + two, "", ValueType::FloatArray);
    ExpectStoredAs<bool>({true, false, true}, "\2\3\0\0\0\5"s, "", ValueType::BoolArray);
    ExpectStoredAs<bool>({0, 0, 0, 0, 0, 0, 0, 1, 1}, "\2\x09\0\0\0\x80\1"s, "", ValueType::BoolArray);
    ExpectStoredAs<std::string>({"ab", "", "x|z"}, "\3\2\0\3"s, "|abx|z", ValueType::StringArray);
    ExpectStoredAs<std::string>({"é한", "🚗", "a"}, "\3\2\2\1", "|é한🚗a", ValueType::StringArray);
    ExpectStoredAs<std::string>({}, "\3", "|", ValueType::StringArray);
    ExpectStoredAs<Vec2>({{1, 2}}, "\4" + one + two, "", ValueType::Vector2Array);
    ExpectStoredAs<Vec3>({{1, 2, 0}}, "\5" + one + two + zero, "", ValueType::Vector3Array);
    ExpectStoredAs<Quat>({Quat()}, "\6" + zero + zero + zero + one, "", ValueType::QuaternionArray);
    ExpectStoredAs<Color>({{1, 0, 2, 1}}, "\7" + one + zero + two + one, "", ValueType::ColorArray);
    ExpectStoredAs<DateTime>({Noon}, "\x08\x1C", "|2026-01-02T12:00:00.2500000Z", ValueType::DateTimeArray);
    ExpectStoredAs<TimeSpan>({61s, -(26h + 500ms)}, "\x09\x08\x13", "|00:01:01-1.02:00:00.5000000",
                             ValueType::TimeSpanArray);
    EXPECT_THAT(TakeComplaints(), IsEmpty());
}

TEST(EncryptedPrefs, ArraysHaveDefaultsAndGrow) {
    EXPECT_THAT(GetIntArray("k", 5, 2), ElementsAre(5, 5));
    EXPECT_THAT(GetIntArray("k", {1}), ElementsAre(5, 5));
    EXPECT_THAT(AddIntArray("k", 5, true), ElementsAre(5, 5));
    AddIntArray("k", 4, true);
    AddIntArray("k", 4, false);
    EXPECT_THAT(GetIntArray("k"), ElementsAre(5, 5, 4, 4));

    AddStringArray("texts", std::string(255, 'x'), false);
    EXPECT_THROW(AddStringArray("texts", std::string(256, 'x'), false), std::length_error);
    EXPECT_THAT(GetStringArray("texts"), ElementsAre(SizeIs(255)));
}

TEST(EncryptedPrefs, ADamagedArrayIsEmptyWithOneLine) {
    auto expectLine = [](const std::string& stored, auto get, const std::string& line) {
        SetString("k", stored);
        EXPECT_TRUE(get("k").empty()) << stored;
        EXPECT_THAT(TakeComplaints(), ElementsAre("[ZELKIN::EncryptedPrefs] " + line)) << stored;
        EXPECT_EQ(GetString("k"), stored);
    };
    const std::string corrupt = ":: Corrupt preference file for k";
    for (const char* stored : {"", "not Base64!", "AQE="}) expectLine(stored, GetIntArray, "GetArray<T>" + corrupt);
    expectLine("AAAAAAA=", GetIntArray, "GetArray<T>:: k is not a Int32 array");
    for (const char* bytes : {"\2\1", "\2\xFF\xFF\xFF\xFF", "\2\xFF\xFF\xFF\x7F"}) {
        expectLine(Base64::Encode(bytes), GetBoolArray, "GetBoolArray" + corrupt);
    }
    for (const char* stored : {"AwI=", "|ab", "AwI=|a", "AwE=|🚗"}) {
        expectLine(stored, GetStringArray, "GetStringArray" + corrupt);
    }
    expectLine("CAI=|ab", GetDateTimeArray, "GetDateTimeArray" + corrupt);

    SetString("k", Base64::Encode("\2\x0A\0\0\0\1"s));
    EXPECT_THAT(GetBoolArray("k"), ElementsAre(1, 0, 0, 0, 0, 0, 0, 0, 0, 0));
}

TEST(EncryptedPrefs, CompositeValuesComeBack) {
    const Quat turn = engine::FromEuler({0, 90, 0});
    EXPECT_EQ(SetVector3("place", {1, 2, 3}), Vec3(1, 2, 3));
    SetQuaternion("turn", turn);
    SetColor("colour", {0.25f, 0.5f, 1, 0});
    SetDateTime("date", Noon);
    SetTimeSpan("span", -90s);
    EXPECT_EQ(GetVector3("place"), Vec3(1, 2, 3));
    EXPECT_EQ(GetQuaternion("turn"), turn);
    EXPECT_EQ(GetColor("colour"), (Color{0.25f, 0.5f, 1, 0}));
    EXPECT_EQ(GetDateTime("date"), Noon);
    EXPECT_EQ(GetTimeSpan("span"), -90s);
}

TEST(EncryptedPrefs, CompositeValuesFallBackToTheirDefaults) {
    SetVector2("k", {1, 2});
    EXPECT_EQ(GetVector2("k"), Vec2(1, 2));
    EXPECT_EQ(GetVector3("k", Vec3(9)), Vec3(9));
    EXPECT_THAT(GetFloatArray("k"), ElementsAre(1, 2));
    EXPECT_EQ(GetQuaternion("rotation"), Quat());
    EXPECT_THAT(GetFloatArray("rotation"), ElementsAre(0, 0, 0, 1));
    EXPECT_EQ(GetColor("colour"), engine::Transparent);

    DateTime zero = GetDateTime("date");
    EXPECT_THAT(GetString("date"), StartsWith("0001-01-01T00:00:00.0000000"));
    EXPECT_EQ(GetDateTime("date", Noon), zero);
    SetString("date", "2026-01-02T21:00:00.25+09:00");
    EXPECT_EQ(GetDateTime("date"), Noon);
    for (const char* bad : {"", "25:00:00", "99999999.00:00:00", "--00:00:01"}) {
        SetString("span", bad);
        EXPECT_EQ(GetTimeSpan("span", 3s), 3s) << bad;
    }
}

TEST(EncryptedPrefs, TheKindOfAScalarShowsInItsDigest) {
    SetFloat("f", 2);
    SetBool("b", true);
    SetString("s", "a|b");
    EXPECT_EQ(GetValueType("f", "2"), ValueType::Float);
    EXPECT_EQ(GetValueType("b", "1"), ValueType::Int);
    EXPECT_EQ(GetValueType("s", "a|b"), ValueType::String);
    EXPECT_EQ(GetValueType("s", "a|c"), ValueType::Unknown);
    EXPECT_EQ(GetValueType("none", "AQ=="), ValueType::Unknown);
}

using SyncMode = Zelkin::SafeData::SyncMode;

template <class Holder, class T>
void ExpectMirrored(T first, T second, const std::string& secondText) {
    for (SyncMode mode : {SyncMode::Normal, SyncMode::Encrypt}) {
        DeleteKey("k");
        Holder holder(first, "k", mode);
        EXPECT_EQ(Holder(second, "k", mode).Get(), first);
        holder.Reset(second);
        EXPECT_EQ(Holder(first, "k", mode).Get(), second);
    }
    EXPECT_EQ(GetString("k"), ConvertUtil::EncryptData(secondText, ConvertUtil::ZELKIN_AES_IV(), false));
    SetString("k", "no cipher text");
    EXPECT_EQ(Holder(first, "k", SyncMode::Encrypt).Get(), first);
    EXPECT_EQ(Holder(second, "unused", SyncMode::None).Get(), second);
    EXPECT_FALSE(HasKey("unused"));
}

TEST(SafeValues, AMirroredHolderStartsFromWhatIsStored) {
    ExpectMirrored<Zelkin::SafeInt>(3, -4, "-4");
    ExpectMirrored<Zelkin::SafeBool>(true, false, "0");
    ExpectMirrored<Zelkin::SafeFloat>(1.5f, 0.25f, "0.25");
    ExpectMirrored<Zelkin::SafeDouble>(1.05, -0.5, "-0.500");
    ExpectMirrored<Zelkin::SafeString>("one"s, "two"s, "two");
    ExpectMirrored<Zelkin::SafeBigInteger>(Zelkin::BigInteger(-1), Zelkin::BigInteger::Pow(10, 30),
                                           "1" + std::string(30, '0'));

    Zelkin::SafeBool flag("flag", SyncMode::Normal);
    EXPECT_TRUE(flag.Toggle());
    EXPECT_TRUE(GetBool("flag"));
    Zelkin::SafeString text("start", "text", SyncMode::Normal);
    DeleteKey("text");
    EXPECT_EQ(text.Get(), "");
}

TEST(SafeValues, EachKindRoundsAndOverflowsInItsOwnWay) {
    EXPECT_EQ(Zelkin::SafeInt(INT_MAX).Incr(1), INT_MIN);

    Zelkin::SafeFloat fixed(1.23456f);
    fixed.Incr(0.000004f);
    EXPECT_TRUE(fixed.Equal(1.23456f));
    fixed.SetPrecision(1000);
    EXPECT_EQ(fixed.Get(), 1.235f);
    EXPECT_GT(fixed.Incr(1e30f), 2e6f);

    Zelkin::SafeDouble decimal(2.0004);
    EXPECT_EQ(decimal.Incr(0.0004), 2 + 0.0004);
    EXPECT_TRUE(decimal.Equal(2));
}

}  // namespace
