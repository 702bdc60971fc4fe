// The base of all that the interface draws. By itself it is an invisible rectangle: a group to fade, a frame to anchor
// to, an area to touch.
#pragma once

#include "engine/math/Color.h"
#include "engine/ui/UiRect.h"

namespace engine {

struct Pen;

class Widget : public UiRect {
public:
    float alpha() const override { return color.a; }
    void SetAlpha(float alpha) override { color.a = alpha; }
    Color tint() const override { return color; }
    void SetTint(Color tint) override { color = tint; }

    /// Only called when a picture is really made. The pen already has the widget's alpha.
    virtual void Draw(const Pen&) const {}

    /// Around the active widgets at and below `object`, in the space of another; none when there are none.
    static std::optional<Rect> BoundsOf(Object& object, const Object& space);

    static void Describe(auto& d) {
        UiRect::Describe(d);
        d.Field("color", &Widget::color);
        d.Field("depth", &Widget::depth);
    }

    Color color;
    int depth = 0;  // added to that of the widgets above it; among equals, later in the tree is in front
};

}  // namespace engine
