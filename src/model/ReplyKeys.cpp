#include "model/ReplyKeys.h"

#include "engine/base/Text.h"
#include "model/G.h"
#include "model/records/DBadge.h"
#include "model/records/DBattery.h"
#include "model/records/DEventList.h"
#include "model/records/DFreeAdTickets.h"
#include "model/records/DMoney.h"
#include "model/records/DPrice.h"
#include "model/records/DServerTime.h"
#include "model/records/DSpin.h"
#include "model/records/DUserMe.h"
#include "model/settings/UserStorage.h"
#include "services/social/SocialControlBridge.h"

namespace ReplyKeys {

void ApplyCommon(const Dict& reply) {
    using namespace Reading;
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

void ApplyAccount(const Dict& account) {
    if (!G.ME) return;
    G.ME->UpdateByJson(account);
    UserStorage::Setting::smsStatus.Set(G.ME->smsStatus);
    UserStorage::Setting::pushStatus.Set(G.ME->pushStatus);
    UserStorage::Setting::publicStatus.Set(G.ME->publicStatus);
    G.MONEY->UpdateByJson(account);
    G.BATTERY->UpdateByJson(account);
    G.AD_TICKET->UpdateByJson(account);
    G.SPIN->UpdateByJson(account);
}

}  // namespace ReplyKeys
