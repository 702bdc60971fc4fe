// The bindings that switch something by a flag, or by its opposite when they are `reversed`.
// Here are BindObjectToggle, BindUIButton, BindUISpan and BindUIToggle.
#pragma once

#include "engine/ui/Toggle.h"
#include "ui/kit/binding/DataSetter.h"
#include "ui/kit/layout/UISpan.h"

namespace Zelkin {

class FlagBinding : public DataSetterOf<bool> {
public:
    static void Describe(auto& d) {
        DataSetter::Describe(d);
        d.Field("reversed", &FlagBinding::reversed);
    }

    bool reversed = false;

protected:
    virtual void Switch(bool on) = 0;
    void OnValueChanged(bool value) override { Switch(value != reversed); }
};

/// One that switches its own object needs `keepLiveOnDisabled`, or it never brings it back.
class BindObjectToggle : public FlagBinding {
public:
    static void Describe(auto& d) {
        FlagBinding::Describe(d);
        d.Field("go", &BindObjectToggle::go);
    }

    Ref<Object> go;

protected:
    void Switch(bool on) override { go->SetActive(on); }
};

class BindUIButton : public FlagBinding {
public:
    NESTED_NAMED_ENUM(ControlType, toggleActive, toggleEnable);

    static void Describe(auto& d) {
        FlagBinding::Describe(d);
        d.Field("uiButton", &BindUIButton::uiButton);
        d.Field("controlType", &BindUIButton::controlType);
    }

    Ref<engine::Button> uiButton;
    ControlType controlType = ControlType::toggleEnable;

protected:
    void Switch(bool on) override {
        controlType == ControlType::toggleEnable ? uiButton->SetEnabled(on) : uiButton->object().SetActive(on);
    }
};

class BindUISpan : public FlagBinding {
public:
    static void Describe(auto& d) {
        FlagBinding::Describe(d);
        d.Field("uiSpan", &BindUISpan::uiSpan);
    }

    Ref<UISpan> uiSpan;

protected:
    void Switch(bool on) override { uiSpan->Apply(on); }
};

class BindUIToggle : public FlagBinding {
public:
    static void Describe(auto& d) {
        FlagBinding::Describe(d);
        d.Field("uiToggle", &BindUIToggle::uiToggle);
    }

    Ref<engine::Toggle> uiToggle;

protected:
    void Switch(bool on) override { uiToggle->SetValue(on); }
};

}  // namespace Zelkin
