// Plays a sound when its object is created, starts, appears or disappears.
#pragma once

#include "enginekit/sound/SoundPlayBase.h"

namespace Zelkin {

NAMED_ENUM(SoundSingleTrigger, None, OnAwake, OnStart, OnActivate, OnDeactivate);

class SoundPlaySingle : public SoundPlayTriggered<SoundSingleTrigger, SoundSingleTrigger::OnAwake> {};

}  // namespace Zelkin
