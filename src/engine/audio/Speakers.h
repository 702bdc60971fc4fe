// The back end that is heard: `Audio::Use(MakeSpeakers())`. The device is opened beside the game, when the first sound
// is played. Without one there is a line in the log, and silence until the system reports one.
#pragma once

#include "engine/audio/Audio.h"

namespace engine {

std::unique_ptr<AudioBackend> MakeSpeakers();

}  // namespace engine
