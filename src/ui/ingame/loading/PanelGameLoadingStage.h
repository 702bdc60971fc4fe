// The loading panels of the adventure, which show the stage's number, its mission and the stars earned on it.
#pragma once

#include "ui/ingame/loading/PanelGameLoadingBase.h"
#include "ui/ingame/mission/MissionViewAdv.h"
#include "ui/ingame/mission/WidMission.h"
#include "ui/widgets/StageStar.h"

class PanelGameLoadingStage : public PanelGameLoadingBase {
public:
    static void Describe(auto& d) {
        PanelGameLoadingBase::Describe(d);
        d.Field("missionView", &PanelGameLoadingStage::missionView);
        d.Field("ctlMission", &PanelGameLoadingStage::ctlMission);
        d.Field("stageStar", &PanelGameLoadingStage::stageStar);
    }

    Ref<MissionViewAdv> missionView;
    Ref<WidMissionAdv> ctlMission;
    Ref<StageStar> stageStar;

private:
    void InitPanel() override;
};

/// Before a boss; only its template differs.
class PanelGameLoadingStage10 : public PanelGameLoadingStage {};
