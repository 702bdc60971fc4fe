// Ticks like a prize wheel: plays its sound whenever another item of a list passes the pivot.
#pragma once

#include "enginekit/sound/SoundPlayBase.h"

#include <vector>

namespace Zelkin {

class UIScrollViewSFX : public SoundPlayBase {
public:
    /// Sounds once, and begins to watch. `item` is the one that the list stands on.
    void Init(std::vector<Ref<Object>> itemList, Ref<Object> item);

    bool IsInTarget(const Object& item) const;
    bool IsInRangeH(const Object& item) const { return std::abs(pivot->position().x - item.position().x) < rangeH; }
    bool IsInRangeV(const Object& item) const { return std::abs(pivot->position().y - item.position().y) < rangeV; }

    static void Describe(auto& d) {
        SoundPlayBase::Describe(d);
        d.Field("pivot", &UIScrollViewSFX::pivot);
        d.Field("rangeH", &UIScrollViewSFX::rangeH);
        d.Field("rangeV", &UIScrollViewSFX::rangeV);
    }

    Ref<Object> pivot;
    float rangeH = 0.1f, rangeV = 0.3f;  // world units; 0 leaves that axis out

private:
    Ref<Object> FirstInTarget() const;
    Routine Watch();

    std::vector<Ref<Object>> itemList_;
    Ref<Object> prevItem_, currItem_;  // both stay silent, so that a list that rocks to rest does not rattle
    engine::RoutineHandle update_;
};

}  // namespace Zelkin
