// The client's own settings and flags, by name, in the encrypted preference store:
//
//     if (UserStorage::Setting::push()) UserStorage::Game::lastPlayedStageId.Set(3);
#pragma once

#include "model/settings/GameQuality.h"
#include "model/settings/Preference.h"

namespace UserStorage {

using namespace Preference;

inline constexpr float DEFAULT_BGM_VOLUME = 1;
inline constexpr float DEFAULT_SFX_VOLUME = 1;

/// High; normal without a graphics card, where the smooth edges of the high level cost half the speed.
float GetDefaultGameQuality();

/// The store has never been cleared, or has been damaged since.
bool IsStructChanged();
/// Lays down what a new player starts with. The league's notes, the social flags and a few others stay.
void Clear();
void Clear(const std::string& name, const std::string& faceUrl);

namespace Setting {

inline constexpr Text clientVersion{"Setting.clientVersion"};  // at the last `Clear`
inline constexpr Number dataVersion{"Setting.dataVersion"};
inline constexpr Number l10nVersion{"Setting.l10nVersion"};
inline constexpr Flag disableGfx{"Setting.disableGfx"};
inline constexpr Number smsStatus{"Setting.smsStatus"};
inline constexpr Flag push{"Setting.push", true};
inline constexpr Flag pushNight{"Setting.pushNight", true};
inline constexpr Number publicStatus{"Setting.publicStatus"};
inline constexpr Flag hasSeenIntro{"Setting.hasSeenIntro"};
inline constexpr Flag preload{"Setting.preload"};
inline constexpr Flag video{"Setting.video"};
inline constexpr Flag photo{"Setting.photo"};

// 0 to 1. Setting one posts its event; the quality only when it changes.
extern const Computed<float> sfxVolume, bgmVolume, gameQuality;
/// Is stored, but always reads false.
extern const Computed<bool> fps;
/// Kept by `LanguageSettings`.
extern const Computed<std::string> curLanguage;

/// `push` (2) and `pushNight` (1) in one number. Only Korea asks about the night: elsewhere it follows the day.
extern const Computed<int> pushStatus;
int GetPushStatus();
bool IsPush(int status);
bool IsPushNight(int status);

}  // namespace Setting

namespace User {

inline constexpr Flag isFirstRun{"User.isFirstRun"};  // no login has been answered yet
inline constexpr Text userId{"User.userId"};
inline constexpr Text name{"User.name"};
inline constexpr Text faceUrl{"User.faceUrl"};
inline constexpr Flag GameCenterNotWork{"User.GameCenterNotWork"};
inline constexpr Flag didStoragePermissionRequest{"User.didStoragePermissionRequest"};

}  // namespace User

namespace Social {

inline constexpr Flag guestConnected{"Social.guestConnected"};
inline constexpr Flag gameConnected{"Social.gameConnected"};
inline constexpr Flag friendConnected{"Social.friendConnected"};

}  // namespace Social

namespace Game {

inline constexpr Number lastEnteredChapterId{"Game.lastEnteredChapterId", 1};  // -1: the lobby works it out
inline constexpr Numbers openedChapterIds{"Game.openedChapterIds"};            // whose opening has been shown
inline constexpr Number lastPlayedStageId{"Game.lastPlayedStageId", 1};
inline constexpr Number lastPlacedStageId{"Game.lastPlacedStageId", 1};  // where the character stands on the map
inline constexpr Number lastPlacedCrazyChapterID{"Game.lastPlacedCrazyChapterID"};
inline constexpr Numbers unlockCrazyList{"Game.unlockCrazyList"};  // chapters whose unlocking has been shown
inline constexpr Text lobbyPopupData{"Game.lobbyPopupData"};
inline constexpr Numbers closedQuests{"Game.closedQuests"};
inline constexpr Texts tutorial{"Game.tutorial"};  // those that have been seen

// The boosters that each ready panel keeps chosen
inline constexpr Numbers boosterLockAdv{"Game.boosterLockAdv", 3};
inline constexpr Numbers boosterLockCrazy{"Game.boosterLockCrazy", 3};
inline constexpr Numbers boosterLockRace{"Game.boosterLockRace", 3};

// Units obtained and not yet looked at
inline constexpr Numbers newCars{"Game.newCars"};
inline constexpr Numbers newPets{"Game.newPets"};

// The league's two notices: the week that each was last due in, and whether it has been shown
inline constexpr Number leagueRestartWeek{"Game.leagueRestartWeek", -1};
inline constexpr Flag leagueRestartOpen{"Game.leagueRestartOpen"};
inline constexpr Number leagueRewardWeek{"Game.leagueRewardWeek", -1};
inline constexpr Flag leagueRewardOpen{"Game.leagueRewardOpen"};
inline constexpr Flag leaguePlay{"Game.leaguePlay"};  // the player has taken part

}  // namespace Game

bool HasKey_Tutorial(const std::string& id);
bool HasKey_Tutorial(int id);
void SetKey_Tutorial(const std::string& id);
void SetKey_Tutorial(int id);

bool HasKey_NewCars(int id);
void SetKey_NewCars(int id);
void DelKey_NewCars(int id);
bool HasKey_NewPets(int id);
void SetKey_NewPets(int id);
void DelKey_NewPets(int id);

}  // namespace UserStorage
