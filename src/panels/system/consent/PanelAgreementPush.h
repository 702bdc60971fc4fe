// Confirms, with the date, what the player has just chosen about push messages, and closes by itself.
#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/ui/Label.h"
#include "ui/BasePanel.h"

#include <vector>

NAMED_ENUM(PushType, None = -1, Push, PushDeny, PushNight, PushNightDeny);

class PanelAgreementPush : public BasePanel {
public:
    void Init(PushType type);
    void Close() override;

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("closeDelay", &PanelAgreementPush::closeDelay);
        d.Field("msgAOSList", &PanelAgreementPush::msgAOSList);
        d.Field("dateList", &PanelAgreementPush::dateList);
        d.Field("sfxOpen", &PanelAgreementPush::sfxOpen);
    }

    float closeDelay = 3;  // seconds after the opening
    // One for each type. A date's text is a format for year, month and day.
    std::vector<Ref<Object>> msgAOSList;
    std::vector<Ref<engine::Label>> dateList;
    Ref<engine::AudioSource> sfxOpen;  // may be absent

private:
    void InitPanel() override;
    void LazyStart() override;
    void ShowDate(engine::Label& label);

    engine::RoutineHandle waitToClose_;
};

/// The same under another type, which nothing opens.
class PanelAgreementOK : public PanelAgreementPush {};
