// The rows of players whom one may challenge to a duel. No list shows them yet.
// Here are ItemRaceMsgList and ItemRace2FriendList.
#pragma once

#include "engine/ui/Label.h"
#include "model/CheckedPtr.h"
#include "model/records/DUser.h"
#include "panels/social/races/RaceOffers.h"
#include "ui/widgets/ProfilePictureSetter.h"
#include "ui/widgets/ScrollViewItemBase.h"

/// A friend, or a challenge that has been sent or received. Its object has the `ProfilePictureSetter`.
class ItemRaceMsgList : public ScrollViewItemBase {
public:
    struct Entry : DataBase {
        using DataBase::DataBase;

        Ref<BasePanel> parentPanel;
        CheckedPtr<DUser> info;  // a challenge is a `DUserPvp`
        bool hasGhost = false;   // the friend has a recorded race
    };

    void SetData(Data record) override;
    Duel challenge() const;
    Duel revenge() const { return {TYPE_PVP::revenge, message().msgId}; }

    void OnClick_Challenge() { challenge().Open(); }
    void OnClick_Revenge() { revenge().Open(); }
    void OnClick_Replay() { WatchReplay(ReplayType::message, message().msgId, dataAs<Entry>().parentPanel); }
    void OnClick_Detail();

    void OnCreated() override;

    static void Describe(auto& d) {
        ScrollViewItemBase::Describe(d);
        d.Field("texCar", &ItemRaceMsgList::texCar);
        d.Field("texPet", &ItemRaceMsgList::texPet);
        d.Field("lblName", &ItemRaceMsgList::lblName);
        d.Field("lblRaceScore", &ItemRaceMsgList::lblRaceScore);
        d.Field("widAttack", &ItemRaceMsgList::widAttack);
        d.Field("widWait", &ItemRaceMsgList::widWait);
        d.Field("widRematch", &ItemRaceMsgList::widRematch);
        d.Field("btnChallenge", &ItemRaceMsgList::btnChallenge);
        d.Field("btnChallenge2", &ItemRaceMsgList::btnChallenge2);
        d.Field("btnRevenge", &ItemRaceMsgList::btnRevenge);
        d.Field("btnDetail", &ItemRaceMsgList::btnDetail);
        d.Field("lblTurn", &ItemRaceMsgList::lblTurn);
        d.Operation("OnClick_Replay", &ItemRaceMsgList::OnClick_Replay);
    }

    Ref<engine::Picture> texCar, texPet;  // may both be none
    Ref<engine::Label> lblName, lblRaceScore, lblTurn;
    Ref<Object> widAttack, widWait, widRematch;
    Ref<engine::Button> btnChallenge, btnChallenge2;  // without and with a recorded race
    Ref<engine::Button> btnRevenge, btnDetail;

private:
    const DUserPvp& message() const { return dynamic_cast<const DUserPvp&>(*dataAs<Entry>().info); }
};

/// A friend in the tournament's list. Its object has the `ProfilePictureSetter`.
class ItemRace2FriendList : public ScrollViewItemBase {
public:
    struct Entry : DataBase {
        using DataBase::DataBase;

        DUserPvp userInfo;
    };

    void SetData(Data record) override;
    Duel challenge() const { return {TYPE_PVP::challenge, dataAs<Entry>().userInfo.uid}; }

    void OnClick_Challenge() { challenge().Open(); }
    void OnClick_ShowInfo();

    void OnCreated() override;

    static void Describe(auto& d) {
        ScrollViewItemBase::Describe(d);
        d.Field("btnShowInfo", &ItemRace2FriendList::btnShowInfo);
        d.Field("btnChallenge", &ItemRace2FriendList::btnChallenge);
        d.Field("lblName", &ItemRace2FriendList::lblName);
        d.Field("plimboIcon", &ItemRace2FriendList::plimboIcon);
        d.Field("petIcon", &ItemRace2FriendList::petIcon);
    }

    Ref<engine::Button> btnShowInfo, btnChallenge;
    Ref<engine::Label> lblName;
    Ref<engine::Picture> plimboIcon, petIcon;
};
