// What everybody does who has asked the server to start an adventure stage.
#pragma once

#include "Common.h"

/// Takes the reply for the selected stage into `Game`, notes what the result will be compared with, and asks for the
/// loading scene.
void StartStageFrom(const Dict& reply);
