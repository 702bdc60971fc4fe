/*
 * Lays out the steps after a crazy stage: two phases for a clear, with the strip before the coins,
 * and one for a failure, with the strip after them.
 */
#include "panels/modes/result/crazy/ResultActCrazy.h"

void ResultActCrazyClear::Init() {
    // The strip has separate acts for clear and failure, so its step names the pair by hand.
    ProgressState_Crazy* strip = process.get();
    AddPhase({
        Steps::Together(characterTweenList),
        Steps::Tween(tweenResult),
        Schedule{{strip, &ProgressState_Crazy::PlayAct_Clear}, {strip, &ProgressState_Crazy::SkipAct_Clear}},
        Steps::Tween(tweenCoin),
        Steps::Of(coin),
    });
    // `phaseList` must hold at least two tweens, the page to leave and the page to come.
    AddPhase({
        Steps::PageOut(phaseList.at(0)),
        Steps::PageIn(phaseList.at(1)),
        Steps::Of(reward),
        Steps::Of(rewardAd),
        Steps::Together(buttonTweenList),
        Steps::SwitchOn(crossPromotion),
    });
}

void ResultActCrazyFail::Init() {
    ProgressState_Crazy* strip = process.get();
    AddPhase({
        Character(),
        Steps::Tween(tweenResult),
        Steps::Tween(tweenCoin),
        Steps::Of(coin),
        Schedule{{strip, &ProgressState_Crazy::PlayAct_Fail}, {strip, &ProgressState_Crazy::SkipAct_Fail}},
        Steps::Of(rewardLucky),
        Steps::Together(tweenPosListButton),
        Steps::SwitchOn(crossPromotion),
    });
}
