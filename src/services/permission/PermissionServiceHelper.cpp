/*
 * Decides whether the player sees an explanation before the system asks for storage access, and
 * passes the answer to `onComplete`.
 */
#include "services/permission/PermissionServiceHelper.h"

#include "core/text/Localization2.h"
#include "model/settings/UserStorage.h"
#include "ui/PopupControl.h"
#include "ui/common/PanelConfirmBase.h"

void PermissionServiceHelper::RequestPermissionForPhotoShare(Ref<Object>,
                                                             PermissionServiceImpl::OnComplete onComplete) {
    constexpr auto Storage = PermissionService::PermissionType::Storage;
    PermissionServiceImpl& service = PermissionService::impl();
    if (service.HavePermission(Storage)) return onComplete(true);

    // Copies `onComplete`, because the panel closes after this call has returned.
    const auto ask = [onComplete] { PermissionService::impl().RequestPermission(Storage, onComplete); };
    // Android offers no rationale before the first request either, so the stored flag is needed to
    // tell a first asking from a final refusal.
    const bool hasMadeUpTheirMind =
        UserStorage::User::didStoragePermissionRequest() && !service.ShouldShowPermissionRationale(Storage);
    if (hasMadeUpTheirMind) return ask();

    const Ref<PanelConfirmBase> panel = PopupControl::OpenPopup<PanelConfirmBase>(TYPE_POPUP::normalConfirm);
    if (!panel) return ask();
    panel->Init(Localization2::Get("@AD_0227"), Localization2::Get("@AD_0228"));
    panel->OnClosePanel = ask;
}
