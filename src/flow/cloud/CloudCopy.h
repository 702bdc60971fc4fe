// What belongs to a cloud save: the player's preferences and the four state files.
#pragma once

#include "storage/DataSnapshot.h"

namespace CloudCopy {

/// Of this device, now, with the progress that a full disk has held back. What it does not have is left out.
Zelkin::DataSnapshot Capture();

/// Throws `FormatError` unless the snapshot's files are the four state files, all of which the server can read.
void CheckPlayerFiles(const Zelkin::DataSnapshot& snapshot);

}  // namespace CloudCopy
