#include "model/G.h"

#include "enginekit/device/DeviceUtil.h"
#include "model/DRequestParam.h"
#include "model/events/EventDispatcher.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DBadge.h"
#include "model/records/DBattery.h"
#include "model/records/DCrazyLobby.h"
#include "model/records/DEventList.h"
#include "model/records/DFreeAdTickets.h"
#include "model/records/DFriend.h"
#include "model/records/DMoney.h"
#include "model/records/DNoticeList.h"
#include "model/records/DPrice.h"
#include "model/records/DRaceLobby.h"
#include "model/records/DServerTime.h"
#include "model/records/DSpin.h"
#include "model/records/DVisit.h"

namespace {

template <class... Records>
void Make(CheckedPtr<Records>&... records) {
    ((records = MakeChecked<Records>()), ...);
}

}  // namespace

void Globals::Boot() {
    Make(SERVER_TIME, NOTICE);
}

bool Globals::IsKorea() {
    return Zelkin::DeviceUtil::GetCountryCode(false) == "KR";
}

void Globals::OnReceivedDevicePushId(std::string id) {
    DRequestDefaultParam::PUSH_ID = std::move(id);
    DRequestParam::defaultParam.isDirty = true;
}

std::string Globals::GetBundle(int version, std::string_view bundleFile) const {
    return fmt::format("{}bundle/android/{}_v{}", CDN_HOST, bundleFile, version);
}

std::string Globals::GetChapterMap(std::string_view mapFile) const {
    return fmt::format("{}mapc/{}.json", CDN_HOST, mapFile);
}

std::string Globals::GetGameTrack(std::string_view mapFile) const {
    return fmt::format("{}maps/{}.json", CDN_HOST, mapFile);
}

void Globals::DispatchEvent(EventBase& payload) {
    if (ED) ED->DispatchEvent(payload);
}

void Globals::MakeSharedRecords() {
    Make(MONEY, BATTERY, AD_TICKET, BADGE, LOBBY_ADV, LOBBY_CRA, LOBBY_RAC, VISIT, PRICE, SPIN, EVENT, FRIENDS);
}
