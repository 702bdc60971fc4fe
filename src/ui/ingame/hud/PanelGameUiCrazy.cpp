#include "ui/ingame/hud/PanelGameUiCrazy.h"

#include "core/text/Format.h"
#include "model/G.h"
#include "model/records/DCrazyLobby.h"
#include "ui/widgets/WidgetUtil.h"

void PanelGameUiCrazy::Init(Ref<GameModeBase> mode) {
    PanelGameUiBase::Init(mode);
    const DCrazyLobby& chapter = *G.LOBBY_CRA;
    WidgetUtil::SetText(lblStage, Format("{0} {1}/{2}", chapter.name, chapter.stageToClear + 1, chapter.stageLimit));
}
