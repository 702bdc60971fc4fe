#include "flow/cloud/CloudCopy.h"

#include "core/time/TimeUtil.h"
#include "flow/cloud/GameData.h"
#include "model/settings/LanguageSettings.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "server/state/PlayerFiles.h"
#include "services/achievement/AchieveStore.h"
#include "services/ads/AdControl.h"
#include "storage/EncryptedPrefs.h"
#include "storage/SnapshotItem.h"

using Zelkin::DataSnapshot;

namespace CloudCopy {
namespace {

using enum DataSnapshot::ValueType;

struct Row {
    DataSnapshot::ValueType type;
    std::vector<std::string> keys;
    bool isEncrypted = true;
};

// In the order of the cloud text.
std::vector<Row> Rows() {
    return {
        {String, {"_ZQ_", "_ADID_", "_UDID_"}, false},  // they have no digest, so in fact they stay on the device
        {Int, {Zelkin::AdServiceImpl::PF_KEY_GDPR_CONSENT}},
        {String, {Zelkin::Achievement::AchieveStore::ACHIEVE_STORE}},
        {Int, {"_RATE_FIRST_LAUNCH_TIME", "_RATE_LAST_ASKED_TIME", "_RATE_ASKED", "_RATE_RATED"}},
        {Int, {"_RATE_LAST_VERSION", "_RATE_CHECK_COUNT"}},
        {String, {"_NTP_SERVER_SCORE"}},
        {Int, {"_SOCIAL_ACCESSED", "_SOCIAL_LOGGED_IN", "_SOCIAL_FIRST_LOGIN"}},
        {Bool, {GameData::PF_KEY_USE_SFX, GameData::PF_KEY_USE_BGM, GameData::PF_KEY_USE_VIBRATE}},
        {Int, {GameData::PF_KEY_AGREEMENT_SHOW}},

        {Bool, {"Setting.push", "Setting.hasSeenIntro"}},
        {String, {"Setting.clientVersion"}},
        {Int, {"Setting.dataVersion", "Setting.l10nVersion"}},
        {Float, {"Setting.sfxVolume", "Setting.bgmVolume", "Setting.gameQuality"}},
        {Bool, {"Setting.disableGfx"}},
        {Int, {"Setting.smsStatus"}},
        {Bool, {"Setting.pushNight", "Setting.preload"}},
        {Int, {"Setting.publicStatus"}},
        {Bool, {"Setting.video", "Setting.photo", "User.isFirstRun"}},
        {String, {"User.userId", "User.name", "User.faceUrl"}},
        {Bool, {"User.GameCenterNotWork", "User.didStoragePermissionRequest"}},
        {Bool, {"Social.guestConnected", "Social.gameConnected", "Social.friendConnected"}},

        {Int, {"Game.lastEnteredChapterId"}},
        {IntArray, {"Game.openedChapterIds"}},
        {Int, {"Game.lastPlayedStageId", "Game.lastPlacedStageId", "Game.lastPlacedCrazyChapterID"}},
        {String, {"Game.lobbyPopupData"}},
        {IntArray, {"Game.boosterLockAdv", "Game.boosterLockCrazy", "Game.boosterLockRace", "Game.closedQuests"}},
        {StringArray, {"Game.tutorial"}},
        {IntArray, {"Game.unlockCrazyList", "Game.newCars", "Game.newPets"}},
        {Int, {"Game.leagueRestartWeek"}},
        {Bool, {"Game.leagueRestartOpen"}},
        {Int, {"Game.leagueRewardWeek"}},
        {Bool, {"Game.leagueRewardOpen", "Game.leaguePlay"}},

        {String, {LanguageSettings::LanguageKey}},
        {Int, {"_REVIEW_CONFIRMED"}},
        {IntArray, {"_REVIEW_OPENED_CHAPTERS"}},
        {File, {std::begin(PlayerFiles::Paths), std::end(PlayerFiles::Paths)}},
    };
}

bool Take(DataSnapshot& snapshot, const Row& row, const std::string& key) {
    switch (row.type) {
        case Float: return snapshot.SetFloat(key, row.isEncrypted);
        case Int: return snapshot.SetInt(key, row.isEncrypted);
        case Bool: return snapshot.SetBool(key, row.isEncrypted);
        case String: return snapshot.SetString(key, row.isEncrypted);
        case IntArray: return snapshot.SetIntArray(key);
        case StringArray: return snapshot.SetStringArray(key);
        case File: return snapshot.SetFileContents(key, row.isEncrypted);
        default: throw std::logic_error("a cloud copy cannot hold the kind of " + key);
    }
}

}  // namespace

DataSnapshot Capture() {
    DataSnapshot snapshot;
    snapshot.revision = Zelkin::EncryptedPrefs::GetInt(DataSnapshot::PF_KEY_REVISION);
    snapshot.timestamp = TimeUtil::GetTimeStamp();
    for (const Row& row : Rows()) {
        for (const std::string& key : row.keys) Take(snapshot, row, key);
    }
    for (const auto& [path, json] : GSApi::local().UnsavedFiles()) snapshot.SetFileContents(path, json, true);
    return snapshot;
}

void CheckPlayerFiles(const DataSnapshot& snapshot) {
    for (const std::string& name : snapshot.FileNames()) {
        if (std::ranges::count(PlayerFiles::Paths, name) == 0) throw engine::FormatError(name + " is not a state file");
    }
    for (const std::string path : PlayerFiles::Paths) {
        if (!snapshot.HasKey(path)) throw engine::FormatError(path + " is missing");
        const auto item = Zelkin::SnapshotItem::Parse(snapshot.GetValue(path));
        if (item.type != File || !item.isEncrypted) throw engine::FormatError(item.key + " is not a state file");
        PlayerFiles::Check(path, item.As<std::string>());
    }
}

}  // namespace CloudCopy
