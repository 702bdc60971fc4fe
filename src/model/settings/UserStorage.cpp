#include "model/settings/UserStorage.h"

#include "core/collections/ListExtensions.h"
#include "engine/render/Display.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/settings/LanguageSettings.h"
#include "model/settings/VQSettings.h"
#include "storage/EncryptedPrefs.h"

namespace UserStorage {
namespace {

namespace Store = Zelkin::EncryptedPrefs;

constexpr char SfxKey[] = "Setting.sfxVolume";
constexpr char BgmKey[] = "Setting.bgmVolume";
constexpr char QualityKey[] = "Setting.gameQuality";

void SetSfxVolume(float volume) {
    Store::SetFloat(SfxKey, volume);
    G.DispatchEvent(EventCreator::ChangeSfxVolume(volume));
}

void SetBgmVolume(float volume) {
    Store::SetFloat(BgmKey, volume);
    G.DispatchEvent(EventCreator::ChangeBgmVolume(volume));
}

void SetGameQuality(float quality) {
    if (quality == Setting::gameQuality()) return;
    Store::SetFloat(QualityKey, quality);
    G.DispatchEvent(EventCreator::ChangeGameQuality(quality));
}

void SetPushStatus(int status) {
    Setting::push.Set(Setting::IsPush(status));
    Setting::pushNight.Set(Setting::IsPushNight(status));
}

void Exclude(const Numbers& list, int id) {
    std::vector<int> ids = list();
    auto found = std::ranges::find(ids, id);
    if (found == ids.end()) return;
    ids.erase(found);
    list.Set(ids);
}

}  // namespace

float GetDefaultGameQuality() {
    return engine::Display::Get().drawsInSoftware() ? QUALITY_NORMAL : QUALITY_HIGH;
}

bool IsStructChanged() {
    return Store::GetInt(Setting::push.key, -1) == -1;
}

void Clear() {
    Setting::clientVersion.Set(VQSettings::instance().version);
    Setting::dataVersion.Set(0);
    Setting::l10nVersion.Set(0);
    Setting::sfxVolume.Set(DEFAULT_SFX_VOLUME);
    Setting::bgmVolume.Set(DEFAULT_BGM_VOLUME);
    Setting::gameQuality.Set(GetDefaultGameQuality());
    Setting::disableGfx.Set(false);
    Setting::smsStatus.Set(3);
    Setting::push.Set(true);
    Setting::pushNight.Set(true);
    Setting::publicStatus.Set(1);

    User::isFirstRun.Set(true);
    for (Text text : {User::userId, User::name, User::faceUrl}) text.Set("");

    using namespace Game;
    lastEnteredChapterId.Set(-1);
    for (Number place : {lastPlayedStageId, lastPlacedStageId, lastPlacedCrazyChapterID}) place.Set(0);
    for (Numbers list : {openedChapterIds, closedQuests, newCars, newPets}) list.Set({});
    for (Numbers boosters : {boosterLockAdv, boosterLockCrazy, boosterLockRace}) boosters.Set({0, 0, 0});
    lobbyPopupData.Set("");
    tutorial.Set({});
}

void Clear(const std::string& name, const std::string& faceUrl) {
    Clear();
    User::name.Set(name);
    User::faceUrl.Set(faceUrl);
}

namespace Setting {

constexpr Computed<float> sfxVolume{[] { return Store::GetFloat(SfxKey, DEFAULT_SFX_VOLUME); }, SetSfxVolume};
constexpr Computed<float> bgmVolume{[] { return Store::GetFloat(BgmKey, DEFAULT_BGM_VOLUME); }, SetBgmVolume};
constexpr Computed<float> gameQuality{[] { return Store::GetFloat(QualityKey, GetDefaultGameQuality()); },
                                      SetGameQuality};
constexpr Computed<bool> fps{[] { return false; }, [](bool shown) { Store::SetBool("Setting.fps", shown); }};
constexpr Computed<std::string> curLanguage{[]() -> std::string { return LanguageSettings::GetCurLanguage(); },
                                            [](std::string code) { LanguageSettings::SetCurLanguage(code); }};
constexpr Computed<int> pushStatus{GetPushStatus, SetPushStatus};

int GetPushStatus() {
    bool byDay = push();
    bool byNight = G.IsKorea() ? pushNight() : byDay;
    return 2 * byDay + byNight;
}

bool IsPush(int status) {
    return status == 2 || status == 3;
}

bool IsPushNight(int status) {
    return status == 1 || status == 3;
}

}  // namespace Setting

bool HasKey_Tutorial(const std::string& id) {
    return ListExtensions::Has(Game::tutorial(), id);
}

bool HasKey_Tutorial(int id) {
    return HasKey_Tutorial(std::to_string(id));
}

void SetKey_Tutorial(const std::string& id) {
    Store::AddStringArray(Game::tutorial.key, id, true);
}

void SetKey_Tutorial(int id) {
    SetKey_Tutorial(std::to_string(id));
}

bool HasKey_NewCars(int id) {
    return ListExtensions::Has(Game::newCars(), id);
}

void SetKey_NewCars(int id) {
    Store::AddIntArray(Game::newCars.key, id, true);
}

void DelKey_NewCars(int id) {
    Exclude(Game::newCars, id);
}

bool HasKey_NewPets(int id) {
    return ListExtensions::Has(Game::newPets(), id);
}

void SetKey_NewPets(int id) {
    Store::AddIntArray(Game::newPets.key, id, true);
}

void DelKey_NewPets(int id) {
    Exclude(Game::newPets, id);
}

}  // namespace UserStorage
