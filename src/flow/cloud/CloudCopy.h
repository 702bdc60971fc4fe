// What belongs to a cloud save: the player's preferences and the four state files.
#pragma once

#include "storage/DataSnapshot.h"

namespace CloudCopy {

/// Of this device, now. What it does not have is left out.
Zelkin::DataSnapshot Capture();

/// Throws `FormatError` when the server could not read one of the snapshot's state files.
void CheckPlayerFiles(const Zelkin::DataSnapshot& snapshot);

}  // namespace CloudCopy
