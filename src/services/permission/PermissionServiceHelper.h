// Gets a permission the polite way: the game says what it is for before the system asks.
#pragma once

#include "services/permission/PermissionService.h"

namespace PermissionServiceHelper {

/// Calls back once; within this call when the permission is held already. `owner` plays no part: to tie the callback
/// to an object, make that the owner of the delegate.
void RequestPermissionForPhotoShare(Ref<Object> owner, PermissionServiceImpl::OnComplete onComplete);

}  // namespace PermissionServiceHelper
