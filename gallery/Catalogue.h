// What can be told of the entries without playing: that none is missing, that each is reached, and that it has a frame.
#pragma once

#include "Entry.h"
#include "Report.h"

void CheckCatalogue(const std::vector<Entry>& entries, Report& report);
