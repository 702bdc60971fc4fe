// The result of a cleared crazy stage: on to the next one, or, after a chapter's last, to the lobby and its prize.
#pragma once

#include "panels/modes/ready/MyUnitViews.h"
#include "panels/modes/result/crazy/ResultActCrazy.h"
#include "panels/modes/result/sequence/ResultHost.h"

class PanelGameClearCrazy : public ResultHost {
public:
    PanelGameClearCrazy() : ResultHost(AdLocation::clear) {}

    /// With the reply to the clear's report, which `G.LOBBY_CRA` has taken in already.
    void Init(const Dict& json);
    void OnClick_NextStage();

    static void Describe(auto& d) {
        ResultHost::Describe(d);
        d.Field("btnNextStage", &PanelGameClearCrazy::btnNextStage);
        d.Field("btnClear", &PanelGameClearCrazy::btnClear);
        d.Field("plimboView", &PanelGameClearCrazy::plimboView);
        d.Field("petView", &PanelGameClearCrazy::petView);
        d.Field("state", &PanelGameClearCrazy::state);
        d.Field("resultCoin", &PanelGameClearCrazy::resultCoin);
        d.Field("gameReward", &PanelGameClearCrazy::gameReward);
    }

    Ref<engine::Button> btnNextStage;
    Ref<engine::Button> btnClear;  // takes the place of both others after the chapter's last stage
    Ref<MyCharacter3DView> plimboView;
    Ref<MyPet3DView> petView;
    Ref<ProgressState_Crazy> state;
    Ref<ResultCoin> resultCoin;
    Ref<ResultRewardBase> gameReward;

protected:
    void InitPanel() override;
    void GoToLobby() override;

private:
    void Fill(const Dict& json);
    void InitButtons(bool isLast);
    void LeaveThePrize(const Dict& json);
};
