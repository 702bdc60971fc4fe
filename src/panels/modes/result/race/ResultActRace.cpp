/*
 * Lists the steps of the race ceremonies as phases, which ResultActBase then plays. A win starts
 * on the race page and ends with the prizes, which AddPrizes appends after closing the page
 * before; a loss is a single phase. The models and the global rank are looked at while the phases
 * are built, so they must be set before Init.
 */
#include "panels/modes/result/race/ResultActRace.h"

#include "model/G.h"
#include "model/events/EventCreator.h"

// A win

void ResultActRaceClear::AddPrizes(Page pageBefore) {
    AddPhase({
        PageOut(pageBefore),
        PageIn(prizes),
        Steps::Of(resultReward),
        Steps::Of(rewardAd),
        Steps::Together(tweenListButton),
    });
}

// The first page has a tween for its way out, the second goes as it came.
Steps::Step ResultActRaceClear::PageOut(Page page) {
    const Tween tween = phaseList.at(page);
    if (page == race) return Steps::PageOut(tween);
    const auto back = [tween](const Action& onEnd) { PlayTweenReverse(tween, onEnd); };
    // SkipTweenReverse takes no callback, so onEnd is called here to report that the step is over.
    const auto backAtOnce = [tween](const Action& onEnd) {
        SkipTweenReverse(tween);
        onEnd();
    };
    return Steps::Then(Schedule{back, backAtOnce}, [group = Ref(&tween->object())] { group->SetActive(false); });
}

void ResultActRace2Clear::Init() {
    // Holds the tree at the start of its clip until climb plays it in the second phase.
    StopAnim(animTree);
    const auto leave = [this] {
        for (const auto& object : widAssetPhase1) object->SetActive(false);
        for (const Tween& character : tweenListCharacter) character->object().SetActive(false);
    };
    const auto climb = [this](const Action& onEnd) { PlayAnim(animTree, onEnd); };
    const auto climbAtOnce = [this](const Action& onEnd) {
        SkipAnim(animTree);
        onEnd();
    };
    AddPhase({
        Steps::Together(tweenListCharacter),
        Steps::Together(tweenListProfile),
        Steps::Of(result),
        Steps::Tween(tweenCoin),
        Steps::Of(coin),
    });
    AddPhase(
        {Steps::Then(PageOut(race), {this, leave}), PageIn(meaning), Schedule{{this, climb}, {this, climbAtOnce}}});
    AddPrizes(meaning);
}

void ResultActRace5Clear::Init() {
    AddPhase({
        Character(0),
        Character(1),
        Character(2),
        Steps::Of(myRank),
        Steps::Tween(tweenCoin),
        Steps::Of(coin),
        Steps::Of(rank),
        Steps::Then(Steps::Of(rankPoint), [] { G.DispatchEvent(EventCreator::TakeShareImage()); }),
    });
    // True only for a smaller number: from 12 to 9 is a rise, from 9 to 12 is not.
    const bool hasRisen = resultGlobalRank->IsRankChanged();
    // Hidden in either case. Without a rise no phase opens this page, and the prizes follow the
    // race page directly.
    phaseList.at(meaning)->object().SetActive(false);
    if (hasRisen) AddPhase({PageOut(race), PageIn(meaning), Steps::Of(resultGlobalRank)});
    AddPrizes(hasRisen ? meaning : race);
}

// With fewer racers than places the last steps of the podium stay empty.
Steps::Step ResultActRace5Clear::Character(size_t index) {
    const Tween tween = tweenPosListCharacter.at(index);
    const Ref<Object> shadow = shadowList.at(index);
    shadow->SetActive(false);
    // Made before the check below, so Steps::PageIn is called even for a place that stays empty.
    const Steps::Step arrival = Steps::PageIn(tween);
    const auto view = tween->object().Get<Base3DView>();
    // The empty step is dropped by AddFlow, and the shadow stays hidden. With two racers this
    // happens to index 0, the third place.
    if (view && !view->model()) return {};
    return Steps::Then(arrival, [shadow] { shadow->SetActive(true); });
}

// A loss

void ResultActRace2Fail::Init() {
    // The player's light stays off until the tweens of the enemy are through, and the first step
    // then turns it on.
    SetCharacterActive(false);
    AddPhase({
        Steps::Then(Steps::Together(tweenListEnemy), {this, [this] { SetCharacterActive(true); }}),
        Steps::Together(tweenListProfile),
        Steps::Of(result),
        Steps::Tween(tweenCoin),
        Steps::Of(coin),
        Steps::Of(rewardAd),
        Steps::Together(tweenListButton),
    });
}

void ResultActRace5Fail::Init() {
    AddPhase({
        Character(),
        Steps::Of(myRank),
        Steps::Tween(tweenCoin),
        Steps::Of(coin),
        Steps::Of(rank),
        Steps::Of(rankPoint),
        Steps::Of(rewardAd),
        Steps::Together(tweenPosListButton),
    });
}
