#include "panels/settings/account/PanelUnregist.h"

#include "core/text/Localization2.h"
#include "flow/login/GSLogin.h"
#include "scenes/SceneChanger.h"
#include "ui/PopupControl.h"
#include "ui/common/PanelConfirmBase.h"

namespace {

// Without the notice a refusal, which is all that the server on the device ever answers, would look like a success.
void LeaveForTitle(bool isDeleted) {
    if (isDeleted) return SceneChanger::ChangeToTitle();
    const auto notice = PopupControl::OpenPopup<PanelConfirmBase>(TYPE_POPUP::normalConfirm);
    if (!notice) return SceneChanger::ChangeToTitle();
    notice->Init(Localization2::Get("@UNREGIST_RefusedTitle"), Localization2::Get("@UNREGIST_Refused"));
    notice->OnClosePanel = SceneChanger::ChangeToTitle;
}

}  // namespace

void PanelUnregist::OnClick_Yes() {
    GSLogin::impl().Logout(LeaveForTitle);
}

void PanelUnregistDone::LazyStart() {
    BasePanel::LazyStart();
    After(engine::Seconds(2), SceneChanger::ChangeToTitle);
}
