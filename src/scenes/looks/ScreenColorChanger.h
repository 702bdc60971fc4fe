// Fades a white or grey sprite over the whole screen, for the finale of a boss stage.
#pragma once

#include "Common.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tweeners.h"

class ScreenColorChanger : public Component {
public:
    /// Hides the sprite.
    void Init();

    void SetWhite(float fromRate, float toRate, float duration, engine::Ease easeType, Action onEnd = {});
    /// A rate of 1 is the screen as it is; at 0 it is all grey.
    void SetBrightness(float fromRate, float toRate, float duration, engine::Ease easeType, Action onEnd = {});
    void SetAlpha(float alpha) { screen->SetAlpha(alpha); }
    /// In place of a fade that is running. One that ends at 0 hides the sprite.
    void TweenAlpha(float from, float to, float duration, engine::Ease easeType, Action onEnd = {});
    void TweenScale(float duration, Action onEnd = {});

    void OnCreated() override { tweenScale->SetEnabled(false); }

    static void Describe(auto& d) {
        d.Field("screen", &ScreenColorChanger::screen);
        d.Field("tweenScale", &ScreenColorChanger::tweenScale);
    }

    Ref<engine::Sprite> screen;
    Ref<engine::TweenScale> tweenScale;

private:
    void ShowClear(Color color);
};
