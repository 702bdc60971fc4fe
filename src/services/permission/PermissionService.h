// Asks the platform for permissions. Panels go through `PermissionServiceHelper`, which explains first.
#pragma once

#include "Common.h"

class PermissionServiceImpl;

namespace PermissionService {

enum class PermissionType { Storage };

/// A `PermissionServiceAos`.
PermissionServiceImpl& impl();

}  // namespace PermissionService

/// By itself, a platform on which everything is allowed.
class PermissionServiceImpl {
public:
    using PermissionType = PermissionService::PermissionType;
    using OnComplete = Delegate<void(bool granted)>;

    virtual ~PermissionServiceImpl() = default;

    virtual void Init() {}
    virtual bool HavePermission(PermissionType) { return true; }
    /// Whether the system would explain before it asks.
    virtual bool ShouldShowPermissionRationale(PermissionType) { return true; }
    virtual void RequestPermission(PermissionType, OnComplete onComplete) { onComplete(true); }
};

/// Asks the phone, through the `PermissionServiceAosListener`.
class PermissionServiceAos : public PermissionServiceImpl {
public:
    void Init() override;
    bool HavePermission(PermissionType type) override;
    bool ShouldShowPermissionRationale(PermissionType type) override;
    void RequestPermission(PermissionType type, OnComplete onComplete) override;
};
