// A tweener that counts a label's number from one value to another.
#pragma once

#include "Common.h"
#include "engine/ui/Label.h"
#include "engine/ui/Tweener.h"

#include <cmath>

namespace Zelkin {

class TweenLabelCounter : public engine::Tweener {
public:
    /// The share of the count that is done, not the number.
    float value() const { return factor; }
    int currentCount() const { return currentCount_; }

    void OnCreated() override { currentCount_ = from; }

    static void Describe(auto& d) {
        Tweener::Describe(d);
        d.Field("from", &TweenLabelCounter::from);
        d.Field("to", &TweenLabelCounter::to);
        d.Field("uiLabel", &TweenLabelCounter::uiLabel);
        d.Field("onChange", &TweenLabelCounter::onChange);
    }

    int from = 0, to = 0;
    Ref<engine::Label> uiLabel;
    engine::CallList onChange;  // of the number shown

protected:
    void Apply(float share) override {
        int count = engine::TruncateToInt(std::ceil(engine::Mix<double>(from, to, share)));
        uiLabel->SetText(std::to_string(count));
        if (std::exchange(currentCount_, count) != count) onChange.Notify();
    }

private:
    int currentCount_ = 0;
};

}  // namespace Zelkin
