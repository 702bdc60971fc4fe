// Vibrates when its widget is touched, changes, appears or ends its tween: at once or later, once or several times.
#pragma once

#include "enginekit/tasks/Task.h"
#include "services/device/VibrationControl.h"

namespace Zelkin {

class VibrationPlayUI : public Component {
public:
    NESTED_NAMED_ENUM(Trigger, None, OnClick, OnMouseOver, OnMouseOut, OnPress, OnRelease, OnChange = 11, OnAwake = 21,
                      OnStart, OnActivate, OnDeactivate, OnTweenFinished = 31);

    bool isTouchAction() const { return trigger >= Trigger::OnClick && trigger <= Trigger::OnRelease; }
    bool canPlay() const;

    void Play();
    void KillDelayCall() { delayCall_.Stop(); }

    void OnHover(bool isOver);
    void OnPress(bool isPressed);
    void OnClick() { PlayOn(Trigger::OnClick); }
    void OnSelect(bool selected);

    void OnCreated() override { PlayOn(Trigger::OnAwake); }
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override;
    void OnDestroyed() override { KillDelayCall(); }

    static void Describe(auto& d) {
        d.Field("target", &VibrationPlayUI::target);
        d.Field("trigger", &VibrationPlayUI::trigger);
        d.Field("passCheckEnabled", &VibrationPlayUI::passCheckEnabled);
        d.Field("eventDelay", &VibrationPlayUI::eventDelay);
        d.Field("repeat", &VibrationPlayUI::repeat);
        d.Field("repeatDuration", &VibrationPlayUI::repeatDuration);
        d.Field("repeatAmount", &VibrationPlayUI::repeatAmount);
        d.Field("checkChangedValue", &VibrationPlayUI::checkChangedValue);
        d.Field("changedValueBool", &VibrationPlayUI::changedValueBool);
        d.Field("changedValueFloat", &VibrationPlayUI::changedValueFloat);
        d.Operation("Play", &VibrationPlayUI::Play);
        d.Operation("OnHover", &VibrationPlayUI::OnHover);
        d.Operation("OnPress", &VibrationPlayUI::OnPress);
        d.Operation("OnClick", &VibrationPlayUI::OnClick);
        d.Operation("OnSelect", &VibrationPlayUI::OnSelect);
    }

    VibrationStyle target = VibrationStyle::DEFAULT;
    Trigger trigger = Trigger::OnClick;
    bool passCheckEnabled = false;  // on a disabled button too
    float eventDelay = 0;           // seconds

    bool repeat = false;
    float repeatDuration = 0;  // seconds between two
    int repeatAmount = 0;      // 0 is without end; below that, once

    bool checkChangedValue = false;  // only a change to one of these two counts
    bool changedValueBool = true;
    float changedValueFloat = 1;  // the share of a count that is done

private:
    void PlayOn(Trigger happened);
    void PlayNow();
    void Repeat();
    void CallLater(float delay, Action action);

    void ListenToWidget();
    void OnChangeBool();
    void OnChangeFloat();

    bool isOver_ = false;  // or pressed, when that is the trigger
    Task delayCall_;
    int repeatCount_ = 0;  // plays left
};

}  // namespace Zelkin
