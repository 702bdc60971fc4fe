/*
 * Carries what the server on the device has decided over to the client's globals: `G`, the stored
 * settings, the encrypted prefs and the interface. `SignIn` has to run before the rest is of much
 * use, since it makes `G.ME`, without which `Publish` does nothing and `SetAlarmStatus` reaches
 * the settings only. For a request that succeeds, `GSApiLocal` saves first, then calls `Publish`,
 * `Deliver` and, for most requests, `FlushRequest`.
 */
#include "server/ClientRecords.h"

#include "core/text/Localization2.h"
#include "core/text/StringOp.h"
#include "engine/object/Scene.h"
#include "enginekit/device/DeviceUtil.h"
#include "flow/cloud/GameData.h"
#include "model/G.h"
#include "model/ReplyKeys.h"
#include "model/events/EventCreator.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DPrice.h"
#include "model/records/DUserMe.h"
#include "model/settings/UserStorage.h"
#include "server/Ghosts.h"
#include "server/balance/Basics.h"
#include "server/rules/Outgoing.h"
#include "server/state/UAccountData.h"
#include "services/ads/AdControl.h"
#include "services/social/SocialControlBridge.h"
#include "storage/EncryptedPrefs.h"
#include "storage/tables/Tables.h"
#include "ui/PopupControl.h"

namespace ClientRecords {
namespace {

namespace Setting = UserStorage::Setting;

// The name shown to others: the one at the game services while logged in there, else the one kept
// in the settings. `MyRacerName` has no such fallback.
std::string Nick() {
    return SocialControlBridge::isGameLoggedIn() ? SocialControlBridge::userName() : UserStorage::User::name();
}

// Without keys the ones stored earlier stay. With them, "_API_CACHE_FREE" gives the two entries
// "_API_CACHE_FREE_DK" and "_API_CACHE_FREE_MK".
void StoreOffer(const std::string& name, const std::optional<OfferKeys>& keys) {
    if (!keys) return;
    Zelkin::EncryptedPrefs::SetInt(name + "_DK", keys->dKey);
    Zelkin::EncryptedPrefs::SetInt(name + "_MK", keys->mKey);
}

void ClearButForSoundAndPicture() {
    // Copied into plain numbers before `Clear`, which wipes the settings they are read from.
    const float sfx = Setting::sfxVolume(), bgm = Setting::bgmVolume(), quality = Setting::gameQuality();
    UserStorage::Clear();
    Setting::sfxVolume.Set(sfx);
    Setting::bgmVolume.Set(bgm);
    Setting::gameQuality.Set(quality);
}

void SetNoAds() {
    GameData::instance().SetPurchasedNoAds();
    Zelkin::AdControl::HideBanner(true);
}

}  // namespace

void SignIn(int uid, bool isNewAccount) {
    G.isFirstAccessRegist = isNewAccount;
    // Has to come before the next line: once the id is set it is no longer empty, and clearing
    // after that would wipe it again.
    if (isNewAccount || UserStorage::User::userId().empty()) ClearButForSoundAndPicture();
    UserStorage::User::userId.Set(std::to_string(uid));

    if (!G.MONEY) G.MakeSharedRecords();  // the title makes them, but a sign-in need not come from there
    // A new player drives stage 1, and may want a revive there, before a lobby reply has brought the prices.
    if (G.PRICE && G.PRICE->retryRevive.price == 0) G.PRICE->UpdateByJson(Balance::PRICE_DATA());
    // A new record for each sign-in, so nothing of an earlier player stays in it. It is made after
    // the settings may have been cleared, so the flags below are the defaults for a new account.
    G.ME = std::make_shared<DUserMe>(std::to_string(uid));
    // The account does not hold these, and `Publish` stores whatever the record says.
    G.ME->smsStatus = Setting::smsStatus();
    G.ME->pushStatus = Setting::pushStatus();
    G.ME->publicStatus = Setting::publicStatus();

    // These are static, so they hold for all lobbies. `InitAccount` puts the same two numbers into
    // its reply, as "lastChapter" and "spc".
    DAdventureLobby::CHAPTER_LIMIT = Balance::LAST_CHAPTER;
    DAdventureLobby::STAGE_PER_CHAPTER = Balance::STAGES_PER_CHAPTER;
}

bool HasNoAds() {
    return GameData::instance().IsPurchasedNoAds();
}

// One lambda serves the three flags, with a member pointer naming the field in the record. With
// `push` as 0 and the others absent, 0 goes to `pushStatus` in the record and in the settings, and
// the other two keep their values.
void SetAlarmStatus(std::optional<int> sms, std::optional<int> push, std::optional<int> isPublic) {
    const auto set = [](std::optional<int> status, int DUser::*field, const auto& setting) {
        if (!status) return;
        // Before a sign-in there is no record. The setting alone is written then, and `SignIn`
        // copies it into the record it makes.
        if (G.ME) (*G.ME).*field = *status;
        setting.Set(*status);
    };
    set(sms, &DUser::smsStatus, Setting::smsStatus);
    set(push, &DUser::pushStatus, Setting::pushStatus);
    set(isPublic, &DUser::publicStatus, Setting::publicStatus);
}

// Writes the account as JSON and lets `ReplyKeys` read it back, so a new field has to be known on
// both sides to reach the client.
void Publish(const UAccountData& account) {
    if (G.ME) ReplyKeys::ApplyAccount(account.ToJson(Nick(), /*withMembers=*/false));
}

RacerName MyRacerName() {
    const std::string country = (Zelkin::StringOp() + Zelkin::DeviceUtil::GetCountryCode()).ToLower();
    return {country, SocialControlBridge::userName()};
}

// `GSApiLocal::Serve` calls this after the save and under a guard. An exception here skips the
// steps that remain, but neither the saved progress nor the answer.
void Deliver(const Outgoing& outgoing) {
    StoreOffer("_API_CACHE_FREE", outgoing.newOffers.freeBox);
    StoreOffer("_API_CACHE_BUBE", outgoing.newOffers.bubePacks);
    if (outgoing.noAds) SetNoAds();
    if (outgoing.upload) Ghosts::UploadGhost(*outgoing.upload, Nick());
}

bool TellOfFailedSave() {
    constexpr float Seconds = 6;
    const std::string scene = engine::Scene::Name();
    // The checks run from left to right, so no notice is tried without an interface. The result is
    // true only when the notice did show; on false the server tries again at the next save that
    // fails.
    return scene != "Title" && scene != "Tutorial" && PopupControl::FindRootUI() &&
           PopupControl::ShowGameNotification(Localization2::Get("@SAVE_FAILED"), Seconds);
}

void FlushRequest(const Dict& reply, const GSApiImpl::OnSuccess& onSuccess) {
    // Applied before `onSuccess`, so the callback finds the client's records up to date. The event
    // comes last, so its listeners also find what the callback has done.
    ReplyKeys::ApplyCommon(reply);
    onSuccess(reply);
    G.DispatchEvent(EventCreator::CompleteNetworkRequest());
}

}  // namespace ClientRecords
