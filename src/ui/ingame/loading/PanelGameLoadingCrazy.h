// The loading panel of a crazy stage, which shows how far the player has come in the chapter.
#pragma once

#include "ui/ingame/loading/PanelGameLoadingBase.h"
#include "ui/ingame/mission/WidMission.h"
#include "ui/widgets/ProgressState_Crazy.h"

class PanelGameLoadingCrazy : public PanelGameLoadingBase {
public:
    static void Describe(auto& d) {
        PanelGameLoadingBase::Describe(d);
        d.Field("state", &PanelGameLoadingCrazy::state);
        d.Field("ctlMission", &PanelGameLoadingCrazy::ctlMission);
    }

    Ref<ProgressState_Crazy> state;
    Ref<WidMissionCrazy> ctlMission;

private:
    void InitPanel() override;
};
