// The player's own past races. No panel shows them yet, and the server on the device keeps none. Here is ItemPvpRecord.
#pragma once

#include "engine/ui/Label.h"
#include "model/records/DRaceLobby.h"
#include "panels/social/ListNotices.h"
#include "panels/social/races/RaceOffers.h"
#include "ui/widgets/ScrollViewBase.h"

/// One race. By itself its buttons do nothing.
class ItemPvpRecord : public ScrollViewItemBase {
public:
    // Copies the record before filling the labels, so the row does not need the caller's record
    // afterwards. A rank of 1 switches the row to its look for a win.
    void Init(const DRaceRecord& record);

    static void Describe(auto& d) {
        ScrollViewItemBase::Describe(d);
        d.Field("lblRank", &ItemPvpRecord::lblRank);
        d.Field("lblRecorded", &ItemPvpRecord::lblRecorded);
        d.Field("lblMap", &ItemPvpRecord::lblMap);
        d.Field("lblLapTime", &ItemPvpRecord::lblLapTime);
        d.Field("widWinner", &ItemPvpRecord::widWinner);
        d.Field("btnChallenge", &ItemPvpRecord::btnChallenge);
        d.Field("btnReplay", &ItemPvpRecord::btnReplay);
    }

    Ref<engine::Label> lblRank, lblRecorded, lblMap, lblLapTime;
    Ref<Object> widWinner;
    Ref<engine::Button> btnChallenge, btnReplay;
    // The record that the row shows now. The derived row takes the id for a challenge or a replay
    // from here, not from the labels.
    DRaceRecord info;
};

// A row whose buttons work. The handlers are bound once, when the row is created, and look up the
// record at the click, so a row that has been given another entry acts on the new one.
class ItemMyRaceRecordList : public ItemPvpRecord {
public:
    struct Entry : DataBase {
        Entry(int dataID, DRaceRecord info, Ref<BasePanel> parentPanel)
            : DataBase(dataID), info(info), parentPanel(parentPanel) {}

        // The constructor copies the record, so the entry outlives the reply from which it was
        // read.
        DRaceRecord info;
        Ref<BasePanel> parentPanel;
    };

    void SetData(Data record) override;
    // The time of recording is also the race's id for the server: a `recorded` of 1500 gives the
    // rtid "1500".
    Duel challenge() const { return {TYPE_PVP::vs5, std::to_string(info.recorded)}; }
    void OnClick_Challenge() { challenge().Open(); }
    // Needs a row that `SetData` has filled, because the panel to close on a refusal comes from
    // the entry.
    void OnClick_Replay() { WatchReplay(ReplayType::record, info.recorded, dataAs<Entry>().parentPanel); }

    void OnCreated() override;
};

// A list that stays without new rows until the server has answered. A failed request leaves rows
// and notices as they were and only reports false.
class MyRaceRecordList : public ScrollViewBase {
public:
    /// Asks the server. `onInit` hears whether it has answered with a list.
    void Init(Ref<BasePanel> parentPanel, Delegate<void(bool)> onInit);

    static void Describe(auto& d) {
        ScrollViewBase::Describe(d);
        d.Field("emptyMyRecordNotice", &MyRaceRecordList::emptyMyRecordNotice);
        d.Field("socialLogoutNotice", &MyRaceRecordList::socialLogoutNotice);
    }

    Ref<EmptyMyRecordNotice> emptyMyRecordNotice;
    Ref<SocialLogoutNoticeMyRecord> socialLogoutNotice;

private:
    // Runs before `onInit` hears true, so the rows and notices are set up by then.
    void ShowRecords(const Dict& reply, Ref<BasePanel> parentPanel);
};
