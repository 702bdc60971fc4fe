// The screen between two scenes, with a tip that suits the stage. `PopupControl` makes it once and shows it as it
// stands.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/common/OverlayPanel.h"

class LoadingTutorial;

class CommonLoadingPanel : public OverlayPanel {
public:
    /// A new tip on a new colour.
    CommonLoadingPanel& SetRandomStyle();

    void OnDisabled() override { RemoveTip(); }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("sprBg", &CommonLoadingPanel::sprBg);
        d.Field("lblMessage", &CommonLoadingPanel::lblMessage);
        d.Field("lblTip", &CommonLoadingPanel::lblTip);
        d.Field("lblLoading", &CommonLoadingPanel::lblLoading);
        d.Field("pivot", &CommonLoadingPanel::pivot);
    }

    Ref<engine::Sprite> sprBg;
    Ref<engine::Label> lblMessage, lblTip, lblLoading;
    Ref<Object> pivot;  // the tip's picture stands here

private:
    static Ref<LoadingTutorial> GetTutorialInfo();
    /// From `min` up to, but without, `max`.
    static int GetRange(int min, int max);
    void RemoveTip();
};
