/*
 * Builds the message of a `FileError`, such as "cannot read 'maps/1.txt': Permission denied".
 */
#include "engine/platform/Folder.h"

#include <fmt/core.h>

namespace engine {

FileError::FileError(std::string_view deed, std::string_view path, std::string_view reason)
    : runtime_error(fmt::format("cannot {} '{}': {}", deed, path, reason)) {}

}  // namespace engine
