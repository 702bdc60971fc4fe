// Shows a value in a label: as text, filled into a format, or counted up to by a tween. Only integers can be counted.
#pragma once

#include "engine/ui/Label.h"
#include "ui/kit/binding/TweenedBinding.h"
#include "ui/kit/tweens/TweenLabelCounter.h"

namespace Zelkin {

class BindUILabel : public TweenedBinding<std::string> {
public:
    void UpdateText(const std::string& text);
    void UpdateDirect(const std::string& text);
    void UpdateTween(const std::string& text);
    void OnLocalize();

    void OnCreated() override;

    static void Describe(auto& d) {
        TweenedBinding::Describe(d);
        d.Field("uiLabel", &BindUILabel::uiLabel);
        d.Field("tweenLabel", &BindUILabel::tweenLabel);
        d.Field("format", &BindUILabel::format);
    }

    Ref<engine::Label> uiLabel;
    Ref<TweenLabelCounter> tweenLabel;  // optional; it has a format of its own
    std::string format;                 // "{0} coins", or the "@KEY" of one

protected:
    void OnValueChanged(std::string value) override { UpdateText(value); }

private:
    std::optional<std::string> text_;
};

}  // namespace Zelkin
