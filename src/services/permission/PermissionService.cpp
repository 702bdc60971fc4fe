/*
 * Forwards each permission call to one listener component, which is made on first need. `Init`
 * merely makes it early; the other calls work without it.
 */
#include "services/permission/PermissionService.h"

#include "engine/base/Session.h"
#include "engine/object/Object.h"
#include "services/permission/PermissionServiceAosListener.h"

namespace {

// Relies on `Add` having set `instance` by the time it returns, since the reference is taken from
// there.
PermissionServiceAosListener& TheListener() {
    if (!PermissionServiceAosListener::instance)
        Object::Create("PermissionControl")->Add<PermissionServiceAosListener>();
    return *PermissionServiceAosListener::instance;
}

}  // namespace

PermissionServiceImpl& PermissionService::impl() {
    return engine::PerSession<PermissionServiceAos>();
}

void PermissionServiceAos::Init() {
    TheListener();
}

bool PermissionServiceAos::HavePermission(PermissionType type) {
    return TheListener().HavePermission(type);
}

bool PermissionServiceAos::ShouldShowPermissionRationale(PermissionType type) {
    return TheListener().ShouldShowPermissionRationale(type);
}

void PermissionServiceAos::RequestPermission(PermissionType, OnComplete onComplete) {
    // `Storage` is the only kind there is, so naming it outright asks for the same as passing the
    // argument on. The callback is moved along, and the listener has the answering of it.
    TheListener().RequestPermission(PermissionType::Storage, std::move(onComplete));
}
