// What the platform keeps for a player, apart from any one installation: the cloud save, purchases and scores.
// It has a folder of its own, so that what was saved with one data folder can be restored with another.
#pragma once

#include "engine/platform/Folder.h"

#include <memory>

namespace engine::Cloud {

/// Without it the cloud lives in memory and ends with the session.
void Use(std::unique_ptr<Folder> folder);

// Both throw `FileError`. What was never written reads as "".
std::string Read(const std::string& name);
void Write(const std::string& name, std::string_view bytes);

}  // namespace engine::Cloud
