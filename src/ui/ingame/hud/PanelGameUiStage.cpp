#include "ui/ingame/hud/PanelGameUiStage.h"

#include "core/text/Format.h"
#include "core/text/Localization2.h"
#include "model/G.h"
#include "model/records/DAdventureLobby.h"
#include "ui/widgets/ResultStarGauge.h"
#include "ui/widgets/WidgetUtil.h"

void PanelGameUiStage::Init(Ref<GameModeBase> mode) {
    PanelGameUiBase::Init(mode);
    WidgetUtil::SetText(lblStage, Format(Localization2::Get("@UI_DYN_STAGE"), G.LOBBY_ADV->stage->id));
    if (starGauge) starGauge->Init();
}
