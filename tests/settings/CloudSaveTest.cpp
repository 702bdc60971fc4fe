#include "Boot.h"
#include "engine/platform/Device.h"
#include "engine/platform/DiskFolder.h"
#include "engine/platform/Files.h"
#include "engine/platform/services/Cloud.h"
#include "engine/platform/services/CloudSave.h"
#include "engine/platform/services/GameServices.h"
#include "flow/cloud/GameData.h"
#include "model/settings/UserStorage.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "settings/Tinkering.h"
#include "support/Program.h"

namespace {

void PutInCloud(const std::string& text) {
    engine::CloudSave::Get().variables["DATA"] = text;
    engine::CloudSave::Get().Save();
    RunFrames(2);
}

void SetCoins(int coins) {
    GSApi::local().Edit([=](PlayerData& player) { player.uAccountData.coin = coins; });
}

TEST(CloudSave, MadeInOneDataFolderIsLoadedInAnother) {
    {
        Visit visit({.cleared = 7, .coins = 4321}, Visit::StopAt::title);
        RestartSession();
    }
    const std::string toTheCloud = R"(
        until opened agreement
        tap btnXX_Y
        until opened login
        tap btnSetting
        until opened setting
        tap AccountTab/Off
    )";
    const ProgramRun saving = RunScript(toTheCloud + "tap btnSaveData\nwait 2", "--fixed-fps 20 --data data");
    ASSERT_EQ(saving.exitCode, 0) << saving.log;
    const ProgramRun loading = RunScript(toTheCloud + R"(
        tap btnLoadData
        until opened selectAccount
        tap btnYesLoad
        until opened selectAccountConfirm
        tap btnYes
        until scene Title
        until opened login
        tap btnStart
        until scene Lobby)",
                                         "--fixed-fps 20 --data other");
    ASSERT_EQ(loading.exitCode, 0) << loading.log;
    EXPECT_THAT(loading.log, testing::Not(testing::ContainsRegex("error|exception")));

    engine::Files::Use(std::make_unique<engine::DiskFolder>(ScratchFolder() / "other"));
    Launch("Title");
    RunSeconds(5);
    const auto summary = GSApiLocal::GetAccountInfo(GameData::instance().SerializeData().GetFileContents("rud.dat"));
    EXPECT_EQ(summary[3], 4321);
    EXPECT_EQ(summary[6], 7);
}

TEST(CloudSave, NothingIsReplacedWithoutTwoYeses) {
    Tinkering visit({.coins = 100});
    visit.OpenTab("Account");
    visit.Tap("btnLoadData");
    EXPECT_TRUE(visit.IsTold("no game in the cloud"));
    visit.Tap("btnSaveData");
    EXPECT_TRUE(visit.IsTold("safe in the cloud"));
    const std::string first = engine::Cloud::Read("save.json");

    SetCoins(250);
    visit.Open("btnSaveData", "selectAccount");
    EXPECT_EQ(Visit::TextOf("lblLocalCoin"), "250");
    EXPECT_EQ(Visit::TextOf("lblCloudCoin"), "100");
    EXPECT_EQ(Visit::TextOf("lblCloudStage"), "3");
    EXPECT_EQ(Visit::TextOf("lblCloudTime"), "2026-01-01");
    visit.Escape();
    visit.Open("btnYesSave", "selectAccountConfirm");
    visit.Escape();
    visit.Tap("btnBack");
    visit.Tap("btnNo");
    EXPECT_TRUE(visit.IsTold("Nothing was saved"));
    EXPECT_EQ(engine::Cloud::Read("save.json"), first);

    visit.Open("btnSaveData", "selectAccount");
    visit.Open("btnYesSave", "selectAccountConfirm");
    visit.Tap("btnYes");
    EXPECT_TRUE(visit.IsTold("safe in the cloud"));

    SetCoins(5);
    visit.Open("btnLoadData", "selectAccount");
    visit.Open("btnYesLoad", "selectAccountConfirm");
    visit.Tap("btnYes");
    EXPECT_TRUE(visit.Reads("Your game is back"));
    visit.BackAtTheLogin();
    visit.EnterLobby();
    EXPECT_EQ(G.MONEY->coin, 250);
    EXPECT_THAT(Visit::Complaints(), IsEmpty());
}

TEST(CloudSave, ADamagedOneShowsZerosAndChangesNothing) {
    Tinkering visit({.coins = 100});
    Zelkin::DataSnapshot damaged = GameData::instance().SerializeData();
    damaged.SetFileContents("rud.dat", "{\"coin\": 99", true);
    damaged.SetFloat("Setting.bgmVolume", 0.25f, true);
    PutInCloud(damaged.ToString());

    visit.OpenTab("Account");
    visit.Open("btnLoadData", "selectAccount");
    EXPECT_EQ(Visit::TextOf("lblCloudCars"), "0");
    visit.Open("btnYesLoad", "selectAccountConfirm");
    visit.Tap("btnYes");
    EXPECT_TRUE(visit.IsTold("Loading failed"));

    PutInCloud("no snapshot at all");
    visit.Tap("btnLoadData");
    EXPECT_TRUE(visit.IsTold("Loading failed"));
    visit.Escape();
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_FALSE(visit.Heard("scene Title"));
    visit.Restart();
    EXPECT_THAT(visit.Change(), IsEmpty());
    EXPECT_EQ(UserStorage::Setting::bgmVolume(), 1);
}

TEST(CloudSave, EveryFailureGivesTheScreenBack) {
    Tinkering visit;
    visit.OpenTab("Account");
    engine::CloudSave::Get().loading.delay = engine::Responder::Never;
    visit.Tap("btnSaveData");
    EXPECT_TRUE(PopupControl::IsBlockOpened());
    EXPECT_TRUE(visit.IsTold("Saving failed", 19));

    visit.Tap("Logout_Gpg");
    RunSeconds(1);
    engine::GameServices::Get().signingIn.outcome = engine::Outcome::refused;
    engine::Device::Get().isOnline = false;
    visit.Tap("btnLoadData");
    EXPECT_FALSE(visit.IsTold("Loading failed", 1));
    engine::Device::Get().isOnline = true;
    visit.Tap("btnLoadData");
    EXPECT_TRUE(visit.IsTold("Loading failed"));
    visit.Escape();
    EXPECT_TRUE(visit.ComesToRest());
}

}  // namespace
