#include "core/ciphers/ConvertUtil.h"
#include "engine/platform/Files.h"
#include "engine/platform/MemoryFolder.h"
#include "engine/platform/Preferences.h"
#include "storage/DataSnapshot.h"
#include "storage/EncryptedPrefs.h"
#include "support/Testing.h"

using namespace testing;
using Zelkin::DataSnapshot;
using enum DataSnapshot::ValueType;
namespace Files = engine::Files;
namespace Plain = engine::Preferences;
namespace Prefs = Zelkin::EncryptedPrefs;

namespace {

DataSnapshot FromBody(const std::string& body) {
    DataSnapshot snapshot;
    EXPECT_TRUE(snapshot.Parse(ConvertUtil::StringToBase64(body)));
    return snapshot;
}

TEST(DataSnapshot, TheCloudTextHasItsFormToTheByte) {
    DataSnapshot snapshot;
    EXPECT_EQ(snapshot.ToString(), "");
    snapshot.revision = 4;
    snapshot.timestamp = 100;
    snapshot.SetInt("k", 1, false);
    snapshot.SetFloat("f", 0.5f, false);
    snapshot.SetString("s", "", true);
    snapshot.SetStringArray("list", {"", "a"});
    snapshot.SetBoolArray("flags", {true, false});
    snapshot.SetInt("k", 5, true);
    EXPECT_EQ(ConvertUtil::Base64ToString(snapshot.ToString()),
              "_CLOUDDATA_REVISION:2:1:NQ,,|_CLOUDDATA_TIMESTAMP:2:1:MTAw|k:2:1:NQ,,|f:1:0:MC41MDAw|s:4:1:|"
              "list:8:1:;YQ,,|flags:7:1:MQ,,;MA,,");
    EXPECT_EQ(FromBody("f:1:1:" + ConvertUtil::StringToBase64("0,5000")).GetFloat("f"), 0.5f);
}

TEST(DataSnapshot, ASaveTravelsToAnotherDevice) {
    Prefs::SetString("text", "a:b|é");
    Prefs::SetFloat("float", 0.25f);
    Prefs::SetBool("flag", true);
    Prefs::SetInt("toPlain", 3);
    Plain::SetInt("raw", 4);
    Prefs::SetIntArray("ints", {1, -2});
    Prefs::SetFloatArray("floats", {1.5f});
    Prefs::SetBoolArray("flags", {false, true});
    Prefs::SetStringArray("texts", {"x", "y;z"});
    DataSnapshot::SaveFileContents("rud.dat", "account", true);

    DataSnapshot local;
    EXPECT_FALSE(local.SetInt("raw", false) || local.SetIntArray("none") || local.SetFileContents("none", true));
    EXPECT_TRUE(local.isEmpty());
    EXPECT_TRUE(local.SetString("text", true) && local.SetFloat("float", true) && local.SetBool("flag", true) &&
                local.SetInt("toPlain", false) && local.SetInt("raw", true) && local.SetIntArray("ints") &&
                local.SetFloatArray("floats") && local.SetBoolArray("flags") && local.SetStringArray("texts") &&
                local.SetFileContents("rud.dat", true));

    RestartSession();
    Plain::SetString("_ZQ_", "another device");
    DataSnapshot cloud;
    ASSERT_TRUE(cloud.Parse(local.ToString()));
    std::vector<DataSnapshot::Item> items{
        {"text", String},       {"float", Float},        {"flag", DataSnapshot::ValueType::Bool},
        {"raw", Int},           {"toPlain", Int, false}, {"ints", IntArray},
        {"floats", FloatArray}, {"flags", BoolArray},    {"texts", StringArray},
        {"nowhere", Int}};
    EXPECT_THAT(cloud.CheckChangedValues(items), SizeIs(9));
    ASSERT_TRUE(cloud.Apply());
    EXPECT_THAT(cloud.CheckChangedValues(items), IsEmpty());
    EXPECT_EQ(Prefs::GetString("text"), "a:b|é");
    EXPECT_THAT(Prefs::GetStringArray("texts"), ElementsAre("x", "y;z"));
    EXPECT_FALSE(Prefs::HasKey("toPlain"));
    EXPECT_EQ(Prefs::GetInt("_CLOUDDATA_REVISION"), 1);
    EXPECT_EQ(ConvertUtil::DecryptData(Files::Read("rud.dat").value()), "account");

    Prefs::SetFloat("float", 0.25001f);
    Prefs::AddIntArray("ints", 3, false);
    Prefs::SetInt("nowhere", 0);
    EXPECT_THAT(cloud.CheckChangedValues(items), ElementsAre("float", "ints", "nowhere"));
}

TEST(DataSnapshot, ADamagedTextIsRefusedWithOneLine) {
    DataSnapshot snapshot = FromBody("k:2:1:NQ,,");
    EXPECT_FALSE(snapshot.Parse(""));
    EXPECT_TRUE(snapshot.isEmpty());
    EXPECT_FALSE(snapshot.Parse("not Base64!"));
    EXPECT_FALSE(snapshot.Parse(ConvertUtil::StringToBase64("_CLOUDDATA_REVISION:2:1:eA,,")));
    EXPECT_THAT(TakeComplaints(), SizeIs(2));
}

TEST(DataSnapshot, ADamagedItemOrAFullDiskChangesNothing) {
    const std::string sound = "k:2:1:NQ,,|rud.dat:9:0:NQ,,";
    std::string tooLong = "x:8:1:" + ConvertUtil::StringToBase64(std::string(256, 'x'));
    for (const std::string& bad : std::vector<std::string>{"x:2:1", "x:two:1:NQ,,", "x:2:1:eA,,", "x:9:1:!", tooLong}) {
        EXPECT_ANY_THROW(FromBody(sound + "|" + bad).Apply()) << bad;
        EXPECT_FALSE(Plain::Has("k") || Files::Exists("rud.dat")) << bad;
    }

    auto full = std::make_unique<engine::MemoryFolder>();
    full->failure = "No space left on device";
    Files::Use(std::move(full));
    EXPECT_FALSE(FromBody(sound).Apply());
    EXPECT_FALSE(Plain::Has("k"));
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("No space left")));
}

TEST(DataSnapshot, ItemsWithNoBusinessHereArePassedOver) {
    Plain::SetString("_ZQ_", "this device");
    EXPECT_TRUE(
        FromBody("_ZQ_:4:0:eA,,|../x:9:0:eA,,|/memory/x:9:0:eA,,|./preferences.txt:9:0:eA,,|u:77:1:!|k:2:1:NQ,,")
            .Apply());
    EXPECT_EQ(Plain::GetString("_ZQ_"), "this device");
    EXPECT_THAT(Files::List(""), IsEmpty());
    EXPECT_EQ(Prefs::GetInt("k"), 5);
}

}  // namespace
