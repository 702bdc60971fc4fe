// What only the built objects tell about a map text, for any record may name any template: whether they make a stage.
#pragma once

#include "Common.h"

/// Throws `FormatError`, which says what is wrong.
void CheckBuiltTrack(Object& root);
