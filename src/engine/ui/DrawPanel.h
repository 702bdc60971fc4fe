// Draws the widgets below it, down to the next draw panel, and may clip them. Panels lie over one another by their z,
// the lowest in front, and then by `depth`: for the eye and for touches alike. Without a size, a panel is as large as
// the screen.
#pragma once

#include "engine/ui/UiRect.h"

#include <vector>

namespace engine {

class Painter;
class TouchArea;
class Widget;
struct Canvas;

class DrawPanel : public UiRect {
public:
    /// A widget or a touch area, with what it takes over from the tree.
    struct Item {
        const Widget* widget = nullptr;
        TouchArea* area = nullptr;
        int depth = 0;
        float alpha = 1;
        bool isGrey = false;
        Mat4 squeeze{1};  // of a pressed button, in the world; only the eye notices it
    };

    /// The running ones, from back to front.
    static Scratch<DrawPanel*> All();
    /// From back to front; what is faded out is left out.
    Scratch<Item> items() const;
    void Paint(Canvas& canvas) const;
    /// Where its widgets stand among all that is drawn; none before the panel has first been active.
    Ref<Painter> painter() const { return painter_; }

    float alpha() const override { return alpha_; }
    void SetAlpha(float alpha) override { alpha_ = alpha; }

    /// The clip region, when the panel clips.
    Rect localRect() const override;
    /// What is left of the world by this panel and those around it; none when nothing clips.
    std::optional<Rect> worldClip() const;
    /// Shifts the clip region. Scrolling moves the object one way and this the other.
    Vec2 clipOffset() const { return clipOffset_; }
    void SetClipOffset(Vec2 offset);

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    static void Describe(auto& d) {
        UiRect::Describe(d);
        d.Field("depth", &DrawPanel::depth);
        d.Field("alpha", &DrawPanel::alpha_);
        d.Field("clips", &DrawPanel::clips);
    }

    int depth = 0;
    bool clips = false;
    Listeners<> onClipMoved;

protected:
    Vec2 naturalSize() const override;

private:
    void Collect(Object& object, Item inherited, std::vector<Item>& items) const;

    float alpha_ = 1;
    Vec2 clipOffset_;
    Ref<Painter> painter_;
};

}  // namespace engine
