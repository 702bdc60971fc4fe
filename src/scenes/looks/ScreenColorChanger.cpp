/*
 * Shows one sprite in a plain colour and tweens its alpha. Both fades call ShowClear first, which
 * switches the sprite on fully clear, and then share TweenAlpha. TweenScale works apart from them,
 * through the tweener's own duration and end action.
 */
#include "scenes/looks/ScreenColorChanger.h"

#include "engine/animation/Tweens.h"

void ScreenColorChanger::Init() {
    screen->object().SetActive(false);
}

void ScreenColorChanger::SetWhite(float fromRate, float toRate, float duration, engine::Ease easeType, Action onEnd) {
    ShowClear(engine::White);
    TweenAlpha(fromRate, toRate, duration, easeType, std::move(onEnd));
}

void ScreenColorChanger::SetBrightness(float fromRate, float toRate, float duration, engine::Ease easeType,
                                       Action onEnd) {
    ShowClear({0.5f, 0.5f, 0.5f});
    // The rate is turned round into cover: going from 1 to 0.3 takes the grey's alpha from 0 to
    // 0.7.
    TweenAlpha(1 - fromRate, 1 - toRate, duration, easeType, std::move(onEnd));
}

void ScreenColorChanger::TweenAlpha(float from, float to, float duration, engine::Ease easeType, Action onEnd) {
    constexpr char Name[] = "ScreenColorChanger_TweenAlpha";
    auto end = [this, onEnd] {
        onEnd();
        // The sprite is checked again because onEnd has just run and may have taken it away.
        if (screen && screen->alpha() == 0) screen->object().SetActive(false);
    };
    engine::Tween::Stop(this, Name);
    engine::Tweens::FromTo(this, from, to, duration, [this](float alpha) { SetAlpha(alpha); })
        .SetEase(easeType)
        .SetName(Name)
        .OnComplete({this, end});
}

void ScreenColorChanger::TweenScale(float duration, Action onEnd) {
    tweenScale->duration = duration;
    tweenScale->onFinished.Set(std::move(onEnd));
    tweenScale->PlayForward();
}

void ScreenColorChanger::ShowClear(Color color) {
    screen->object().SetActive(true);
    screen->color = color.WithAlpha(0);
}
