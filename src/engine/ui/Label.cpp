/*
 * Lays text out on demand and draws it letter by letter. Text is set directly or through a
 * localisation key, and either way laidOutBy_ is cleared so that layout() builds layout_ anew. The
 * drawing helpers read layout_ and laidOutBy_ without refreshing them, so Draw has to call
 * layout() first. Letter positions and line widths are in ems and get multiplied by the layout's
 * font size, which may be smaller than the one asked for.
 */
#include "engine/ui/Label.h"

#include "engine/base/Utf8.h"
#include "engine/render/Font.h"
#include "engine/time/Time.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Pen.h"
#include "engine/ui/UiRoot.h"

namespace engine {
namespace {

// Without the margin that this style leaves empty, which is up to half of a glyph's pixels.
Glyph Trimmed(Glyph glyph, TextStyle style) {
    constexpr float SoftEdge = 0.05f;  // ems
    // A style that grows or blurs up to the reach leaves nothing to spare, and the glyph stays
    // whole.
    const Vec2 spare(std::max(Font::Reach - style.grow - style.blur - SoftEdge, 0.f));
    const Vec2 spareUv = spare * glyph.uv.size() / glyph.box.size();
    glyph.box = Rect::Between(glyph.box.min() + spare, glyph.box.max() - spare);
    glyph.uv = Rect::Between(glyph.uv.min() + spareUv, glyph.uv.max() - spareUv);
    return glyph;
}

}  // namespace

void Label::SetText(std::string text) {
    // Localize skips an empty key, so a later change of language leaves this text alone.
    key_.clear();
    if (text == text_) return;
    text_ = std::move(text);
    laidOutBy_ = {};
}

void Label::SetKey(std::string key) {
    key_ = std::move(key);
    Localization::onChange().Add({this, &Label::Localize});
    Localize();
}

void Label::Localize() {
    if (key_.empty()) return;
    text_ = Localization::Get(key_, true);
    laidOutBy_ = {};
}

// Made when somebody asks, so a text that changes every frame costs nothing while nobody looks.
const TextLayout& Label::layout() const {
    const bool isCentred = SharesOf(align.value_or(pivot)).x == 0.5f;
    const TextLayout::Rules rules{UiFonts::Get(font).get(), fontSize, givenSize(), lineSpacing, readsMarkup, isCentred};
    // The text is not among the rules, which is why its setters clear laidOutBy_. A changed font
    // size or width shows up here by itself.
    if (std::exchange(laidOutBy_, rules) != rules) layout_ = TextLayout::Of(text_, rules);
    return layout_;
}

std::string Label::missingLetters() const {
    std::u32string missing;
    for (const TextLayout::Line& line : layout().lines) {
        for (const TextLayout::Letter& letter : line.letters) {
            const bool isKnown = missing.find(letter.character) != missing.npos;
            if (!isKnown && !laidOutBy_.font->Has(letter.character)) missing += letter.character;
        }
    }
    return EncodeUtf8(missing);
}

float Label::shownFontSize() const {
    float size = layout().fontSize;
    // Ends below the UiRoot, whose own scale is left out: size 40 under scales of 0.5 and 0.5
    // gives 10.
    for (Ref<Object> each = &object(); each && !each->Get<UiRoot>(); each = each->parent()) {
        size *= std::abs(each->localScale().y);
    }
    return size;
}

void Label::Draw(const Pen& pen) const {
    const float shrunk = layout().fontSize / std::max(fontSize, 1.f);
    const Vec2 shift = effectDistance * Vec2(1, -1) * shrunk;
    // The effect shrinks with the letters: when size 44 is fitted to 22, a distance of 4 becomes
    // 2, and 2 / 22 ems looks as thick as 4 / 44.
    const TextStyle grown{std::min(shift.x / layout_.fontSize, Font::Reach)};
    if (effect == Effect::shadow) DrawLetters(pen, shift, {}, effectColor);
    if (effect == Effect::both) DrawLetters(pen, {0, shift.y}, grown, effectColor);
    if (effect == Effect::both || effect == Effect::outline) DrawLetters(pen, {}, grown, effectColor);
    DrawLetters(pen, {}, {}, std::nullopt);
    if (showsCaret) DrawCaret(pen);
}

void Label::OnCreated() {
    // A key that came in through its described field has no listener yet; SetKey adds it and
    // fetches the text.
    if (!key_.empty()) SetKey(key_);
    Widget::OnCreated();
}

// Sideways each line is aligned by its own width, upwards the block as a whole. With y pointing
// up, the baseline is found from the block's top: a centred line of 88 in a width of 200 starts 56
// from the left.
Vec2 Label::StartOf(size_t line) const {
    const Rect rect = localRect();
    const float em = layout_.fontSize;
    const Vec2 spare = rect.size() - Vec2(layout_.lines[line].width * em, layout_.size.y);
    const float down = (Font::ascent() + line * Font::lineHeight() * lineSpacing) * em;
    return rect.min() + spare * SharesOf(align.value_or(pivot)) + Vec2(0, layout_.size.y - down);
}

void Label::DrawLetters(const Pen& pen, Vec2 shift, TextStyle style, std::optional<Color> ink) const {
    const float em = layout_.fontSize;
    for (size_t line = 0; line < layout_.lines.size(); ++line) {
        const Vec2 start = StartOf(line) + shift;
        for (const TextLayout::Letter& letter : layout_.lines[line].letters) {
            const Glyph& whole = laidOutBy_.font->GlyphOf(letter.character);
            if (!whole.texture) continue;
            const Glyph glyph = Trimmed(whole, style);
            const Vec2 origin = start + Vec2(letter.x * em, 0);
            const Rect box = Rect::Between(origin + glyph.box.min() * em, origin + glyph.box.max() * em);
            // An effect's ink overrides the colours from markup, so a shadow has one colour
            // throughout.
            pen.Draw({glyph.texture, style}, box, glyph.uv, ink.value_or(letter.color.value_or(color.WithAlpha(1))));
        }
    }
}

void Label::DrawCaret(const Pen& pen) const {
    // Shown for the first 0.6 of each second.
    if (std::fmod(Time::Now(Clock::real), 1) > 0.6) return;
    const float em = layout_.fontSize;
    const Vec2 end = StartOf(layout_.lines.size() - 1) + Vec2(layout_.lines.back().width * em, 0);
    pen.Draw({}, {end.x + 0.05f * em, end.y - 0.15f * em, 0.08f * em, em}, {}, color.WithAlpha(1));
}

}  // namespace engine
