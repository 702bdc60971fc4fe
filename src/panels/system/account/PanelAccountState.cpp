#include "panels/system/account/PanelAccountState.h"

#include "enginekit/device/DeviceUtil.h"
#include "flow/login/GSStatus.h"
#include "model/DRequestParam.h"
#include "server/GSApi.h"
#include "ui/PopupControl.h"

void PanelAccountState::Init(const DAccount& account, Delegate<void(bool)> onConfirm) {
    account_ = account;
    onConfirm_ = std::move(onConfirm);
    StartTweenDelay();
}

void PanelAccountState::InitPanel() {
    autoStartTween = false;
    BasePanel::InitPanel();
}

void PanelAccountState::ProcCancel(CancelRequest request, TYPE_POPUP done) {
    const auto onSuccess = [this, done](const Dict&) {
        PopupControl::ToggleMiniLoadingPopup(false);
        AnnounceEnd(done);
    };
    PopupControl::ToggleMiniLoadingPopup(true);
    DRequestParam rp;
    rp.Add("aid", account_.uid);
    (GSApi::impl().*request)(rp, {this, onSuccess}, {this, &PanelAccountState::ProcCancel_Error});
}

void PanelAccountState::AnnounceEnd(TYPE_POPUP done) {
    PopupControl::OpenPopup(done)->OnClosePanel = {this, [this] { CloseWith(true); }};
}

void PanelAccountState::OnClick_Faq() {
    Zelkin::DeviceUtil::OpenUrl(GSStatus::impl().GetFaqUrl(std::to_string(account_.uid), ""));
}

void PanelAccountState::ProcCancel_Error(TYPE_ERROR_MSG error) {
    Log::Error("[PLIMBO::{}] ProcCancel_Error:: {}", type().name, engine::EnumName(error));
    PopupControl::ToggleMiniLoadingPopup(false);
    CloseWith(false);
}

void PanelAccountState::CloseWith(bool hasEnded) {
    Answer(hasEnded);
    DestroyWithTween();
}
