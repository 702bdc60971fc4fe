// Lays the pictures of the folder side by side: one sheet for each frame, in the order of the entries.
#pragma once

#include "Entry.h"

/// Only those sheets that show one of the `wanted`; see `Entry::isAmong`.
void WriteContactSheets(const std::vector<Entry>& entries, const std::vector<std::string>& wanted,
                        const std::filesystem::path& folder);
