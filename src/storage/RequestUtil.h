// Downloads. So far only where they are cached.
#pragma once

#include "constants/Constants.h"
#include "core/ConvertUtil.h"

#include <string>

namespace RequestUtil {

/// In the writable folder; under "res" when no folder is given.
inline std::string GetCacheFilepath(const std::string& url, const std::string& folder = "") {
    return (folder.empty() ? Constants::RES_PATH : folder) + "/" + ConvertUtil::MD5(url);
}

}  // namespace RequestUtil
