// A widget that shows text, with colour markup: "Win [F3E52C]50[-] coins". Without a size it is as large as its text;
// with a width it wraps and grows downwards; with a height too, the text shrinks until it fits. Centred lines are
// made about equally long.
#pragma once

#include "engine/ui/TextLayout.h"
#include "engine/ui/UiFonts.h"
#include "engine/ui/Widget.h"

namespace engine {

struct TextStyle;

class Label : public Widget {
public:
    NESTED_NAMED_ENUM(Effect, none, shadow,
                      outline,  // as thick as the effect distance's x
                      both      // an outline that casts a shadow straight down
    );

    const std::string& text() const { return text_; }
    void SetText(std::string text);
    /// Shows the text of a localisation key, through every change of language, until `SetText` is called.
    const std::string& key() const { return key_; }
    void SetKey(std::string key);

    const TextLayout& layout() const;
    /// The characters that no file of its font has, each once. Players' names may hold some, so nothing is logged.
    std::string missingLetters() const;
    /// The size of its letters on the canvas: after shrinking to fit, and with the scale of the objects above it.
    float shownFontSize() const;

    void Draw(const Pen& pen) const override;
    void OnCreated() override;

    static void Describe(auto& d) {
        Widget::Describe(d);
        d.Field("text", &Label::text_);
        d.Field("key", &Label::key_);
        d.Field("font", &Label::font);
        d.Field("fontSize", &Label::fontSize);
        d.Field("align", &Label::align);
        d.Field("lineSpacing", &Label::lineSpacing);
        d.Field("readsMarkup", &Label::readsMarkup);
        d.Field("effect", &Label::effect);
        d.Field("effectColor", &Label::effectColor);
        d.Field("effectDistance", &Label::effectDistance);
    }

    FontRole font = FontRole::normal;
    float fontSize = 44;
    std::optional<Pivot> align;  // of the text in the rectangle; like the pivot when not given
    float lineSpacing = 1;       // times the font's
    bool readsMarkup = true;     // off for what players have written
    bool showsCaret = false;

    Effect effect = Effect::none;
    Color effectColor{0.16f, 0.18f, 0.35f};
    Vec2 effectDistance{4, 4};  // to the right and down

protected:
    Vec2 naturalSize() const override { return layout().size; }

private:
    void Localize();
    /// Where the line's baseline begins.
    Vec2 StartOf(size_t line) const;
    void DrawLetters(const Pen& pen, Vec2 shift, TextStyle style, std::optional<Color> ink) const;
    void DrawCaret(const Pen& pen) const;

    std::string text_;
    std::string key_;
    mutable TextLayout layout_;
    mutable TextLayout::Rules laidOutBy_;
};

}  // namespace engine
