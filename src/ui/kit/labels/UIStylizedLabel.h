// A record of all that makes a label's look, and a label that marks where one is meant. Nothing applies the one to the
// other: labels take their styles from settings/Styles.yaml.
#pragma once

#include "Common.h"
#include "engine/render/Font.h"
#include "engine/ui/Label.h"

namespace Zelkin {

// Holds values only, each with a default, so a fresh record is complete without being filled in. A
// field added here needs its line in Describe too, or whatever reads the description will not know
// of it.
struct UILabelStyle {
    NESTED_NAMED_ENUM(FontStyle, normal, bold, italic, boldAndItalic);
    NESTED_NAMED_ENUM(Modifier, none, toUppercase, toLowercase);
    NESTED_NAMED_ENUM(Overflow, shrinkContent, clampContent, resizeFreely, resizeHeight);

    static void Describe(auto& d) {
        // The quoted names are separate from the members: renaming a member leaves the described
        // name as it was, and changing the string changes what the descriptor is given.
        d.Field("name", &UILabelStyle::name);
        d.Field("font", &UILabelStyle::font);
        d.Field("fontObject", &UILabelStyle::fontObject);
        d.Field("fontSize", &UILabelStyle::fontSize);
        d.Field("fontStyle", &UILabelStyle::fontStyle);
        d.Field("fontColor", &UILabelStyle::fontColor);
        d.Field("alignment", &UILabelStyle::alignment);
        d.Field("useFloatSpacing", &UILabelStyle::useFloatSpacing);
        d.Field("spacingX", &UILabelStyle::spacingX);
        d.Field("spacingY", &UILabelStyle::spacingY);
        d.Field("floatSpacingX", &UILabelStyle::floatSpacingX);
        d.Field("floatSpacingY", &UILabelStyle::floatSpacingY);
        d.Field("useGradient", &UILabelStyle::useGradient);
        d.Field("gradientTop", &UILabelStyle::gradientTop);
        d.Field("gradientBottom", &UILabelStyle::gradientBottom);
        d.Field("effectStyle", &UILabelStyle::effectStyle);
        d.Field("effectColor", &UILabelStyle::effectColor);
        d.Field("effectDistance", &UILabelStyle::effectDistance);
        d.Field("modifier", &UILabelStyle::modifier);
        d.Field("overflow", &UILabelStyle::overflow);
        d.Field("overflowEllipsis", &UILabelStyle::overflowEllipsis);
        d.Field("overflowWidth", &UILabelStyle::overflowWidth);
        d.Field("overflowHeight", &UILabelStyle::overflowHeight);
    }

    std::string name;
    // Null until one is set, while `fontObject` always has a role. The record does not settle
    // which of them counts when both are given.
    std::shared_ptr<engine::Font> font;
    engine::FontRole fontObject = engine::FontRole::normal;
    int fontSize = 16;
    FontStyle fontStyle = FontStyle::normal;
    Color fontColor = engine::Black;
    // Empty means that no alignment was chosen, which differs from every pivot, so test it before
    // reading the value.
    std::optional<engine::Pivot> alignment;

    // Both pairs are kept whatever the flag says, so switching it loses neither. Only the float
    // pair can hold a spacing such as 0.5.
    bool useFloatSpacing = false;
    int spacingX = 0, spacingY = 0;
    float floatSpacingX = 0, floatSpacingY = 0;

    // The colours stand even while this is off; switched on alone, it stands with white above and
    // a light grey below.
    bool useGradient = false;
    Color gradientTop = engine::White;
    Color gradientBottom{0.7f, 0.7f, 0.7f};

    engine::Label::Effect effectStyle = engine::Label::Effect::none;
    Color effectColor = engine::Black;
    Vec2 effectDistance{1, 1};

    Modifier modifier = Modifier::none;
    Overflow overflow = Overflow::shrinkContent;
    bool overflowEllipsis = false;
    int overflowWidth = 0, overflowHeight = 0;
};

// Adds no fields, so it holds just what an engine label holds and only its type tells it apart.
class UIStylizedLabel : public engine::Label {
public:
    // Changes nothing, however often it is called.
    void CheckStyle() {}
};

}  // namespace Zelkin
