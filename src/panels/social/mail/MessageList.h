// The list of mails. A row leaves when its mail has been read, or has expired.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "model/events/Payloads.h"
#include "model/records/DMail.h"
#include "ui/widgets/ScrollViewBase.h"

class ItemMessageList : public ScrollViewItemBase {
public:
    struct Entry : DataBase {
        Entry(int dataID, DMail mailInfo) : DataBase(dataID), mailInfo(std::move(mailInfo)) {}

        DMail mailInfo;
    };

    void SetData(Data record) override;
    void OnClick_Confirm();

    void OnCreated() override;

    static void Describe(auto& d) {
        ScrollViewItemBase::Describe(d);
        d.Field("imgIcon", &ItemMessageList::imgIcon);
        d.Field("lbMessage", &ItemMessageList::lbMessage);
        d.Field("btnConfirm", &ItemMessageList::btnConfirm);
        d.Field("lbRemainTime", &ItemMessageList::lbRemainTime);
    }

    Ref<engine::Sprite> imgIcon;
    Ref<engine::Label> lbMessage, lbRemainTime;
    Ref<engine::Button> btnConfirm;
};

class MessageList : public ScrollViewBase {
public:
    /// Of `ItemMessageList::Entry`.
    void Init(DataList mails);

    // It is off from a tap on a mail until that mail's panel has closed.
    void TurnOn_CheckExpiredMsg() { stopCheckingExpiredMsg_ = false; }
    void TurnOff_CheckExpiredMsg() { stopCheckingExpiredMsg_ = true; }

    // -1 when there is no such mail.
    int FindDataIndex(const std::string& mailId) const;
    int FindDataID(const std::string& mailId) const;

    void OnCreated() override;
    void OnEnabled() override;

private:
    Routine CheckExpiredMsg();
    void RemoveExpired();
    void OnClickMsgConfirm(const EUIEvent&) { TurnOff_CheckExpiredMsg(); }
    void OnSuccessMsgRead(const EUIEvent& event);

    bool stopCheckingExpiredMsg_ = false;
    engine::RoutineHandle expiry_;
};
