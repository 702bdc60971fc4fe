// The panels of the five account states, and the three that say that one of them has ended. The server on the device
// puts no account into any of these states.
// Here are PanelLoginBan, PanelLoginSanctionP, PanelLoginSanctionE, PanelLoginUnregist, PanelLoginSleep,
// PanelAccountStateEnded, PanelLoginBanCancelDone, PanelLoginUnregistCancelDone and PanelLoginSleepCancelDone.
#pragma once

#include "core/text/Format.h"
#include "core/time/TimeUtil.h"
#include "panels/system/account/PanelAccountCountdown.h"
#include "ui/common/PlainPanel.h"

class PanelLoginBan : public PanelAccountCountdown {
    void OnTimeOver() override { AnnounceEnd(TYPE_POPUP::loginBanCancelDone); }
};

/// A sanction for a time.
class PanelLoginSanctionP : public PanelAccountCountdown {
    void OnTimeOver() override { CloseAtOnceWith(true); }
};

/// A sanction without an end.
class PanelLoginSanctionE : public PanelAccountState {};

/// The account waits to be deleted, and can be kept until then.
class PanelLoginUnregist : public PanelAccountCountdown {
public:
    static void Describe(auto& d) {
        PanelAccountCountdown::Describe(d);
        d.Operation("OnClick_Cancel", &PanelLoginUnregist::OnClick_Cancel);
    }

private:
    void OnClick_Cancel() { ProcCancel(&GSApiImpl::UnregistCancel, TYPE_POPUP::loginUnregistCancelDone); }
    void OnTimeOver() override { CloseAtOnceWith(false); }
};

/// The account has not been used for long, and can be woken.
class PanelLoginSleep : public PanelAccountState {
public:
    void Init(const DAccount& account, Delegate<void(bool)> onConfirm) override {
        lblTime->SetText(ToText(TimeUtil::ConvertTimeStampToDateTime(account.lastLogin), "yyyy-MM-dd HH:mm"));
        PanelAccountState::Init(account, std::move(onConfirm));
    }

    static void Describe(auto& d) {
        PanelAccountState::Describe(d);
        d.Field("lblTime", &PanelLoginSleep::lblTime);
        d.Operation("OnClick_Cancel", &PanelLoginSleep::OnClick_Cancel);
    }

    Ref<engine::Label> lblTime;

private:
    void OnClick_Cancel() { ProcCancel(&GSApiImpl::SleepCancel, TYPE_POPUP::loginSleepCancelDone); }
};

/// Closes by itself.
class PanelAccountStateEnded : public PlainPanel {
    void LazyStart() override {
        PlainPanel::LazyStart();
        After(engine::Seconds(2), {this, &PlainPanel::Close});
    }
};

class PanelLoginBanCancelDone : public PanelAccountStateEnded {};
class PanelLoginUnregistCancelDone : public PanelAccountStateEnded {};
class PanelLoginSleepCancelDone : public PanelAccountStateEnded {};
