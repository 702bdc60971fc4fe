// The first scene: a short animation, the player's consent at the first start, and the start of the ad service. The
// title follows when all three are over.
#pragma once

#include "engine/object/Object.h"
#include "scenes/BaseScene.h"

#include <vector>

class SceneSplash : public BaseScene {
public:
    void OnCreated() override;
    void InitScene() override;
    void OnFirstFrame() override;

    static void Describe(auto& d) {
        d.Field("splash", &SceneSplash::splash);
        d.Field("tweenRoots", &SceneSplash::tweenRoots);
    }

    Ref<Object> splash;                   // may be absent
    std::vector<Ref<Object>> tweenRoots;  // the longest tweener below them ends the animation, so it must not loop

private:
    void InitTweener();
    void PlayTweener();
    void ProcEnd() { ++endCount_; }

    void FlowAds_Start();
    void FlowAds_OnConfirmConsent(bool confirm);
    void FlowAds_InitAds();

    Routine WaitInitialize();

    int endCount_ = 0;
    bool isInitializedAds_ = false;
};
