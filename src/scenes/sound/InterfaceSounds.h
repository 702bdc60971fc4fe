// The sounds of panels and lobby controls: which of them a scene has, and which panel makes which.
#pragma once

#include "Common.h"
#include "constants/PopupType.h"
#include "model/enums/Screens.h"
#include "model/enums/Sounds.h"

#include <map>

namespace InterfaceSounds {

/// The templates of a scene from the title on, each with its pool.
std::map<SoundType, Ref<Object>> Load(TYPE_SCENE sceneType);
/// It answers a tap itself, in place of the button's own click.
bool IsClick(SoundType soundType);

bool CanPlayingSfxPopupOpenClose(TYPE_POPUP type);
SoundType GetPopupOpenSfx(TYPE_POPUP type);

}  // namespace InterfaceSounds
