// The base of the five panels that tell why an account cannot log in (AccountNotices.h). The login waits for its
// answer.
#pragma once

#include "model/records/DAccount.h"
#include "server/GSApiImpl.h"
#include "ui/BasePanel.h"

class PanelAccountState : public BasePanel {
public:
    /// `onConfirm` hears, once, whether the state has ended.
    virtual void Init(const DAccount& account, Delegate<void(bool)> onConfirm);
    void Close() override { CloseWith(false); }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Operation("OnClick_Faq", &PanelAccountState::OnClick_Faq);
    }

protected:
    using CancelRequest = void (GSApiImpl::*)(const DRequestParam&, GSApiImpl::OnSuccess, GSApiImpl::OnError);

    void InitPanel() override;

    /// Asks the server to end the state, and announces its yes with the panel `done`.
    void ProcCancel(CancelRequest request, TYPE_POPUP done);
    /// Opens that panel, and answers yes when it has closed.
    void AnnounceEnd(TYPE_POPUP done);
    void Answer(bool hasEnded) { std::exchange(onConfirm_, {})(hasEnded); }

    DAccount account_;

private:
    void OnClick_Faq();
    void ProcCancel_Error(TYPE_ERROR_MSG error);
    void CloseWith(bool hasEnded);

    Delegate<void(bool)> onConfirm_;
};
