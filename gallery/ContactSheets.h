// Lays the pictures of a run side by side: one sheet for each frame, in the order of the entries.
#pragma once

#include "Entry.h"

void WriteContactSheets(const std::vector<Entry>& entries, const std::filesystem::path& folder);
