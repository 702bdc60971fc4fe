#include "PartsStage.h"
#include "ui/kit/tweens/TweenLabelCounter.h"
#include "ui/kit/tweens/TweenPositionProp.h"
#include "ui/kit/tweens/TweenProgressBar.h"
#include "ui/kit/tweens/TweenSequence.h"
#include "ui/kit/tweens/UIRandomTweenPlay.h"

namespace {

using namespace Zelkin;
using TweenHelpers = PartsStage;

TEST_F(TweenHelpers, ACountRoundsUpAndFillsItsFormat) {
    const std::tuple<std::string, std::string> cases[] = {
        {"to: 10", "6"},
        {"from: 10", "5"},
        {"from: 12500, to: 12500, format: 'x{0:N0}'", "x12,500"},
        {"from: 12500, to: 12500, format: '@UI_DYN_STAGE'", "Stage 12500"},
    };
    for (const auto& [fields, text] : cases) {
        const auto counter = With<TweenLabelCounter>("Label: , Zelkin.TweenLabelCounter: {" + fields + "}");
        counter->Sample(0.55f);
        EXPECT_EQ(TextOf(counter), text);
    }
}

TEST_F(TweenHelpers, ACountDoesNotRoundUpWhatIsWhole) {
    const auto counter = With<TweenLabelCounter>("Label: , Zelkin.TweenLabelCounter: {to: 10}");
    for (int tenths = 0; tenths <= 10; ++tenths) {
        counter->Sample(tenths / 10.f);
        EXPECT_EQ(counter->currentCount(), tenths);
    }
    EXPECT_EQ(TextOf(TweenLabelCounter::Begin(counter->object(), 0, -5, 2'000'000'001)), "2000000001");
}

TEST_F(TweenHelpers, ACountTakesLongerForALargerChangeWithinBounds) {
    const auto counter = With<TweenLabelCounter>("Label: , Zelkin.TweenLabelCounter: {useDynamicDuration: true}");
    const std::tuple<int, int, float> cases[] = {{1, 3, 0.3}, {1, -5, 0.4}, {1, 20, 0.8}, {10, 59, 0.4}, {0, 99, 0.3}};
    for (const auto& [perStep, change, seconds] : cases) {
        counter->incrPerStep = perStep;
        counter->SetValue(100, 100 + change);
        EXPECT_FLOAT_EQ(counter->duration, seconds) << change;
    }
}

TEST_F(TweenHelpers, ACountGoesOnFromWhereItStandsAndCanBeHurried) {
    const auto counter = TweenLabelCounter::Begin(*Make("components: {Label: }"), 0, 0, 7);
    EXPECT_EQ(TextOf(counter), "7");
    EXPECT_FALSE(counter->enabled());

    int changes = 0;
    counter->onChange.Add([&] { ++changes; });
    TweenLabelCounter::Begin(counter->object(), 10, 10);
    RunSeconds(0.1);
    counter->IncrCount(9.8f);
    RunSeconds(0.2);
    EXPECT_EQ(TextOf(counter), "10");
    EXPECT_EQ(changes, 2);  // 8, then 10

    counter->SetValue(50, false);
    EXPECT_EQ(counter->currentCount(), 50);
    EXPECT_EQ(TextOf(counter), "10");
}

TEST_F(TweenHelpers, OneAxisMovesAndTakesItsAnchorsAlong) {
    const Ref<Object> free = Make("position: [1, 2, 3]");
    TweenPositionY::Begin(*free, 0.1f, 50);
    const Ref<Object> frame = Make(R"(
components: {Widget: {size: 400}}
children: {Tied: {components: {Widget: {size: 20, anchor: {left: 0, top: 0}}}}})");
    Object& tied = frame->child(0);
    TweenPositionX::Begin(tied, 0.1f, -90);
    RunSeconds(0.2);
    EXPECT_EQ(free->localPosition(), Vec3(1, 50, 3));
    EXPECT_THAT(tied.localPosition(), IsAbout(Vec3(-90, 190, 0)));

    frame->Get<engine::Widget>()->SetWidth(600);
    RunFrames();
    EXPECT_THAT(tied.localPosition(), IsAbout(Vec3(-190, 190, 0)));

    TweenPositionX::Begin(*free, 0, 0.5f, true);
    EXPECT_FLOAT_EQ(free->position().x, 0.5f);
}

TEST_F(TweenHelpers, ABarSetsOutFromItsValueAndIsLeftAtItsGoal) {
    const auto bar = With<engine::ProgressBar>("ProgressBar: {value: 0.4}");
    const auto tween = TweenProgressBar::Begin(*bar, 1, 0.8f);
    EXPECT_FLOAT_EQ(bar->value(), 0.4f);
    RunSeconds(0.5);
    EXPECT_NEAR(bar->value(), 0.6f, 0.02f);
    bar->object().SetActive(false);
    EXPECT_FLOAT_EQ(bar->value(), 0.8f);
    EXPECT_FALSE(tween->enabled());

    bar->object().SetActive(true);
    EXPECT_FLOAT_EQ(TweenProgressBar::Begin(bar->object(), 1, 0.1f)->from, 0.8f);
    EXPECT_FLOAT_EQ(TweenProgressBar::Begin(bar->object(), 1, 0.25f, 1)->factor, 0.25f);
    EXPECT_FLOAT_EQ(bar->value(), 0.25f);
}

TEST_F(TweenHelpers, WhatEndedBeforeItsObjectFirstShowedStaysAtItsEnd) {
    const Ref<Object> hidden = Make("active: false\ncomponents: {Label: , ProgressBar: {value: 0.4}}");
    const auto counter = TweenLabelCounter::Begin(*hidden, 0, 0, 7);
    const auto bar = TweenProgressBar::Begin(*hidden, 0, 0.8f);
    hidden->SetActive(true);
    RunFrames();
    EXPECT_EQ(counter->currentCount(), 7);
    EXPECT_FLOAT_EQ(bar->value(), 0.8f);
}

TEST_F(TweenHelpers, ASliderIsPacedBySpeedWithinBounds) {
    const auto slider = With<engine::Slider>("Widget: , Slider: ");
    for (const auto& [speed, seconds] : {std::pair(1.f, 0.5f), {100.f, 0.1f}, {0.01f, 2.f}, {0.f, 2.f}}) {
        EXPECT_FLOAT_EQ(TweenSlider::Begin(*slider, 0.5f, speed, 2)->duration, seconds);
    }
    EXPECT_FALSE(TweenSlider::Begin(*slider, 0.5f, -1, 2)->enabled());
    EXPECT_FLOAT_EQ(slider->value(), 0.5f);
}

TEST_F(TweenHelpers, ASequencePlaysInTurnAndKeepsItsIndex) {
    const auto sequence = With<TweenSequence>("Zelkin.TweenSequence: {duration: 0.01, tweeners: [A, B]}", R"(
children:
  A: {components: {Zelkin.TweenPositionX: {to: 10, duration: 0.2}}}
  B: {components: {Zelkin.TweenPositionX: {to: 10, duration: 0.2}}})");
    int ends = 0;
    sequence->onFinished.Add([&] { ++ends; });
    const auto playing = [&] { return std::pair(sequence->tweeners[0]->enabled(), sequence->tweeners[1]->enabled()); };
    RunSeconds(0.1);
    EXPECT_EQ(playing(), std::pair(true, false));
    RunSeconds(0.2);
    EXPECT_EQ(playing(), std::pair(false, true));
    EXPECT_EQ(ends, 0);
    RunSeconds(0.2);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(sequence->enabled());

    sequence->tweeners[0]->ResetToBeginning();
    TweenSequence::Begin(sequence->object(), 1);
    RunSeconds(0.25);
    EXPECT_EQ(ends, 2);
    EXPECT_EQ(playing(), std::pair(false, false));
}

TEST_F(TweenHelpers, ARandomPlayPausesAtItsEndOrAfterTheWayBack) {
    // The factor halfway through each fifth of a second.
    const std::pair<std::string, std::string> cases[] = {{"loop", "~11~"}, {"pingPong", "~~00~"}};
    for (const auto& [style, wanted] : cases) {
        const auto play = With<UIRandomTweenPlay>(
            "TweenScale: {duration: 0.2, style: " + style +
            "}, Zelkin.UIRandomTweenPlay: {tween: ., delayRangeMin: 0.39, delayRangeMax: 0.41}");
        std::string seen;
        while (seen.size() < wanted.size()) {
            RunSeconds(0.1);
            seen += play->tween->factor == 0 ? '0' : play->tween->factor == 1 ? '1' : '~';
            RunSeconds(0.1);
        }
        EXPECT_EQ(seen, wanted);
        RunSeconds(0.3);
        play->object().DestroyNow();
        RunSeconds(0.5);
    }
}

}  // namespace
