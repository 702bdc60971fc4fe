// The game's name for the library's helpers over a clip player: `GetAnimationNames`, `SetSpeed`.
#pragma once

#include "enginekit/animation/AnimationExtension.h"

namespace AnimationExtensions = Zelkin::AnimationExtension;
