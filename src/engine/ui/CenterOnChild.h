// Makes the scroll view above it come to rest with one of this object's children in its middle.
#pragma once

#include "engine/object/Object.h"

#include <vector>

namespace engine {

class ScrollView;

class CenterOnChild : public Component {
public:
    /// `onCenter` hears at once; the view glides there.
    void CenterOn(Object& child);
    /// On the child that is nearest to the middle, or would be after that move of the content.
    void Recenter(Vec2 afterMove = {});
    /// On the next child in the direction of reading (1) or the one before (−1).
    void Step(int direction);

    /// The content's bounds, grown so that its first and last child can reach the middle.
    Rect WithRoomToCentre(Rect bounds) const;

    void OnFirstFrame() override;

    Listeners<Object&> onCenter;

private:
    ScrollView& view() const;
    /// The active children in the direction of reading.
    std::vector<Ref<Object>> stops() const;
    /// In the view's space.
    Vec2 PositionOf(const Object& child) const;

    Ref<Object> centered_;
};

}  // namespace engine
