/*
 * Moves about the crazy mode's lobby through the shortcuts and through the list of the open panel.
 */
#include "Opener.h"
#include "Player.h"
#include "driver/shortcut/CrazyReturn.h"
#include "panels/modes/world/crazy/CrazyWorldList.h"
#include "panels/modes/world/crazy/PanelCrazyWorld.h"
#include "ui/PopupControl.h"

namespace CrazyLobbyOpeners {

const Opener island("crazyIsland", [](const std::string& chapter) { Shortcut::ShowCrazyChapter(std::stoi(chapter)); });

/// Comes into the lobby anew, where the act begins by itself.
const Opener complete("crazyComplete", [](const std::string&) { Shortcut::ReturnFromCrazyCompletion(1); });

// PanelCrazyWorld must be the top popup. The number goes to the list as it stands, with no lookup
// among its items.
const Opener card("crazyCard", [](const std::string& index) {
    PopupControl::GetTopPopup().As<PanelCrazyWorld>()->crazyWorldList->CenterOnDirectly(std::stoi(index));
});

}  // namespace CrazyLobbyOpeners
