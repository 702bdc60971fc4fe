/*
 * Joins the screen areas of enabled widgets into one rectangle.
 */
#include "engine/ui/Widget.h"

namespace engine {

std::optional<Rect> Widget::BoundsOf(Object& object, const Object& space) {
    std::optional<Rect> bounds;
    for (const Ref<Widget>& widget : object.GetAllBelow<Widget>()) {
        if (!widget->enabled()) continue;
        const Rect rect = widget->RectIn(space);
        // The first rectangle is joined with itself, so no made-up origin counts.
        bounds = Union(bounds.value_or(rect), rect);
    }
    return bounds;
}

}  // namespace engine
