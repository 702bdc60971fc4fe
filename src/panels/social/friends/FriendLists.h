// The friends panel and its lists. The game has no friend network: nothing fills them, and a row shows what its
// template has. Only the choice of friends works.
// Here are PanelInvitationConfirm, FriendChoiceList, KeyAskList, InvitationList, InvitationView, ItemInvitationList,
// ItemKeyAskList, FriendCell, ItemInvitationListSub, ItemInvitationView, ItemKeyAskListSub and ItemSendKeyView.
#pragma once

#include "model/records/DUser.h"
#include "ui/common/PanelConfirmBase.h"
#include "ui/common/PlainPanel.h"
#include "ui/widgets/PageViewBase.h"
#include "ui/widgets/ScrollViewBase.h"

/// The friends who are ticked in a list, in the order of ticking. One who is added twice counts twice.
class FriendSelection {
public:
    void Add(const DUser& user) { users_.push_back(user); }
    // These two go by the platform's id.
    void Remove(const DUser& user);
    bool Contain(const DUser& user) const;
    void Clear() { users_.clear(); }

    int GetCount() const { return std::ssize(users_); }
    bool Empty() const { return users_.empty(); }
    const std::vector<DUser>& GetUserInfoList() const { return users_; }
    std::vector<std::string> GetPidList() const;
    /// "17,4,99"
    std::string GetUidList() const;

private:
    std::vector<DUser> users_;
};

class PanelFriendList : public PlainPanel {
public:
    void OpenInvitationTab() {}
};

class PanelInvitationConfirm : public PanelConfirmBase {};

class FriendChoiceList : public ScrollViewBase {
public:
    using TargetInfo = FriendSelection;

    void Init() {}

    TargetInfo targetInfo;
};

class MyFriendList : public FriendChoiceList {};
class KeyAskList : public FriendChoiceList {};

class InvitationList : public ScrollViewBase {
public:
    void Init() {}
};

class InvitationView : public PageViewBase {
public:
    void Init() {}
};

class ItemMyFriendList : public ScrollViewItemBase {};
class ItemInvitationList : public ScrollViewItemBase {};
class ItemKeyAskList : public ScrollViewItemBase {};

/// One friend on a page, or among the several of a row.
class FriendCell : public PageViewItemBase {
public:
    void SetData(Data) override {}
};

class ItemInvitationListSub : public FriendCell {};
class ItemInvitationView : public FriendCell {};
class ItemKeyAskListSub : public FriendCell {};
class ItemSendKeyView : public FriendCell {};
