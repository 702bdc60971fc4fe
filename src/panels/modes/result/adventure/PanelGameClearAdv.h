// The result of a cleared stage. It shows what the server has granted already, and leaves notes in `G` that tell the
// lobby where the player wants to go.
#pragma once

#include "panels/modes/ready/MyUnitViews.h"
#include "panels/modes/result/adventure/ResultActAdv.h"
#include "panels/modes/result/sequence/ResultHost.h"
#include "panels/modes/retry/RetryButton.h"
#include "panels/modes/share/Share.h"

class PanelGameClearAdv : public ResultHost {
public:
    PanelGameClearAdv() : ResultHost(AdLocation::clear) {}

    /// With the reply to the clear's report.
    void Init(const Dict& json);
    void Close() override;

    void OnClick_Retry();
    void OnClick_NextStage();
    void OnClick_ComingSoon();

    static void Describe(auto& d) {
        ResultHost::Describe(d);
        d.Field("btnShare", &PanelGameClearAdv::btnShare);
        d.Field("btnRetry", &PanelGameClearAdv::btnRetry);
        d.Field("btnNextStage", &PanelGameClearAdv::btnNextStage);
        d.Field("plimboView", &PanelGameClearAdv::plimboView);
        d.Field("petView", &PanelGameClearAdv::petView);
        d.Field("advStageRank", &PanelGameClearAdv::advStageRank);
        d.Field("resultScore", &PanelGameClearAdv::resultScore);
        d.Field("coin", &PanelGameClearAdv::coin);
        d.Field("mission", &PanelGameClearAdv::mission);
        d.Field("gameReward", &PanelGameClearAdv::gameReward);
        d.Field("star", &PanelGameClearAdv::star);
        d.Field("starGauge", &PanelGameClearAdv::starGauge);
        d.Field("panelCrazyOpen", &PanelGameClearAdv::panelCrazyOpen);
    }

    Ref<RetryButton> btnRetry;
    Ref<engine::Button> btnNextStage;
    Ref<MyCharacter3DView> plimboView;
    Ref<MyPet3DView> petView;
    Ref<ResultScoreBase> resultScore;
    Ref<ResultCoin> coin;

    // A layout may do without these.
    Ref<ShareButton> btnShare;
    Ref<AdvStageRank> advStageRank;
    Ref<ResultMission> mission;
    Ref<ResultRewardAdv> gameReward;
    Ref<ResultStar> star;
    Ref<ResultStarGauge> starGauge;  // comes with `star`
    Ref<PanelCrazyOpen> panelCrazyOpen;

protected:
    void InitPanel() override;
    void GoToLobby() override;

private:
    void Fill(const Dict& json);
    void InitButtons();
    void InitRewards(const Dict& json);
    /// To the ready panel, with that note in `G` set.
    void LeaveForReady(bool& note);
};
