#include "core/ciphers/ConvertUtil.h"
#include "engine/base/Text.h"
#include "engine/platform/services/Cloud.h"
#include "engine/platform/services/CloudSave.h"
#include "engine/ui/Localization.h"
#include "enginekit/device/DeviceUtil.h"
#include "flow/Started.h"
#include "flow/cloud/GameData.h"
#include "model/records/DUserMe.h"
#include "model/settings/UserStorage.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "services/achievement/AchieveStore.h"
#include "storage/EncryptedPrefs.h"
#include "storage/SnapshotItem.h"

namespace AchieveStore = Zelkin::Achievement::AchieveStore;
namespace Store = Zelkin::EncryptedPrefs;
using engine::CloudSave;
using engine::Outcome;
using testing::ElementsAre;
using testing::IsEmpty;
using Zelkin::DataSnapshot;

namespace {

std::vector<std::string> ItemsOf(const std::string& cloudText) {
    return engine::Split(ConvertUtil::Base64ToString(cloudText), "|");
}

std::string StateOn(const std::string& device, const std::string& file) {
    return ConvertUtil::DecryptData(ReadFile(ScratchFolder() / device / file));
}

struct Cloud : testing::Test {
    Cloud() { StartOn("first"); }

    void StartOn(const std::string& device) {
        RestartIn(device);
        engine::Cloud::Use(std::make_unique<engine::DiskFolder>(ScratchFolder() / "cloud"));
        StartGame();
        SignIn();
    }

    static GameData& data() { return GameData::instance(); }
    void Save() { data().SaveData(onComplete, onConfirm); }
    void Load() { data().LoadData(onComplete, onConfirm); }
    /// How what has been begun ends within that time.
    std::vector<std::string> Ends(double seconds = 1) {
        RunSeconds(seconds);
        return std::exchange(ends, {});
    }
    static void PutInCloud(const std::string& text) {
        CloudSave::Get().variables["DATA"] = text;
        CloudSave::Get().Save();
        RunFrames(2);
    }

    std::vector<std::string> ends;
    DataSnapshot offered;
    GameData::OnComplete onComplete = [this](bool success) { ends.push_back(success ? "done" : "failed"); };
    GameData::OnConfirm onConfirm = [this](const DataSnapshot&, const DataSnapshot& cloud) {
        ends.push_back("asked");
        offered = cloud;
    };
};

TEST_F(Cloud, ASaveRestoresOnAnotherDevice) {
    using namespace UserStorage;
    GSApi::local().Test_UnlockStages(12);
    GSApi::local().Test_IncrMoney();
    data().ToggleSFX();
    Setting::bgmVolume.Set(0.25f);
    Setting::curLanguage.Set("ko");
    Game::newCars.Set({4, 9});
    SetKey_Tutorial("U:F1");
    Store::SetInt("_GDPR_CONSENT", 1);
    AchieveStore::Set(42, 7);
    AchieveStore::Flush();
    Save();
    ASSERT_THAT(Ends(), ElementsAre("done"));
    EXPECT_FALSE(data().hasCloudData());
    const std::string firstDevice = Zelkin::DeviceUtil::GetUniqueIdentifier();
    const int stage = GSApi::local().GetLastClearedStage();
    ASSERT_GT(stage, 10);

    StartOn("second");
    const std::string secondDevice = Zelkin::DeviceUtil::GetUniqueIdentifier();
    ASSERT_NE(secondDevice, firstDevice);
    ASSERT_FALSE(AchieveStore::Has(42));
    Load();
    ASSERT_THAT(Ends(), ElementsAre("asked"));
    ASSERT_TRUE(data().hasCloudData() && data().DeserializeData(offered));
    EXPECT_EQ(engine::Localization::language(), "ko");
    EXPECT_EQ(AchieveStore::Get(42), 7);
    EXPECT_FALSE(data().GetData("SETTING_USE_SFX")->value().AsFlag());
    EXPECT_EQ(GSApi::local().GetLastClearedStage(), stage);
    for (const char* file : PlayerFiles::Paths) {
        EXPECT_EQ(StateOn("second", file), StateOn("first", file));
    }

    // Read through their digests, all of the cloud's preferences are the same here.
    std::vector<DataSnapshot::Item> items;
    for (const std::string& text : ItemsOf(offered.ToString())) items.push_back(Zelkin::SnapshotItem::Parse(text));
    std::erase_if(items, [](const auto& item) { return item.type == DataSnapshot::ValueType::File; });
    EXPECT_GT(items.size(), 30u);
    EXPECT_THAT(offered.CheckChangedValues(items), IsEmpty());

    StartOn("second");
    EXPECT_EQ(Zelkin::DeviceUtil::GetUniqueIdentifier(), secondDevice);
    EXPECT_EQ(G.ME->finalClearedStageId, stage);
    EXPECT_EQ(Setting::bgmVolume(), 0.25f);
    EXPECT_THAT(Game::newCars(), ElementsAre(4, 9));
    EXPECT_TRUE(HasKey_Tutorial("U:F1"));
    EXPECT_THAT(TakeComplaints(), IsEmpty());
}

TEST_F(Cloud, AMalformedTextChangesNothing) {
    GSApi::local().Test_UnlockStages(12);
    UserStorage::Setting::curLanguage.Set("ko");
    const std::string whole = data().SerializeData().ToString(), body = ConvertUtil::Base64ToString(whole);
    const auto with = [&](const std::string& item) { return ConvertUtil::StringToBase64(body + "|" + item); };
    const std::string texts[] = {
        "% not Base64 %",
        ConvertUtil::StringToBase64("just some words"),
        whole.substr(0, whole.size() - 40),
        ConvertUtil::StringToBase64(body.substr(0, body.find("|rcr.dat"))),
        ConvertUtil::StringToBase64(body.substr(0, body.find("|rud.dat"))),
        with("zelkin:9:0:" + ConvertUtil::StringToBase64("no database")),
        with("./rud.dat:9:1:" + ConvertUtil::StringToBase64("{}")),
        with("half:an item"),
        with("_REVIEW_CONFIRMED:2:1:" + ConvertUtil::StringToBase64("many")),
        with("rud.dat:9:1:" + ConvertUtil::StringToBase64("{\"coin\":")),
        with("rad.dat:9:1:" + ConvertUtil::StringToBase64("[]")),
        with("rud.dat:9:0:" + ConvertUtil::StringToBase64("{}")),
    };

    StartOn("second");
    data().SerializeData();  // its reading lays down the revision
    RunFrames();
    const auto before = FilesBelow(ScratchFolder() / "second");
    for (const std::string& text : texts) {
        SCOPED_TRACE(&text - texts);
        PutInCloud(text);
        Load();
        const std::string end = Ends().at(0);
        EXPECT_TRUE(end == "failed" || (end == "asked" && !data().DeserializeData(offered)));
        RunFrames();
        EXPECT_EQ(FilesBelow(ScratchFolder() / "second"), before);
        EXPECT_EQ(engine::Localization::language(), "en");
        EXPECT_EQ(TakeComplaints().size(), 1u);
    }
}

TEST_F(Cloud, ACopyThatIsThereIsOverwrittenOnlyWhenThePlayerSaysSo) {
    Load();
    EXPECT_THAT(Ends(), ElementsAre("failed"));
    EXPECT_FALSE(data().hasCloudData() || data().isTimeoutCloudData());

    PutInCloud("% no copy %");
    Save();
    EXPECT_THAT(Ends(), ElementsAre("done"));
    TakeComplaints();

    UserStorage::User::name.Set("Pip");
    Save();
    Save();
    EXPECT_THAT(Ends(), ElementsAre("asked"));
    EXPECT_NE(offered.GetString("User.name"), "Pip");
    data().ForceSaveData(onComplete);
    EXPECT_THAT(Ends(20), ElementsAre("done"));
    Load();
    EXPECT_THAT(Ends(20), ElementsAre("asked"));
    EXPECT_EQ(offered.GetString("User.name"), "Pip");
    EXPECT_THAT(TakeComplaints(), IsEmpty());
}

TEST_F(Cloud, AFailedLoadStillSavesAndAFailedSaveSaysSo) {
    CloudSave::Get().loading.outcome = Outcome::failed;
    Save();
    EXPECT_THAT(Ends(), ElementsAre("done"));
    CloudSave::Get().saving.outcome = Outcome::failed;
    Save();
    EXPECT_THAT(Ends(), ElementsAre("failed"));
    EXPECT_FALSE(data().hasCloudData() || data().isTimeoutCloudData());
}

TEST_F(Cloud, IsGivenUpAfterEighteenSecondsAndALateAnswerIsIgnored) {
    CloudSave::Get().loading.delay = 19;
    Save();
    EXPECT_THAT(Ends(17.9), IsEmpty());
    EXPECT_THAT(Ends(0.2), ElementsAre("failed"));
    EXPECT_TRUE(data().isTimeoutCloudData());
    EXPECT_THAT(TakeComplaints(), ElementsAre("[ZELKIN::GameData] OnTimeoutCloudData"));
    EXPECT_THAT(Ends(5), IsEmpty());

    CloudSave::Get().loading.delay = 0;
    Load();
    EXPECT_THAT(Ends(), ElementsAre("failed"));
    EXPECT_FALSE(data().isTimeoutCloudData() || data().hasCloudData());
}

TEST_F(Cloud, OfTwoCloseAnswersTheLaterCounts) {
    CloudSave& cloud = CloudSave::Get();
    cloud.loading.delay = engine::Responder::Never;
    cloud.variables["DATA"] = data().SerializeData().ToString();
    Load();
    cloud.onNewValues.Notify({"DATA"});
    EXPECT_THAT(Ends(0.1), IsEmpty());
    cloud.onLoadComplete.Notify(false);
    EXPECT_THAT(Ends(0.15), IsEmpty());
    EXPECT_THAT(Ends(20), ElementsAre("failed"));
}

TEST_F(Cloud, AnAnswerToAnEarlierStepNeitherEndsNorStallsTheNext) {
    CloudSave& cloud = CloudSave::Get();
    cloud.saving.delay = engine::Responder::Never;
    Save();
    EXPECT_THAT(Ends(), IsEmpty());
    cloud.onNewValues.Notify({"DATA"});
    EXPECT_THAT(Ends(18), ElementsAre("failed"));

    cloud.loading.delay = engine::Responder::Never;
    data().ForceSaveData(onComplete);
    Load();
    cloud.onSaveComplete.Notify(true);
    EXPECT_THAT(Ends(), IsEmpty());
}

}  // namespace
