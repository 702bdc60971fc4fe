// The operations of `StreamingAssetProvider` as plain functions.
#pragma once

#include "storage/StreamingAssetProvider.h"

namespace Zelkin::StreamingAssetUtil {

using StreamingAssetProvider::LocationType;

inline bool IsExists(const std::string& path) {
    return StreamingAssetProvider::impl().IsExists(path);
}

inline LocationType GetLocations(const std::string& path) {
    return StreamingAssetProvider::impl().GetLocations(path);
}

inline void CreateDirectory(const std::string& path) {
    StreamingAssetProvider::impl().CreateDirectory(path);
}

inline void RemoveFile(const std::string& path) {
    StreamingAssetProvider::impl().RemoveFile(path);
}

inline void RemoveFiles(const std::string& path) {
    StreamingAssetProvider::impl().RemoveFiles(path);
}

inline std::optional<std::string> ReadText(const std::string& path, bool clean) {
    return StreamingAssetProvider::impl().ReadText(path, clean);
}

inline std::optional<std::string> ReadBytes(const std::string& path, bool clean) {
    return StreamingAssetProvider::impl().ReadBytes(path, clean);
}

inline std::string WriteText(const std::string& path, std::string_view text) {
    return StreamingAssetProvider::impl().WriteText(path, text);
}

inline std::string WriteBytes(const std::string& path, std::string_view bytes) {
    return StreamingAssetProvider::impl().WriteBytes(path, bytes);
}

}  // namespace Zelkin::StreamingAssetUtil
