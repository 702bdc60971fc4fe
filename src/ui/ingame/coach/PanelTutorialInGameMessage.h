// A sentence from the coach that shows for a while. The car drives on meanwhile, so unlike other panels this one never
// blocks a tap, not even while it opens or closes.
#pragma once

#include "ui/BasePanel.h"
#include "ui/ingame/coach/TutorialEntries.h"

class PanelTutorialInGameMessage : public BasePanel {
public:
    void Init(const TutorialNote& sign);
    /// The back key is meant for the HUD below.
    void Close() override;

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("widText", &PanelTutorialInGameMessage::widText);
        d.Field("labels", &PanelTutorialInGameMessage::labels);
    }

    Ref<Object> widText;
    std::vector<GameTutorialTextInfo> labels;

protected:
    void InitPanel() override;

private:
    Routine WaitForMsg();

    float waitTime_ = 0;  // seconds
};
