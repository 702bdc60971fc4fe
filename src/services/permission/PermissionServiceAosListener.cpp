/*
 * Answers for the storage permission, whatever `PermissionType` is passed. `OnCreated` must have
 * found a phone that can be asked; until then `activity_` is null and every answer is no. A
 * request parks its callback in `onCompleteRequest_` until the phone reports back.
 */
#include "services/permission/PermissionServiceAosListener.h"

#include "engine/object/Scene.h"
#include "engine/platform/services/Phone.h"
#include "model/settings/UserStorage.h"

bool PermissionServiceAosListener::HavePermission(PermissionType) const {
    return activity_ && activity_->isGranted;
}

bool PermissionServiceAosListener::ShouldShowPermissionRationale(PermissionType) const {
    return activity_ && activity_->wouldExplain;
}

void PermissionServiceAosListener::RequestPermission(PermissionType, PermissionServiceImpl::OnComplete onComplete) {
    if (!activity_) return onComplete(false);
    // Set only when the phone is really asked; `PermissionServiceHelper` goes by it.
    UserStorage::User::didStoragePermissionRequest.Set(true);
    onCompleteRequest_ = std::move(onComplete);
    activity_->Request({this, &PermissionServiceAosListener::OnComplete_RequestStoragePermission});
}

void PermissionServiceAosListener::OnComplete_RequestStoragePermission(const std::string& result) {
    // Emptied before the call, so a callback that asks again keeps its new entry.
    std::exchange(onCompleteRequest_, {})(result == "success");
}

void PermissionServiceAosListener::OnCreated() {
    instance = this;
    engine::Scene::KeepAcrossScenes(object());
    engine::StoragePermission& permission = engine::StoragePermission::Get();
    if (!permission.canBeAsked) return Log::Error("PermissionControl - {} is not found", "StoragePermission");
    activity_ = &permission;
}
