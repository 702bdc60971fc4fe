/*
 * Puts each bound value into a label, through the tween if there is one and otherwise directly.
 * The last text is kept so that a change of language can apply it again.
 */
#include "ui/kit/binding/BindUILabel.h"

#include "core/text/Format.h"
#include "core/text/Localization2.h"
#include "engine/ui/Localization.h"

namespace Zelkin {

void BindUILabel::UpdateText(const std::string& text) {
    tweenLabel ? UpdateTween(text) : UpdateDirect(text);
    text_ = text;
}

void BindUILabel::UpdateDirect(const std::string& text) {
    if (format.empty()) return uiLabel->SetText(text);
    // The key is resolved at each update, so OnLocalize gets the format in the new language.
    uiLabel->SetText(Format(format.starts_with('@') ? Localization2::Get(format) : format, text));
}

void BindUILabel::UpdateTween(const std::string& text) {
    const int target = text.empty() ? 0 : Value(text).AsInt();
    // The first value appears without counting. Later ones start from the number on show: from 40
    // to 100 the time is that for 60. The subtraction is done in double because two ints far apart
    // could overflow.
    if (std::exchange(isInited_, true)) {
        const int count = tweenLabel->currentCount();
        TweenLabelCounter::Begin(tweenLabel->object(), SecondsFor(double(target) - count), count, target);
    } else {
        tweenLabel->from = tweenLabel->to = target;
        tweenLabel->Sample(1);
    }
}

void BindUILabel::OnLocalize() {
    if (text_) UpdateText(*text_);
}

void BindUILabel::OnCreated() {
    engine::Localization::onChange().Add({this, &BindUILabel::OnLocalize});
    DataSetter::OnCreated();
}

}  // namespace Zelkin
