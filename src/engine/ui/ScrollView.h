// Lets the player drag, flick and wheel all that lies below its object, inside the clip region of the draw panel on
// that object. Scrolling moves the object itself, and the clip region the other way. Amounts are local units; a
// positive one moves the content up or to the right.
#pragma once

#include "engine/ui/DrawPanel.h"
#include "engine/ui/TouchArea.h"

namespace engine {

class ScrollView : public TouchArea {
public:
    NESTED_NAMED_ENUM(Movement, horizontal, vertical);

    /// The nearest one upwards. Throws when there is none.
    static ScrollView& Around(Object& content);

    DrawPanel& panel() const;
    /// One unit along its axis: (1, 0) or (0, 1).
    Vec2 axis() const { return movement == Movement::horizontal ? Vec2(1, 0) : Vec2(0, 1); }

    void MoveRelative(Vec2 amount);
    /// Glides there, unless something else moves it first. `strength` is as `SpringShare` takes it.
    void SpringBy(Vec2 amount, Action onArrived = {}, float strength = 12);
    /// Ends a spring or a flick where it is.
    void Stop();

    /// In its own space.
    Rect contentBounds() const;
    /// The move that brings the content's edge back to the clip region's.
    Vec2 ConstrainOffset() const { return ConstrainOffset(Vec2(0)); }
    void RestrictWithinBounds(bool instant);
    /// Back to where the content begins.
    void ResetPosition();

    void OnPress(bool isDown) override;
    void OnDrag(Vec2 pixels) override;
    void OnScroll(float notches);
    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override;

    static void Describe(auto& d) {
        TouchArea::Describe(d);
        d.Field("movement", &ScrollView::movement);
        d.Field("contentPivot", &ScrollView::contentPivot);
        d.Field("disableDragIfFits", &ScrollView::disableDragIfFits);
        d.Operation("OnScroll", &ScrollView::OnScroll);
    }

    Movement movement = Movement::vertical;
    Pivot contentPivot = Pivot::topLeft;  // where content that fits comes to rest
    bool disableDragIfFits = false;

    Listeners<> onDragStarted;
    Listeners<> onDragFinished;
    Listeners<> onMomentumMove;  // in each frame of a flick or a spring
    Listeners<> onStoppedMoving;

private:
    struct Spring {
        Vec2 rest;  // of the way
        Action onArrived;
        float strength;
    };

    Vec2 ConstrainOffset(Vec2 afterMove) const;
    bool CanDrag() const;
    void Shift(Vec2 amount);
    void LetGo();
    void Coast(float seconds);
    void FollowSpring(float seconds);

    bool isHeld_ = false;
    bool isDragging_ = false;
    Vec2 dragged_;   // in this frame
    Vec2 velocity_;  // a second
    std::optional<Spring> spring_;
};

}  // namespace engine
