/*
 * Writes the headings for adventure and crazy runs from the lobby records, and sets goal lines
 * with their stars. An ItemMission shows itself again on Init, so a hidden line can be reused.
 */
#include "ui/ingame/mission/WidMission.h"

#include "core/text/Localization2.h"
#include "engine/ui/Label.h"
#include "model/G.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DCrazyLobby.h"
#include "ui/widgets/WidgetUtil.h"

void ItemMission::Init(const std::string& text) {
    object().SetActive(true);
    lblStat->SetText(text);
}

void ItemMission::ToggleStar(bool isEarned) {
    WidgetUtil::ToggleButton(sprStar, isEarned);
}

void ItemMission::Hide() {
    object().SetActive(false);
}

void WidMissionAdv::Init() {
    lblStage->SetText(Localization2::Get("@UI_0019") + " " + std::to_string(G.LOBBY_ADV->stage->id));
}

void WidMissionAdv::ToggleStars(const std::vector<bool>& earned) {
    if (!grpMission) return;
    // The shorter list sets the limit: with three lines and two flags, the third star stays as it
    // was.
    for (size_t i = 0; i < std::min(widMission.size(), earned.size()); ++i) widMission[i]->ToggleStar(earned[i]);
}

void WidMissionCrazy::Init() {
    lblStage->SetText(G.LOBBY_CRA->name);
}
