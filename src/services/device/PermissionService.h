// Asks the platform for permissions. So far nothing asks, and a desktop has nothing to prepare.
#pragma once

#include "engine/base/Session.h"

struct PermissionServiceImpl {
    void Init() {}
};

namespace PermissionService {

inline PermissionServiceImpl& impl() {
    return engine::PerSession<PermissionServiceImpl>();
}

}  // namespace PermissionService
