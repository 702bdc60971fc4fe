// Plays a sound when its widget is touched, or when the widget's toggle or counting label changes.
#pragma once

#include "enginekit/sound/SoundPlayBase.h"

namespace Zelkin {

NAMED_ENUM(SoundUITrigger, None, OnClick, OnMouseOver, OnMouseOut, OnPress, OnRelease, OnChange, OnAwake, OnStart,
           OnActivate, OnDeactivate);

class SoundPlayUI : public SoundPlayTriggered<SoundUITrigger, SoundUITrigger::OnClick> {
public:
    bool canPlay() const override;

    void OnHover(bool isOver);
    void OnPress(bool isPressed);
    void OnClick() { PlayOn(Trigger::OnClick); }
    void OnSelect(bool selected);
    void OnChangeBool();
    void OnChangeFloat();

    void OnFirstFrame() override;

    static void Describe(auto& d) {
        SoundPlayTriggered::Describe(d);
        d.Field("passCheckEnabled", &SoundPlayUI::passCheckEnabled);
        d.Field("eventDelay", &SoundPlayUI::eventDelay);
        d.Field("checkChangedValue", &SoundPlayUI::checkChangedValue);
        d.Field("changedValueBool", &SoundPlayUI::changedValueBool);
        d.Field("changedValueFloat", &SoundPlayUI::changedValueFloat);
        d.Operation("OnHover", &SoundPlayUI::OnHover);
        d.Operation("OnPress", &SoundPlayUI::OnPress);
        d.Operation("OnClick", &SoundPlayUI::OnClick);
        d.Operation("OnSelect", &SoundPlayUI::OnSelect);
    }

    bool passCheckEnabled = false;   // sounds on a disabled button too
    float eventDelay = 0.05f;        // seconds from a change to its sound
    bool checkChangedValue = false;  // only a change to one of these two sounds
    bool changedValueBool = true;
    float changedValueFloat = 1;  // the share of the count that is done

private:
    void ListenForChanges();
    void OnChange(bool isWantedValue);

    bool isOver_ = false;  // or pressed, when that is the trigger
};

}  // namespace Zelkin
