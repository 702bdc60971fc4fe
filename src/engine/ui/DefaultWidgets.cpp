#include "engine/ui/DefaultWidgets.h"

#include "engine/assets/Templates.h"
#include "engine/ui/DrawPanel.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Table.h"
#include "engine/ui/Tweeners.h"
#include "engine/ui/UiRoot.h"

namespace engine {
namespace {

template <class T>
void Equip(Object& object) {
    const Ref<T> component = object.Add<T>();
    // The test is made at compile time, since a component that is no tweener need not have a
    // duration.
    if constexpr (std::derived_from<T, Tweener>) component->duration = 0.2f;
}

struct Unseen {
    const std::type_info& type;
    void (*equip)(Object&);
};

// A UiRect is served by a Widget and a Tweener by a TweenScale, while a plain Object needs no
// component.
constexpr Unseen UnseenKinds[] = {
    {typeid(Object), [](Object&) {}},
    {typeid(UiRect), Equip<Widget>},
    {typeid(Widget), Equip<Widget>},
    {typeid(DrawPanel), Equip<DrawPanel>},
    {typeid(Grid), Equip<Grid>},
    {typeid(Table), Equip<Table>},
    {typeid(Tweener), Equip<TweenScale>},
    {typeid(TweenPosition), Equip<TweenPosition>},
    {typeid(TweenScale), Equip<TweenScale>},
    {typeid(TweenRotation), Equip<TweenRotation>},
    {typeid(TweenAlpha), Equip<TweenAlpha>},
    {typeid(TweenColor), Equip<TweenColor>},
};

Ref<Object> Adopt(const Object& original, Object& parent) {
    const Ref<Object> copy = original.Instantiate(&parent);
    // Returning false keeps the search going, so the whole copy, inactive parts included, takes
    // the parent's layer.
    copy->Search(Among::all, [&](Object& each) {
        each.layer = parent.layer;
        return false;
    });
    return copy;
}

Object& DefaultsOf(Object& owner) {
    if (const Ref<Object> found = owner.FindChild("Defaults")) return *found;
    // Widgets are drawn by a draw panel above them, so an owner without one gets its own.
    if (!owner.GetAbove<DrawPanel>(Among::all)) owner.Add<DrawPanel>();
    const Ref<Object> defaults = Adopt(*Templates::Load("UI/Defaults"), owner);
    defaults->FindChild("DefaultCard/DefaultTitle")->Get<Label>()->SetText(owner.name);
    return *defaults;
}

// The card grows with its cells, and shrinks as a whole when it would leave the screen.
void Arrange(Object& card, Grid& grid) {
    const int count = grid.object().childCount();
    // Up to two cells stand in one row, 5 make 2 columns and 3 rows, 36 make 3 columns and 12
    // rows. There must be at least one cell, or the division below would be by zero; AddToCard has
    // just added one.
    grid.columns = std::max(std::min(count, 2), RoundToInt(std::sqrt(count / 4.0)));
    grid.Reposition();

    const int rows = (count + grid.columns - 1) / grid.columns;
    // Room for two columns is kept even for a single cell. With cells of 200 by 200, five of them
    // need 480 by 820.
    const Vec2 size = Vec2(std::max(grid.columns, 2) * grid.cellWidth, rows * grid.cellHeight) + Vec2(80, 220);
    const Vec2 room = UiRoot::DesignSize * 0.94f / size;
    card.Get<Widget>()->SetSize(size);
    card.SetLocalScale(Vec3(Vec2(std::min({room.x, room.y, 1.f})), 1));
    card.SetActive(true);
}

Ref<Object> AddToCard(Object& card, const Object& original, std::string_view name) {
    const Ref<Grid> grid = card.FindChild("DefaultCells")->Get<Grid>();
    const Ref<Object> cell = Adopt(*Templates::Load("UI/DefaultCell"), grid->object());
    const Ref<Object> widget = Adopt(original, *cell);
    widget->name = name;

    // A text of its own names a label or a button; the others get a caption, which comes and goes with them.
    const Ref<Object> caption = cell->FindChild("DefaultCaption");
    const Ref<Object> ownText = widget->Get<Label>() ? widget : widget->FindChild("Text");
    (ownText ? ownText : caption)->Get<Label>()->SetText(std::string(name));
    // The caption keeps its local pose, now measured from the widget. Being the widget's child is
    // what hides it along with the widget.
    caption->SetParent(widget, Keep::localPose);
    caption->SetActive(!ownText);

    Arrange(card, *grid);
    return widget;
}

Ref<Object> Make(Object& owner, std::string_view name, const std::type_info& type) {
    for (const Unseen& kind : UnseenKinds) {
        // Only the exact type matches: a class derived from a listed one goes on to the template
        // lookup.
        if (kind.type != type) continue;
        // Two levels down, where a panel does not take a tweener for one of its own.
        const Ref<Object> object = Object::Create(std::string(name), &DefaultsOf(owner));
        object->layer = owner.layer;
        kind.equip(*object);
        return object;
    }
    const Ref<Object> original = Templates::Find("UI/" + ClassName(type));
    // The defaults are touched only once a template is found, so an unknown class leaves the owner
    // as it was.
    return original ? AddToCard(*DefaultsOf(owner).FindChild("DefaultCard"), *original, name) : nullptr;
}

}  // namespace

Ref<Object> MakeDefaultWidget(Object& owner, std::string_view name, const std::type_info& type) {
    try {
        return Make(owner, name, type);
    } catch (const MissingObject&) {
        throw std::runtime_error(fmt::format("no widget for '{}': UI/Defaults or UI/DefaultCell lacks a part", name));
    }
}

}  // namespace engine
