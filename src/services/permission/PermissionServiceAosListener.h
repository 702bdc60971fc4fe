// Puts the questions about the storage permission to the phone, and waits for the answer of its dialog across scenes.
#pragma once

#include "engine/object/Component.h"
#include "services/permission/PermissionService.h"

namespace engine {
struct StoragePermission;
}

class PermissionServiceAosListener : public Component {
public:
    using PermissionType = PermissionService::PermissionType;

    static inline Ref<PermissionServiceAosListener> instance;

    // Where there is nobody to ask, every answer is no.
    bool HavePermission(PermissionType type) const;
    bool ShouldShowPermissionRationale(PermissionType type) const;
    /// A request that is still open will never hear its answer: this one takes its place.
    void RequestPermission(PermissionType type, PermissionServiceImpl::OnComplete onComplete);
    /// The phone's answer; only "success" grants.
    void OnComplete_RequestStoragePermission(const std::string& result);

    void OnCreated() override;

private:
    engine::StoragePermission* activity_ = nullptr;
    PermissionServiceImpl::OnComplete onCompleteRequest_;
};
