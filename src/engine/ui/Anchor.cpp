/*
 * Computes an anchored rectangle one axis at a time, with the same helper for both, and reads
 * anchors from templates.
 */
#include "engine/ui/Anchor.h"

#include "engine/ui/UiRect.h"

namespace engine {
namespace {

using Side = Anchor::Side;

struct Span {
    float start, length;
};

Span PlaceBetween(const std::optional<Side>& low, const std::optional<Side>& high, Span own, Span frame) {
    const auto at = [&](const Side& side, float sameSide) {
        return frame.start + frame.length * side.share.value_or(sameSide) + side.offset;
    };
    // In a frame from 0 to 200, offsets 10 and -40 give start 10 and length 150. Sides that cross
    // give length 0, not a negative one.
    if (low && high) return {at(*low, 0), std::max(at(*high, 1) - at(*low, 0), 0.f)};
    if (low) return {at(*low, 0), own.length};
    if (high) return {at(*high, 1) - own.length, own.length};
    return own;
}

}  // namespace

void AnchorSide::ReadFrom(const Node& node, const Reading&) {
    if (!node.isList()) return ReadField(offset, node);
    Vec2 both;
    // The list [0.5, 10] arrives as x = 0.5 and y = 10, share first, but the struct holds the
    // offset first.
    ReadField(both, node);
    *this = {both.y, both.x};
}

Rect Anchor::Place(Rect rect, Rect frame) const {
    const Span x = PlaceBetween(left, right, {rect.x, rect.width}, {frame.x, frame.width});
    const Span y = PlaceBetween(bottom, top, {rect.y, rect.height}, {frame.y, frame.height});
    return {x.start, y.start, x.length, y.length};
}

void Anchor::ReadFrom(const Node& node, const Reading& reading) {
    if (node.isText() && node.text == "fill") {
        left = bottom = right = top = Side{};
    } else {
        ReadRecord(*this, node, reading);
    }
}

}  // namespace engine
