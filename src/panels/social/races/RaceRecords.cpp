/*
 * Fetches the player's races from the server and turns each into a row of a scrolling list. The
 * reply updates the shared lobby first, then becomes a list of entries that also decides about the
 * two notices for an empty list. As a row receives its entry, it fills its widgets from the record
 * and keeps a copy for its buttons.
 */
#include "panels/social/races/RaceRecords.h"

#include "core/text/Format.h"
#include "core/text/Localization2.h"
#include "core/time/TimeUtil.h"
#include "model/G.h"
#include "model/PlimboUtil.h"
#include "panels/modes/ready/PanelGameReadyControl.h"
#include "scenes/FuncUtil.h"
#include "server/GSApi.h"
#include "ui/PopupControl.h"

namespace {

std::string PlaceText(int place) {
    // A place that has no name falls back to its number: if `GetPlaceName(4)` gives an empty text,
    // the row reads "4th".
    const std::string name = PlimboUtil::GetPlaceName(place);
    return name.empty() ? Format("{0}th", place) : name;
}

}  // namespace

void ItemPvpRecord::Init(const DRaceRecord& record) {
    info = record;
    lblRank->SetText(PlaceText(info.rank));
    lblRecorded->SetText(TimeUtil::ConvertTimeAgo(TimeUtil::GetTimeStamp() - info.recorded, false));
    // The map's number is padded to three digits, so map 7 ends in "007".
    lblMap->SetText(Format("{0} - {1:000}", Localization2::Get("@AD_0189"), info.map));
    lblLapTime->SetText(TimeUtil::ConvertLapTime(info.laptime));
    widWinner->SetActive(info.rank == 1);
    // A race that was won has the winner's mark instead of the button for a challenge, so just one
    // of the two shows.
    btnChallenge->object().SetActive(info.rank != 1);
}

void ItemMyRaceRecordList::SetData(Data record) {
    ScrollViewItemBase::SetData(record);
    Init(dataAs<Entry>().info);
}

void ItemMyRaceRecordList::OnCreated() {
    btnChallenge->onClick.Set({this, &ItemMyRaceRecordList::OnClick_Challenge});
    btnReplay->onClick.Set({this, &ItemMyRaceRecordList::OnClick_Replay});
}

void MyRaceRecordList::Init(Ref<BasePanel> parentPanel, Delegate<void(bool)> onInit) {
    const auto onReply = [=, this](const Dict& reply) {
        PopupControl::ToggleMiniLoadingPopup(false);
        ShowRecords(reply, parentPanel);
        onInit(true);
    };
    const auto onError = [onInit](TYPE_ERROR_MSG) {
        PopupControl::ToggleMiniLoadingPopup(false);
        onInit(false);
    };
    PopupControl::ToggleMiniLoadingPopup(true);
    // `onReply` goes with `this` because it fills the list; `onError` touches only the popup and
    // `onInit`.
    GSApi::impl().GetRaceRecords({this, onReply}, onError);
}

void MyRaceRecordList::ShowRecords(const Dict& reply, Ref<BasePanel> parentPanel) {
    G.LOBBY_RAC->UpdateByJson(reply["rac"].AsDict());
    DataList records;
    for (const Value& each : reply["records"].AsList()) {
        const DRaceRecord race(each.AsDict());
        // The size before the entry is added serves as its id, so the ids run 0, 1, 2 in the
        // server's order.
        records.push_back(std::make_shared<ItemMyRaceRecordList::Entry>(std::ssize(records), race, parentPanel));
    }
    const auto goRacing = [] { FuncUtil::CallIfConnectedInternet([] { PanelGameReadyControl::OpenRace5(); }); };
    // Both notices must ask `records.empty()` before the list is moved away below.
    emptyMyRecordNotice->Init(records.empty(), goRacing);
    socialLogoutNotice->Init(records.empty());
    ScrollViewBase::Init("Scene/PanelItems/ItemMyRaceRecordList", std::move(records));
}
