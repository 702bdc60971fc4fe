// A long list made of few objects, on a child of a scroll view: its children move to whichever places are in sight, and
// `onItem` fills them. Place 0 is at the object's origin; horizontal lists count up to the right, vertical ones count
// down from 0. The object puts itself where place 0 begins the unscrolled view, or stands in its middle when the
// object also centres its children.
#pragma once

#include "engine/object/Object.h"

#include <map>

namespace engine {

class ScrollView;

class WrapContent : public Component {
public:
    /// From its first frame on, when the view around it has its size.
    bool isReady() const { return isReady_; }

    /// Puts the children in the order of their names, then refreshes.
    void SortByName();
    /// Places and fills every child anew.
    void Refresh();
    /// Only those that have to move. Scrolling does this by itself.
    void Wrap();

    /// Of the whole list, in the scroll view's space.
    Rect bounds() const;

    void OnFirstFrame() override;

    static void Describe(auto& d) {
        d.Field("itemSize", &WrapContent::itemSize);
        d.Field("minIndex", &WrapContent::minIndex);
        d.Field("maxIndex", &WrapContent::maxIndex);
    }

    int itemSize = 100;  // from one place to the next
    int minIndex = 0;
    int maxIndex = 0;
    /// A child, its number among the children, and the index of the place that it now stands for.
    Delegate<void(Object& item, int poolIndex, int dataIndex)> onItem;

private:
    /// Counted from 0 in the direction of reading, whatever the axis.
    struct Places {
        int first, last;
    };

    ScrollView& view() const;
    bool isVertical() const;
    Vec2 step() const;
    Places places() const;
    void TakeStartingPosition();

    std::map<Id, int> placeOf_;  // by child
    bool isReady_ = false;
};

}  // namespace engine
