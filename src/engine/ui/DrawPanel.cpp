/*
 * Gathers the widgets and touch areas below a panel into one list, back to front, and draws the
 * widgets from it. Collect walks the tree and hands alpha, depth, greyness and button scale down
 * from parent to child. The list is built anew on each call, so changes in the tree need no
 * notice. A painter on the same object calls Paint while the panel runs, and the roster holds the
 * enabled panels for All.
 */
#include "engine/ui/DrawPanel.h"

#include "engine/object/Layers.h"
#include "engine/object/Roster.h"
#include "engine/render/Painter.h"
#include "engine/ui/Button.h"
#include "engine/ui/Pen.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/Widget.h"

namespace engine {
namespace {

constexpr float Invisible = 0.001f;

class PanelPainter : public Painter {
public:
    void Paint(const Camera&, Canvas& canvas) override {
        if (panel && panel->isRunning()) panel->Paint(canvas);
    }
    int paintOrder() const override { return panel ? panel->depth : 0; }

    Ref<DrawPanel> panel;
};

// A point p lands on p * scale + center * (1 - scale), so the centre stays put: with centre 100
// and scale 0.9, 110 moves to 109.
Mat4 ScaledAbout(Vec2 center, float scale) {
    Mat4 matrix(1);
    matrix[0].x = matrix[1].y = scale;
    matrix[3] = Vec4(center * (1 - scale), 0, 1);
    return matrix;
}

// Starts at the parent, because Collect multiplies in the object's own alpha itself.
float AlphaAbove(const Object& object) {
    Scratch<Ref<UiRect>> rects;
    for (Ref<Object> each = object.parent(); each; each = each->parent()) each->GetAll(rects);
    float alpha = 1;
    for (const Ref<UiRect>& rect : rects) alpha *= rect->alpha();
    return alpha;
}

}  // namespace

Scratch<DrawPanel*> DrawPanel::All() {
    Scratch<DrawPanel*> panels(Roster<DrawPanel>::All());
    // Equal panels are drawn in the order of their painters, that is as they first became active.
    std::ranges::sort(panels, {}, [](const DrawPanel* panel) {
        // The z is negated so that the lowest comes last, in front: z 0 and -10 sort as 0 and 10.
        return std::tuple(-panel->object().position().z, panel->depth, panel->painter_.id());
    });
    return panels;
}

Scratch<DrawPanel::Item> DrawPanel::items() const {
    Scratch<Item> items;
    Collect(object(), {.alpha = AlphaAbove(object())}, items);
    // By insertion: it is stable without allocating, and few are out of order.
    for (auto item = items.begin(); item != items.end(); ++item) {
        // Each item moves behind the last one whose depth is not greater: depths 0, 2, 1 become 0,
        // 1, 2, and equal ones keep their tree order.
        std::rotate(std::ranges::upper_bound(items.begin(), item, item->depth, {}, &Item::depth), item, item + 1);
    }
    return items;
}

// The inherited item is passed by value, so what a branch changes reaches its own children but not
// its siblings.
void DrawPanel::Collect(Object& object, Item inherited, std::vector<Item>& items) const {
    if (!object.activeSelf()) return;
    Scratch<Ref<UiRect>> rects;
    object.GetAll(rects);
    for (const Ref<UiRect>& rect : rects) {
        // Another enabled draw panel ends the branch here, as it collects its own widgets.
        if (rect.get() != this && rect.As<DrawPanel>() && rect->enabled()) return;
        inherited.alpha *= rect->alpha();
        // Depths add up down the tree: a widget of depth 2 below one of depth 3 is drawn at 5.
        if (Ref<Widget> widget = rect.As<Widget>()) inherited.depth += widget->depth;
    }
    // Drops the whole branch, touch areas too: 0.03 inside 0.03 gives 0.0009 and falls out.
    if (inherited.alpha < Invisible) return;

    const Ref<TouchArea> area = object.Get<TouchArea>();
    if (Ref<Button> button = area.As<Button>()) {
        inherited.isGrey |= button->greysOut && button->state() == Button::State::disabled;
        if (const float scale = button->drawnScale(); scale != 1) {
            // Multiplied on the right, so a button inside another is scaled by its own bounce
            // first and then by the outer one.
            inherited.squeeze *= ScaledAbout(button->worldCenter(), scale);
        }
    }
    if (area && area->takesTouches()) items.emplace_back(inherited).area = area.get();
    for (const Ref<UiRect>& rect : rects) {
        if (Ref<Widget> widget = rect.As<Widget>(); widget && widget->enabled()) {
            items.emplace_back(inherited).widget = widget.get();
        }
    }
    for (int i = 0; i < object.childCount(); ++i) Collect(object.child(i), inherited, items);
}

void DrawPanel::Paint(Canvas& canvas) const {
    const std::optional<Rect> clip = worldClip();
    for (const Item& item : items()) {
        if (!item.widget) continue;
        item.widget->Draw({canvas, item.squeeze * item.widget->object().localToWorld(), item.alpha, item.isGrey, clip});
    }
}

Rect DrawPanel::localRect() const {
    const Rect rect = UiRect::localRect();
    return {rect.x + clipOffset_.x, rect.y + clipOffset_.y, rect.width, rect.height};
}

std::optional<Rect> DrawPanel::worldClip() const {
    const Ref<Object> parent = object().parent();
    const Ref<DrawPanel> around = parent ? parent->GetAbove<DrawPanel>() : nullptr;
    const std::optional<Rect> outer = around ? around->worldClip() : std::nullopt;
    if (!clips) return outer;

    const Rect own = worldRect();
    if (!outer) return own;
    const Vec2 min = glm::max(own.min(), outer->min());
    // Regions that do not meet give an empty clip, not a negative one: own 0 to 100 within outer
    // 150 to 200 becomes 150 to 150.
    return Rect::Between(min, glm::max(min, glm::min(own.max(), outer->max())));
}

void DrawPanel::SetClipOffset(Vec2 offset) {
    // The new offset is stored before the listeners run, so they read the new region; setting the
    // same offset again calls nobody.
    if (std::exchange(clipOffset_, offset) != offset) onClipMoved.Notify();
}

void DrawPanel::OnCreated() {
    UiRect::OnCreated();
    if (object().layer == 0) object().layer = Layers::UI;  // or the world's camera would draw it
    const Ref<PanelPainter> painter = object().GetOrAdd<PanelPainter>();
    painter->panel = this;
    painter_ = painter;
}

void DrawPanel::OnEnabled() {
    UiRect::OnEnabled();
    Roster<DrawPanel>::Join(*this);
}

void DrawPanel::OnDisabled() {
    UiRect::OnDisabled();
    Roster<DrawPanel>::Leave(*this);
}

Vec2 DrawPanel::naturalSize() const {
    return UiRoot::CanvasSize();
}

}  // namespace engine
