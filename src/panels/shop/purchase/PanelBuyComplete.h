// Says that a purchase is done, and leaves by itself.
#pragma once

#include "engine/ui/Label.h"
#include "enginekit/sound/SoundPlayBase.h"
#include "ui/BasePanel.h"

class PanelBuyComplete : public BasePanel {
public:
    // Takes a localization key, not finished text.
    void SetMessage(std::string key) { lblMessage->SetKey(std::move(key)); }
    // LazyStart calls this, so the 1.15 seconds begin there and not when the panel is created.
    void ProcAutoClose() { engine::Routines::After(engine::Seconds(1.15), {this, &BasePanel::DestroyWithTween}); }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("openSfx", &PanelBuyComplete::openSfx);
        d.Field("lblMessage", &PanelBuyComplete::lblMessage);
    }

    Ref<Zelkin::SoundPlayBase> openSfx;
    Ref<engine::Label> lblMessage;

protected:
    void InitPanel() override {
        // Off, because StartTweenDelay below starts the tween and plays the sound along with it.
        autoStartTween = false;
        BasePanel::InitPanel();
        StartTweenDelay([this] { openSfx->Play(); });
    }
    void LazyStart() override {
        BasePanel::LazyStart();
        ProcAutoClose();
    }
};
