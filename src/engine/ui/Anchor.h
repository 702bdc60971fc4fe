// Ties the sides of a rectangle to another one. In a template:
//
//     anchor: fill                                  # all four sides
//     anchor: {right: -40, top: -40}                # one side of an axis moves the rectangle, two stretch it
//     anchor: {left: [0.5, 10], target: Title}      # 10 to the right of the middle of "Title"
//
// Offsets count to the right and upwards. Without a target, the frame is the nearest rectangle above in the tree, laid
// around the parent's origin: a group that slides takes its anchored children along.
#pragma once

#include "engine/assets/Fields.h"

#include <optional>

namespace engine {

class UiRect;

struct AnchorSide {
    float offset = 0;
    std::optional<float> share;  // where on the target, from 0 to 1; the same side when not given

    void ReadFrom(const Node& node, const Reading&);
};

struct Anchor {
    using Side = AnchorSide;

    bool isSet() const { return left || bottom || right || top; }
    /// Where the sides of `rect` belong, given the target's `frame`.
    Rect Place(Rect rect, Rect frame) const;

    void ReadFrom(const Node& node, const Reading& reading);
    static void Describe(auto& d) {
        d.Field("left", &Anchor::left);
        d.Field("bottom", &Anchor::bottom);
        d.Field("right", &Anchor::right);
        d.Field("top", &Anchor::top);
        d.Field("target", &Anchor::target);
    }

    std::optional<Side> left, bottom, right, top;
    Ref<UiRect> target;
};

}  // namespace engine
