// The result of a stage that was lost or given up: the coins that stay, a booster for a video, and another try.
#pragma once

#include "panels/modes/result/sequence/ResultHost.h"
#include "panels/modes/result/widgets/SmallWidgets.h"
#include "panels/modes/retry/RetryButton.h"
#include "scenes/looks/Base3DView.h"

class PanelGameFailStage : public ResultHost {
public:
    PanelGameFailStage() : ResultHost(AdLocation::fail) {}

    /// `retry`: the server grants another try, which a panel announces. `json` is none when the report has failed.
    void Init(bool retry, int coinAmount, CheckedPtr<Dict> json);

    void OnClick_Retry();
    void HideModels() { SetModelsActive(false); }
    void ShowModels() { SetModelsActive(true); }

    static void Describe(auto& d) {
        ResultHost::Describe(d);
        d.Field("btnRetry", &PanelGameFailStage::btnRetry);
        d.Field("plimboView", &PanelGameFailStage::plimboView);
        d.Field("petView", &PanelGameFailStage::petView);
        d.Field("coin", &PanelGameFailStage::coin);
    }

    Ref<RetryButton> btnRetry;
    Ref<Character3DView> plimboView;
    Ref<Pet3DView> petView;
    Ref<ResultCoin> coin;

protected:
    void LazyStart() override;
    void GoToLobby() override;

private:
    void Fill(int coinAmount, const Dict& json);
    void SetModelsActive(bool active);
    void HideOffer();

    bool gameRetry_ = false;
};
