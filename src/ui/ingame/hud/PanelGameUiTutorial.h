// The HUD of the tutorial mode, which has no pause panel.
#pragma once

#include "ui/ingame/hud/PanelGameUiBase.h"

class PanelGameUiTutorial : public PanelGameUiBase {};
