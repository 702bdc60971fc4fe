/*
 * Checks an open panel for faults that can be measured, and puts each into the report. The
 * constructor sorts what the panel draws into labels, buttons and other widgets, and notes for the
 * first two where they lie on the canvas and how much of them is visible. These rectangles stay as
 * they were at construction, while texts, listeners and the touch test are read when a check asks
 * for them. Prepare must have run before, or the check for words without a key finds nothing.
 */
#include "Inspection.h"

#include "engine/assets/Package.h"
#include "engine/render/Font.h"
#include "engine/render/MeshRenderer.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/Touches.h"
#include "engine/ui/UiRoot.h"

#include <regex>
#include <set>

using engine::Among;
using engine::Button;
using engine::Label;
using engine::Rect;

namespace {

constexpr float SmallestText = 32, SmallestButton = 96;
constexpr float Slack = 2;  // canvas units by which things may touch, or stick out

// A type of its own, so that PerSession keeps this set apart from any other set of strings.
struct SpeltOutWords : std::set<std::string> {};

bool HasWords(const std::string& text) {
    static const std::regex letters("[A-Za-z]{2}|[\xEA-\xED]");  // the second is how Hangul begins in UTF-8
    return std::regex_search(text, letters);
}

void CollectSpeltOutWords(const engine::Node& node) {
    if (node.key == "text" && HasWords(node.text)) engine::PerSession<SpeltOutWords>().insert(node.text);
    std::ranges::for_each(node.items, CollectSpeltOutWords);
}

// Rectangles that lie apart give one without size, not a negative one: 0 to 10 and 20 to 30 give
// 20 to 20.
Rect Common(Rect a, Rect b) {
    const Vec2 min = glm::max(a.min(), b.min());
    return Rect::Between(min, glm::max(min, glm::min(a.max(), b.max())));
}

bool IsMoreThanATouch(Rect rect) {
    return rect.width > Slack && rect.height > Slack;
}

bool IsCut(Rect whole, Rect shown) {
    return whole.width - shown.width > Slack || whole.height - shown.height > Slack;
}

// What the letters cover, without the air above the first line and below the last.
Rect InkOf(const Label& label) {
    const engine::TextLayout& layout = label.layout();
    const Rect box = label.localRect();
    // The free room around the text is shared out by the alignment, or by the pivot where none is
    // set.
    const Vec2 min = box.min() + (box.size() - layout.size) * SharesOf(label.align.value_or(label.pivot));
    // Letters are taken to fill 0.8 of the font size. With a line height of 1.2 and a size of 40,
    // (1.2 - 0.8) / 2 * 40 takes 8 units off at the top and 8 at the bottom.
    const Vec2 air(0, (engine::Font::lineHeight() - 0.8f) / 2 * layout.fontSize);
    return Rect::Between(min + air, min + layout.size - air);
}

// That of one of the library's panels is a button, but is meant to lie behind everything and to reach off the screen.
bool IsBackdrop(const Button& button) {
    return button.object().name.starts_with("Backdrop");
}

// A scroll view, or a grid that rolls by behind a window.
bool IsInList(Object& object) {
    if (object.GetAbove<engine::ScrollView>()) return true;
    const Ref<engine::Grid> grid = object.GetAbove<engine::Grid>();
    return grid && grid->object().GetAbove<engine::DrawPanel>()->clips;
}

}  // namespace

Inspection::Inspection(Object& panel, const Report& report)
    : panel_(panel), root_(panel.GetAbove<engine::UiRoot>()->object()), report_(report) {
    for (const Ref<engine::DrawPanel>& drawPanel : panel.GetAllBelow<engine::DrawPanel>()) {
        for (const engine::DrawPanel::Item& item : drawPanel->items()) {
            if (auto* button = dynamic_cast<Button*>(item.area)) {
                const auto rect = button->localRect();
                if (rect && !IsBackdrop(*button)) Note<Button>(buttons_, button, *rect);
            } else if (auto* label = dynamic_cast<const Label*>(item.widget)) {
                if (!label->text().empty()) Note<Label>(labels_, const_cast<Label*>(label), InkOf(*label));
            } else if (item.widget) {
                others_.push_back(item.widget);
            }
        }
    }
}

void Inspection::Run() const {
    CheckObjects();
    for (const auto& label : labels_) CheckText(label);
    for (const auto& button : buttons_) CheckButton(button);
    CheckOverlaps(labels_, "lies over the text");
    CheckOverlaps(buttons_, "overlaps the button");
}

std::vector<Ref<Button>> Inspection::buttons() const {
    std::vector<Ref<Button>> reached;
    for (const auto& button : buttons_) {
        // IsCovered tests the middle alone, so a button whose middle lies under something is left
        // out even if its edge shows.
        if (button.what->enabled() && IsMoreThanATouch(button.shown) && !IsCovered(button))
            reached.push_back(button.what);
    }
    return reached;
}

void Inspection::Prepare() {
    for (const std::string& file : engine::Package::List("templates/")) {
        if (file.starts_with("templates/Kit/")) continue;  // no player reads the samples
        engine::ReportingMistakes([&] { CollectSpeltOutWords(*engine::Package::ReadContent(file)); });
    }
}

// Keeps the whole rectangle beside its visible part, since the checks measure the difference
// between the two. Both are in the space of the canvas root, with the origin in the middle of the
// screen.
template <class T>
void Inspection::Note(std::vector<Seen<T>>& list, Ref<T> what, Rect localRect) {
    const auto onCanvas = [&](const Object& object, Rect rect) {
        // Turning or a negative scale can swap the corners, so they are sorted again.
        const Vec2 a = PointIn(root_, object, Vec3(rect.min(), 0)), b = PointIn(root_, object, Vec3(rect.max(), 0));
        return Rect::Between(glm::min(a, b), glm::max(a, b));
    };
    const Rect rect = onCanvas(what->object(), localRect);
    if (what->object().scale().x == 0) return;  // it waits to pop in, or has shrunk away
    const Vec2 screen = engine::UiRoot::CanvasSize();
    Rect shown = Common(rect, Rect::Between(-screen / 2.f, screen / 2.f));
    // Starts at the object itself, which may carry a clip too. Each clip on the way up can only
    // make the visible part smaller.
    for (Ref<Object> above = &what->object(); above; above = above->parent()) {
        const Ref<engine::DrawPanel> clip = above->Get<engine::DrawPanel>();
        if (clip && clip->clips) shown = Common(shown, onCanvas(*above, clip->localRect()));
    }
    list.push_back({what, rect, shown});
}

// A button may lie on a larger one that it is part of: the row of a list, a card that is one tap.
template <class T>
void Inspection::CheckOverlaps(const std::vector<Seen<T>>& list, const std::string& verb) const {
    for (auto back = list.begin(); back != list.end(); ++back) {
        // The list keeps the order in which the items were met, so front is the later of the two,
        // and each pair is compared once.
        for (auto front = back + 1; front != list.end(); ++front) {
            const Object &a = front->what->object(), &b = back->what->object();
            if (std::same_as<T, Button> && (a.IsWithin(b) || b.IsWithin(a))) continue;
            if (IsMoreThanATouch(Common(front->shown, back->shown))) Complain(a, verb + " " + NameOf(b));
        }
    }
}

void Inspection::CheckObjects() const {
    // Inactive objects are looked at too. The lambda gives false so that the search goes on to the
    // end.
    panel_.Search(Among::all, [&](Object& each) {
        const Ref<Object> parent = each.parent();
        // Under DefaultCell everything counts as a default; under Defaults everything but the
        // DefaultCard does.
        const bool isDefault =
            parent->name == "DefaultCell" || (parent->name == "Defaults" && each.name != "DefaultCard");
        if (isDefault) report_.Add(each.name + " is a default widget");
        if (each.Get<engine::MeshRenderer>() && each.GetAbove<engine::ScrollView>(Among::all)) {
            Complain(each, "is a model inside a list");
        }
        return false;
    });
    for (const Ref<const engine::Widget>& widget : others_) {
        const auto picture = widget.As<const engine::Picture>();
        if (picture && !picture->texture) Complain(widget->object(), "has no picture");
    }
}

void Inspection::CheckText(const Seen<Label>& seen) const {
    // Matches a placeholder that was not filled in, such as @Name, {0} or {1:00}. Only the first
    // one in a text is named.
    static const std::regex unfilled(R"(@[A-Z]\w*|\{\d+[^}]*\})");
    const Label& label = *seen.what;
    const auto complain = [&](const std::string& what) { Complain(label.object(), what); };

    if (std::smatch raw; std::regex_search(label.text(), raw, unfilled)) complain("shows a raw " + raw.str());
    if (!label.missingLetters().empty()) complain("has letters that no font has: " + label.missingLetters());
    // Text that the code sets may rightly have no key, so only words found in a template count.
    if (label.key().empty() && engine::PerSession<SpeltOutWords>().contains(label.text())) {
        complain("has words but no key");
    }
    // The half unit leaves room for rounding: 31.6 passes, 31.4 is reported as 31.
    if (label.shownFontSize() < SmallestText - 0.5f)
        complain(fmt::format("has text of size {:.0f}", label.shownFontSize()));
    if (!label.layout().keepsWordsWhole) complain("is broken inside a word");
    if (IsCut(seen.rect, seen.shown) && !IsInList(label.object())) complain("is cut off");
}

void Inspection::CheckButton(const Seen<Button>& seen) const {
    const Button& button = *seen.what;
    const auto complain = [&](const std::string& what) { Complain(button.object(), what); };

    if (IsCut(seen.rect, seen.shown) && !IsInList(button.object())) complain("is off the screen");
    // The shorter side decides: 200 × 95 is reported, 200 × 95.6 is not.
    if (std::min(seen.rect.width, seen.rect.height) < SmallestButton - 0.5f) {
        complain(fmt::format("is only {:.0f} × {:.0f}", seen.rect.width, seen.rect.height));
    }
    // A middle that is clipped away is not tested: it would be reported as covered though it may
    // only be scrolled out of view.
    if (seen.shown.Contains(seen.rect.center()) && IsCovered(seen)) complain("is covered at its middle");
    const auto* toggle = dynamic_cast<const engine::Toggle*>(&button);
    const bool isHeard = !button.onClick.empty() || !button.onPress.empty() || (toggle && !toggle->onChange.empty());
    if (button.enabled() && !isHeard) complain("calls nobody");
}

bool Inspection::IsCovered(const Seen<Button>& button) const {
    const Vec2 middle = root_.Get<engine::UiRoot>()->WorldToScreen(Vec3(button.what->worldCenter(), 0));
    const Ref<engine::TouchArea> area = engine::Touches::AreaAt(middle);
    // The touch area of a child counts as the button's own. Where no area answers at all, the
    // button counts as covered.
    return !area || !area->object().IsWithin(button.what->object());
}

std::string Inspection::NameOf(const Object& object) const {
    // Cuts off the parent's path and the slash after it: with the parent Root/Canvas,
    // Root/Canvas/Shop/Ok becomes Shop/Ok.
    return object.path().substr(panel_.parent()->path().size() + 1);
}
