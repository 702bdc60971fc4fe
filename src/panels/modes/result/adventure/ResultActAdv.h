// The ceremonies after a stage of the adventure. A widget that the layout lacks leaves its step out.
#pragma once

#include "engine/ui/Tweeners.h"
#include "panels/modes/result/adventure/PanelCrazyOpen.h"
#include "panels/modes/result/sequence/ResultActFailBase.h"
#include "panels/modes/result/widgets/ResultMission.h"
#include "panels/modes/result/widgets/ResultRewardAd.h"
#include "panels/modes/result/widgets/ResultStar.h"
#include "panels/modes/result/widgets/SmallWidgets.h"
#include "panels/modes/world/ranking/AdvStageRank.h"
#include "ui/widgets/ResultStarGauge.h"

/// First how the run went; after a tap, what it has won.
class ResultActAdvClear : public ResultActBase {
public:
    // Must run after the widgets are bound, since it looks at which of them exist and hides some
    // at once.
    void Init() override;

    static void Describe(auto& d) {
        ResultActBase::Describe(d);
        d.Field("tweenScalePhase_1", &ResultActAdvClear::tweenScalePhase_1);
        d.Field("tweenScalePhase_2", &ResultActAdvClear::tweenScalePhase_2);
        d.Field("characterTweenList", &ResultActAdvClear::characterTweenList);
        d.Field("stageNoTw", &ResultActAdvClear::stageNoTw);
        d.Field("stageNoSfx", &ResultActAdvClear::stageNoSfx);
        d.Field("stageNoDoneSfx", &ResultActAdvClear::stageNoDoneSfx);
        d.Field("star", &ResultActAdvClear::star);
        d.Field("starGauge", &ResultActAdvClear::starGauge);
        d.Field("resultScore", &ResultActAdvClear::resultScore);
        d.Field("stampClearTw", &ResultActAdvClear::stampClearTw);
        d.Field("stampClearTwAlpha", &ResultActAdvClear::stampClearTwAlpha);
        d.Field("stampClearSfx", &ResultActAdvClear::stampClearSfx);
        d.Field("tweenCoin", &ResultActAdvClear::tweenCoin);
        d.Field("coin", &ResultActAdvClear::coin);
        d.Field("mission", &ResultActAdvClear::mission);
        d.Field("reward", &ResultActAdvClear::reward);
        d.Field("rank", &ResultActAdvClear::rank);
        d.Field("panelCrazyOpen", &ResultActAdvClear::panelCrazyOpen);
        d.Field("rewardAd", &ResultActAdvClear::rewardAd);
        d.Field("buttonTweenList", &ResultActAdvClear::buttonTweenList);
        d.Field("crossPromotion", &ResultActAdvClear::crossPromotion);
    }

    Tween tweenScalePhase_1, tweenScalePhase_2;  // the first page shrinks away, the second grows
    // Opens the first phase, its tweens running together.
    Steps::TweenList characterTweenList;
    // May be missing. When it is there, Score uses both sounds below without a check, so they must
    // be there too.
    Tween stageNoTw;
    // The first sounds as the number appears, the second when its tween has ended. A skip plays
    // neither.
    Ref<engine::AudioSource> stageNoSfx, stageNoDoneSfx;
    Ref<ResultStar> star;
    Ref<ResultStarGauge> starGauge;
    // The step hangs on this widget: without it, Score gives an empty step, and the number and
    // stars are not played either.
    Ref<ResultScoreBase> resultScore;
    Ref<engine::TweenScale> stampClearTw;  // only a first clear is stamped
    // Needed whenever `stampClearTw` is set, as Stamp plays and skips the two as a pair.
    Ref<engine::TweenAlpha> stampClearTwAlpha;
    Ref<engine::AudioSource> stampClearSfx;
    Tween tweenCoin;
    Ref<ResultCoin> coin;
    Ref<ResultMission> mission;

    // Only a ResultRewardAdv can bring the chapter's prize; with another kind,
    // ShowChapterClearReward moves straight on.
    Ref<ResultRewardBase> reward;
    Ref<AdvStageRank> rank;
    Ref<PanelCrazyOpen> panelCrazyOpen;
    Ref<ResultRewardAdBase> rewardAd;
    Steps::TweenList buttonTweenList;
    // Switched on as the last step, after the buttons have come in.
    Ref<Object> crossPromotion;

private:
    // Hides the stage's number while building the step, so call it before the phase plays.
    Steps::Step Score();
    // Empty when the layout has no stamp, or when the stage was neither played for the first time
    // nor newly opened.
    Steps::Step Stamp();
    Steps::Step HidePhase1();
    // Holds the phase until it calls `onEnd`, which may be as late as the closing of the prize
    // panel.
    void ShowChapterClearReward(Action onEnd);
};

/// One phase: the car cries, and the coins are a comfort.
class ResultActAdvFail : public ResultActFailBase {
public:
    // Adds the ad's row to the usual steps of a failure, between the coins and the buttons.
    void Init() override;

    static void Describe(auto& d) {
        ResultActFailBase::Describe(d);
        d.Field("rewardAd", &ResultActAdvFail::rewardAd);
    }

    Ref<ResultRewardAdBase> rewardAd;
};
