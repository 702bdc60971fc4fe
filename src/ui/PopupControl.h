// Opens panels and the screens that block input. So far a panel is only a copy of its template, outside any interface
// root, and nothing is blocked.
#pragma once

#include "constants/PopupType.h"
#include "ui/BasePanel.h"

#include <string>

class CommonErrorPanel;

enum class TYPE_BLOCK_SCREEN { normal, panel, qsv, game, black, tutorial };

namespace PopupControl {

// Both give none, after a warning, when there is no such panel.
Ref<BasePanel> OpenPopup(TYPE_POPUP type);
Ref<BasePanel> CreatePopup(TYPE_POPUP type, const std::string& path, bool hasBackdrop);

Ref<CommonErrorPanel> OpenErrorPopup();

void CloseBlockPopup(TYPE_BLOCK_SCREEN type);

void ToggleMiniLoadingPopup(bool show);
bool isMiniLoadingShown();

}  // namespace PopupControl
