// Makes its object take touches (engine/ui/Touches.h), which then reach nothing behind it. By itself it only swallows
// them, as a block screen does. Its shape is the object's box collider, or else its rectangle, or else the widgets
// below it.
#pragma once

#include "engine/object/Object.h"

#include <optional>
#include <vector>

namespace engine {

class TouchArea : public Component {
public:
    virtual bool takesTouches() const { return enabled(); }

    /// In its object's own space; none when there is nothing to touch.
    std::optional<Rect> localRect() const;
    bool Contains(Vec2 worldPoint) const;
    Vec2 worldCenter() const;

    /// Who else hears of presses, drags and the wheel: `forwardTo` and the scroll views around it.
    std::vector<Ref<Object>> followers() const;

    virtual void OnPress(bool isDown) { onPress.Notify(isDown); }
    virtual void OnDrag(Vec2 pixels) { onDrag.Notify(pixels); }

    static void Describe(auto& d) {
        d.Field("forwardTo", &TouchArea::forwardTo);
        d.Field("keepsDrags", &TouchArea::keepsDrags);
        d.Operation("OnPress", &TouchArea::OnPress);
        d.Operation("OnDrag", &TouchArea::OnDrag);
    }

    Listeners<bool> onPress;  // true going down, false coming up
    Listeners<Vec2> onDrag;
    Ref<Object> forwardTo;
    bool keepsDrags = false;  // from the scroll views around it
};

}  // namespace engine
