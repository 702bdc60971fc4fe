// Lets an item's `AnimationCull`, if it has one, know when the item is in view.
#pragma once

#include "scenes/animation/AnimationCull.h"
#include "scenes/animation/VisibleCheckControl.h"

#include <optional>

class ItemOptimization : public Component {
public:
    void OnFirstFrame() override {
        Ref<AnimationCull> cull = object().Get<AnimationCull>();
        if (!cull) return;
        cull->SetVisibleCallback(visibleCheck_.emplace(object()));
        visibleCheck_->CheckImmediately();
    }

private:
    std::optional<VisibleCheckControl> visibleCheck_;
};
