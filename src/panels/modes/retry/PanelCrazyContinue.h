// Offers, over a failed crazy run's result, to keep the chapter's progress: for a free retry, for gems or for a video.
#pragma once

#include "engine/ui/Label.h"
#include "enginekit/sound/SoundPlayBase.h"
#include "model/enums/Screens.h"
#include "ui/BasePanel.h"
#include "ui/widgets/LabelStyleBuyable.h"

// Holds the offer's widgets and the callbacks of its requests. Describe binds the fields and both
// click handlers by name, InitPanel fills the widgets in, and the private methods carry a click
// through to its reply.
class PanelCrazyContinue : public BasePanel {
public:
    void OnClick_Play();
    void OnClick_Watch();
    // Goes without the closing tween; it also serves as the second callback of the video.
    void Close() override { DestroyWithoutTween(); }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("widAdValid", &PanelCrazyContinue::widAdValid);
        d.Field("widAdInvalid", &PanelCrazyContinue::widAdInvalid);
        d.Field("sfxContinue", &PanelCrazyContinue::sfxContinue);
        d.Field("freeRoot", &PanelCrazyContinue::freeRoot);
        d.Field("lblFreeCount", &PanelCrazyContinue::lblFreeCount);
        d.Field("noFreeRoot", &PanelCrazyContinue::noFreeRoot);
        d.Field("noFreePrice", &PanelCrazyContinue::noFreePrice);
        d.Field("lblNoFreePrice", &PanelCrazyContinue::lblNoFreePrice);
        // The string is the name the handler is bound under, so it has to stay in step with
        // whatever refers to it.
        d.Operation("OnClick_Play", &PanelCrazyContinue::OnClick_Play);
        d.Operation("OnClick_Watch", &PanelCrazyContinue::OnClick_Watch);
    }

    Ref<Object> widAdValid, widAdInvalid;
    Ref<Zelkin::SoundPlayBase> sfxContinue;
    // InitPanel activates one of the two: freeRoot from a count of 1, noFreeRoot at 0.
    Ref<Object> freeRoot, noFreeRoot;
    Ref<engine::Label> lblFreeCount, lblNoFreePrice;
    Ref<LabelStyleBuyable> noFreePrice;

protected:
    void InitPanel() override;

private:
    void ProcBuy();
    void OnBought(const Dict& reply);
    void OnBuyFailed(TYPE_ERROR_MSG);
    void OnWatched(const Dict& reply);
    void OnSuccess_Continue();
};
