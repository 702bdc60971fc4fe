// The ceremonies after a stage of a crazy chapter, in which the chapter's strip plays the main part.
#pragma once

#include "panels/modes/result/sequence/ResultActFailBase.h"
#include "panels/modes/result/widgets/ResultRewardAd.h"
#include "ui/widgets/ProgressState_Crazy.h"

/// First how far the player has come; after a tap, what the stage has won.
class ResultActCrazyClear : public ResultActBase {
public:
    void Init() override;

    static void Describe(auto& d) {
        ResultActBase::Describe(d);
        d.Field("phaseList", &ResultActCrazyClear::phaseList);
        d.Field("characterTweenList", &ResultActCrazyClear::characterTweenList);
        d.Field("tweenResult", &ResultActCrazyClear::tweenResult);
        d.Field("process", &ResultActCrazyClear::process);
        d.Field("coin", &ResultActCrazyClear::coin);
        d.Field("tweenCoin", &ResultActCrazyClear::tweenCoin);
        d.Field("reward", &ResultActCrazyClear::reward);
        d.Field("rewardAd", &ResultActCrazyClear::rewardAd);
        d.Field("buttonTweenList", &ResultActCrazyClear::buttonTweenList);
        d.Field("crossPromotion", &ResultActCrazyClear::crossPromotion);
    }

    Steps::TweenList phaseList;  // the first page goes away, the second comes in
    Steps::TweenList characterTweenList;
    Tween tweenResult;
    Ref<ProgressState_Crazy> process;
    Ref<ResultCoin> coin;
    Tween tweenCoin;
    Ref<ResultRewardBase> reward;
    Ref<ResultRewardAdBase> rewardAd;
    Steps::TweenList buttonTweenList;
    Ref<Object> crossPromotion;
};

/// One phase. The server may send a prize for bad luck.
class ResultActCrazyFail : public ResultActFailBase {
public:
    void Init() override;

    static void Describe(auto& d) {
        ResultActFailBase::Describe(d);
        d.Field("process", &ResultActCrazyFail::process);
        d.Field("rewardLucky", &ResultActCrazyFail::rewardLucky);
    }

    Ref<ProgressState_Crazy> process;
    Ref<ResultRewardLucky> rewardLucky;
};
