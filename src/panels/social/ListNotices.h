// The notes over the lists of other players: "nothing here" and "not signed in". The game has no friend network, so
// each of them hides itself, whatever it is told.
// Here are SocialLogoutNotice, EmptyFriendsNotice, EmptyMyRecordNotice, EmptyRaceGlobalRankNotice, EmptyRaceMsgNotice,
// SocialLogoutNoticeMsg and SocialLogoutNoticeMyRecord.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"

class HiddenListNotice : public Component {
public:
    static void Describe(auto& d) { d.Field("root", &HiddenListNotice::root); }

    Ref<Object> root;

protected:
    void Hide() { root->SetActive(false); }
};

// Hidden from the start.

class SocialLogoutNotice : public HiddenListNotice {
public:
    void OnCreated() override { Hide(); }
};

class EmptyFriendsNotice : public HiddenListNotice {
public:
    void Init(Action /*onInvite*/) {}
    void OnClick_Invite() { onClick_Invite(); }

    void OnCreated() override { Hide(); }

    static void Describe(auto& d) {
        HiddenListNotice::Describe(d);
        d.Operation("OnClick_Invite", &EmptyFriendsNotice::OnClick_Invite);
    }

    Action onClick_Invite;
};

// As their template has them, until their list has its answer.

class AnsweredListNotice : public HiddenListNotice {
public:
    void Init(bool /*isEmpty*/, Action /*onClick*/ = {}) { Hide(); }
};

class EmptyMyRecordNotice : public AnsweredListNotice {};
class EmptyRaceGlobalRankNotice : public AnsweredListNotice {};
class EmptyRaceMsgNotice : public AnsweredListNotice {};
class SocialLogoutNoticeMsg : public AnsweredListNotice {};
class SocialLogoutNoticeMyRecord : public AnsweredListNotice {};
