// The result of a crazy stage that was lost or given up. Unless it was the chapter's first, the player may buy the
// progress back.
#pragma once

#include "enginekit/sound/SoundPlayBase.h"
#include "panels/modes/result/crazy/ResultActCrazy.h"
#include "panels/modes/result/sequence/ResultHost.h"
#include "panels/modes/retry/RetryButton.h"

class PanelGameFailCrazy : public ResultHost {
public:
    PanelGameFailCrazy() : ResultHost(AdLocation::fail) {}

    /// With the reply to the failure's report.
    void Init(const Dict& json);

    void OnClick_Retry();
    void HideModels() { SetModelsActive(false); }
    void ShowModels() { SetModelsActive(true); }

    static void Describe(auto& d) {
        ResultHost::Describe(d);
        d.Field("sfxOpen", &PanelGameFailCrazy::sfxOpen);
        d.Field("plimboView", &PanelGameFailCrazy::plimboView);
        d.Field("petView", &PanelGameFailCrazy::petView);
        d.Field("coin", &PanelGameFailCrazy::coin);
        d.Field("btnRetry", &PanelGameFailCrazy::btnRetry);
        d.Field("progressState", &PanelGameFailCrazy::progressState);
        d.Field("rewardLucky", &PanelGameFailCrazy::rewardLucky);
    }

    Ref<Zelkin::SoundPlayBase> sfxOpen;
    Ref<Character3DView> plimboView;
    Ref<Pet3DView> petView;
    Ref<ResultCoin> coin;
    Ref<RetryButton> btnRetry;
    Ref<ProgressState_Crazy> progressState;
    Ref<ResultRewardLucky> rewardLucky;

protected:
    void InitPanel() override;
    void GoToLobby() override;
    /// The offer to continue comes over the finished ceremony.
    void OnEndAllAct() override;
    bool canShowInterstitial() const override { return true; }

private:
    void Fill(const Dict& json);
    void SetModelsActive(bool active);
};
