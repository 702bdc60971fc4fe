// Analytics through the platform's own service. So far it is only started.
#pragma once

#include "Common.h"
#include "engine/platform/services/Analytics.h"

namespace Zelkin::PlatformAnalyticsImpl {

inline void InitOnly() {
    engine::Analytics::Get().Start([](bool isAvailable) {
        if (!isAvailable) Log::Error("the platform's analytics are not available");
    });
}

}  // namespace Zelkin::PlatformAnalyticsImpl
