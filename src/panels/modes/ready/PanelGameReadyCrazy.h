// The ready panel of the current crazy chapter: the run is its next stage.
#pragma once

#include "panels/modes/ready/PanelGameReadyBase.h"
#include "ui/widgets/ProgressState_Crazy.h"

// Adds a chapter name and a progress display to the base panel, and supplies the requests and the
// start for crazy mode.
class PanelGameReadyCrazy : public PanelGameReadyBase {
public:
    static void Describe(auto& d) {
        PanelGameReadyBase::Describe(d);
        d.Field("lblStageNum", &PanelGameReadyCrazy::lblStageNum);
        d.Field("progressState", &PanelGameReadyCrazy::progressState);
    }

    Ref<engine::Label> lblStageNum;  // names the chapter
    Ref<ProgressState_Crazy> progressState;

protected:
    void InitPanel() override;
    void InitGameMode() override;
    // This picks the battery widget's type and the key panel to open. The check for a key goes by
    // G.batteryType instead.
    TYPE_BATTERY GetBatteryType() const override { return TYPE_BATTERY::crazy; }
    void RequestGameReady(OnReply onReply, OnError onError) override;
    void HandleRequestGameReady(const Dict& reply) override;
    void RequestGameStart(OnReply onReply, OnError onError) override;
    void StartGame(const Dict& reply) override;
};
