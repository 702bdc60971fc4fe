/*
 * Runs the splash animation and the consent and ad steps side by side, and leaves for the title
 * when both are through. The tweeners are prepared in InitScene but start once the resolution has
 * been set, and PlayTweener also begins the consent step. The two branches meet in WaitInitialize,
 * which polls endCount_ and isInitializedAds_.
 */
#include "scenes/entry/SceneSplash.h"

#include "constants/Constants.h"
#include "engine/platform/App.h"
#include "engine/ui/Tweener.h"
#include "flow/cloud/GameData.h"
#include "model/G.h"
#include "model/settings/GameSettings.h"
#include "panels/system/consent/PanelAgreement.h"
#include "scenes/SceneChanger.h"
#include "scenes/looks/ResolutionControl.h"
#include "services/ads/AdControl.h"
#include "ui/PopupControl.h"

void SceneSplash::OnCreated() {
    G.Init();  // an error panel may have led back here, and the interface of its scene has to go
    sceneType = TYPE_SCENE::Splash;
    engine::App::Get().keepsScreenAwake = true;
    InitScene();
}

void SceneSplash::InitScene() {
    BaseScene::InitScene();
    InitTweener();
}

void SceneSplash::OnFirstFrame() {
    StartRoutine(WaitInitialize());
    ResolutionControl::instance().SetResolutionByQuality({this, [this] {
                                                              if (splash) splash->SetActive(true);
                                                              PlayTweener();
                                                          }});
}

// Hides the roots and disables their tweeners until PlayTweener, and hangs ProcEnd on the one with
// the greatest delay plus duration. A delay of 0.5 with a duration of 1 beats 0 with 1.2; on a tie
// the later one found wins. With no tweener the animation counts as over at once.
void SceneSplash::InitTweener() {
    const auto lengthOf = [](const Ref<engine::Tweener>& tweener) { return tweener->delay + tweener->duration; };
    Ref<engine::Tweener> longest;
    for (const Ref<Object>& root : tweenRoots) {
        root->SetActive(false);
        for (const auto& tweener : root->GetAllBelow<engine::Tweener>(engine::Among::all)) {
            tweener->SetEnabled(false);
            if (!longest || lengthOf(tweener) >= lengthOf(longest)) longest = tweener;
        }
    }
    longest ? longest->onFinished.Add({this, &SceneSplash::ProcEnd}) : ProcEnd();
}

void SceneSplash::PlayTweener() {
    FlowAds_Start();
    for (const Ref<Object>& root : tweenRoots) {
        root->SetActive(true);
        for (const auto& tweener : root->GetAllBelow<engine::Tweener>(engine::Among::all)) tweener->PlayForward();
    }
}

void SceneSplash::FlowAds_Start() {
    if (GameData::instance().IsAgreementShow()) {
        // The stored answer is applied again without asking. On both paths consent is set before
        // AdControl::Init.
        Zelkin::AdControl::SetGDPRConsent(Zelkin::AdControl::GetGDPRConsent());
        return FlowAds_InitAds();
    }
    PopupControl::OpenPopup<PanelAgreement>(TYPE_POPUP::agreement)
        ->Init({this, &SceneSplash::FlowAds_OnConfirmConsent});
}

void SceneSplash::FlowAds_OnConfirmConsent(bool confirm) {
    GameData::instance().SetAgreementShow();
    Zelkin::AdControl::SetGDPRConsent(confirm);
    FlowAds_InitAds();
}

void SceneSplash::FlowAds_InitAds() {
    isInitializedAds_ = true;  // nobody waits for the service's answer
    Zelkin::AdControl::Init(Constants::AD_OPTIONS(), false, true, false, {});
    Zelkin::AdControl::SetFirstBannerDelay(GameSettings::instance().firstBannerDelay);
}

Routine SceneSplash::WaitInitialize() {
    do {
        co_await engine::Seconds(0.1);
    } while (endCount_ != 1 || !isInitializedAds_);
    SceneChanger::ChangeToTitle();
}
