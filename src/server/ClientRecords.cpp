#include "server/ClientRecords.h"

#include "core/text/Localization2.h"
#include "core/text/StringOp.h"
#include "enginekit/device/DeviceUtil.h"
#include "flow/cloud/GameData.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DBadge.h"
#include "model/records/DBattery.h"
#include "model/records/DEventList.h"
#include "model/records/DFreeAdTickets.h"
#include "model/records/DMoney.h"
#include "model/records/DPrice.h"
#include "model/records/DServerTime.h"
#include "model/records/DSpin.h"
#include "model/records/DUserMe.h"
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

using namespace Reading;
namespace Setting = UserStorage::Setting;

std::string Nick() {
    return SocialControlBridge::isGameLoggedIn() ? SocialControlBridge::userName() : UserStorage::User::name();
}

void StoreOffer(const std::string& name, const std::optional<OfferKeys>& keys) {
    if (!keys) return;
    Zelkin::EncryptedPrefs::SetInt(name + "_DK", keys->dKey);
    Zelkin::EncryptedPrefs::SetInt(name + "_MK", keys->mKey);
}

void SetNoAds() {
    GameData::instance().SetPurchasedNoAds();
    Zelkin::AdControl::HideBanner(true);
}

/// A record that the title has not made yet is passed over.
void ApplyCommonKeys(const Dict& reply) {
    if (G.PRICE && reply.Has("ppt")) G.PRICE->UpdateByJson(DictOf(reply["ppt"]));
    if (G.SERVER_TIME && reply.Has("_tm")) G.SERVER_TIME->SetTime(reply["_tm"].AsInt());
    if (G.BADGE && reply.Has("badge")) G.BADGE->UpdateByJson(DictOf(reply["badge"]));
    if (reply.Has("nqc")) SocialControlBridge::UpdateAchievements(engine::Split(reply["nqc"].AsText(), ","));
    if (G.BATTERY && reply.Has("kmx")) G.BATTERY->UpdateByJson(ReadOr(reply, "kmx", std::vector<int>()));
    if (G.SPIN && reply.Has("spin")) G.SPIN->UpdateByJson(ListOf(reply["spin"]));
    if (G.EVENT && reply.Has("evdata")) {
        const List events = ListOf(reply["evdata"]);
        if (!events.empty()) G.EVENT->UpdateByJson(DictOf(events[0]));
    }
}

}  // namespace

void SignIn(int uid, bool isNewAccount) {
    G.isFirstAccessRegist = isNewAccount;
    if (isNewAccount || UserStorage::User::userId().empty()) UserStorage::Clear();
    UserStorage::User::userId.Set(std::to_string(uid));

    if (!G.MONEY) G.MakeSharedRecords();  // the title makes them, but a sign-in need not come from there
    // A new player drives stage 1, and may want a revive there, before a lobby reply has brought the prices.
    if (G.PRICE && G.PRICE->retryRevive.price == 0) G.PRICE->UpdateByJson(Balance::PRICE_DATA());
    G.ME = std::make_shared<DUserMe>(std::to_string(uid));
    // The account does not hold these, and `Publish` stores whatever the record says.
    G.ME->smsStatus = Setting::smsStatus();
    G.ME->pushStatus = Setting::pushStatus();
    G.ME->publicStatus = Setting::publicStatus();

    DAdventureLobby::CHAPTER_LIMIT = Balance::LAST_CHAPTER;
    DAdventureLobby::STAGE_PER_CHAPTER = Balance::STAGES_PER_CHAPTER;
}

void SetAlarmStatus(std::optional<int> sms, std::optional<int> push, std::optional<int> isPublic) {
    const auto set = [](std::optional<int> status, int DUser::*field, const auto& setting) {
        if (!status) return;
        if (G.ME) (*G.ME).*field = *status;
        setting.Set(*status);
    };
    set(sms, &DUser::smsStatus, Setting::smsStatus);
    set(push, &DUser::pushStatus, Setting::pushStatus);
    set(isPublic, &DUser::publicStatus, Setting::publicStatus);
}

void Publish(const UAccountData& account) {
    if (!G.ME) return;
    const Dict json = account.ToJson(Nick(), /*withMembers=*/false);
    G.ME->UpdateByJson(json);
    SetAlarmStatus(G.ME->smsStatus, G.ME->pushStatus, G.ME->publicStatus);
    G.MONEY->UpdateByJson(json);
    G.BATTERY->UpdateByJson(json);
    G.AD_TICKET->UpdateByJson(json);
    G.SPIN->UpdateByJson(json);
}

RacerName MyRacerName() {
    const std::string country = (Zelkin::StringOp() + Zelkin::DeviceUtil::GetCountryCode()).ToLower();
    return {country, SocialControlBridge::userName()};
}

void Deliver(const Outgoing& outgoing) {
    StoreOffer("_API_CACHE_FREE", outgoing.newOffers.freeBox);
    StoreOffer("_API_CACHE_BUBE", outgoing.newOffers.bubePacks);
    if (outgoing.noAds) SetNoAds();
    if (outgoing.upload) Ghosts::UploadGhost(*outgoing.upload, Nick());
}

bool TellOfFailedSave() {
    constexpr float Seconds = 6;
    return PopupControl::FindRootUI() &&
           PopupControl::ShowGameNotification(Localization2::Get("@SAVE_FAILED"), Seconds);
}

void FlushRequest(const Dict& reply, const GSApiImpl::OnSuccess& onSuccess) {
    ApplyCommonKeys(reply);
    onSuccess(reply);
    G.DispatchEvent(EventCreator::CompleteNetworkRequest());
}

}  // namespace ClientRecords
