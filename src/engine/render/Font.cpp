/*
 * Measures and rasterizes text with FreeType. A font looks each character up once, trying its
 * files in order, and keeps the face, index and advance it found. Advance, Kerning and Width read
 * only those, while GlyphOf also renders the shape into the session's GlyphAtlas on first use.
 * Opened faces are shared by all fonts of the session, and each face has a single glyph slot, so
 * what one load puts there must be used before the next.
 */
#include "engine/render/Font.h"

#include "engine/assets/Settings.h"
#include "engine/base/Log.h"
#include "engine/base/Utf8.h"
#include "engine/render/GlyphAtlas.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include <unordered_map>

namespace engine {

struct Font::Source {
    std::vector<std::string> files;
    float weight = 0;  // ems added to the thickness of every stroke

    static void Describe(auto& d) {
        d.Field("files", &Source::files);
        d.Field("weight", &Source::weight);
    }
};

namespace {

constexpr float BlindAdvance = 0.55f;

// The font files of the session, each opened when the first character is looked for in it.
class FontFiles {
public:
    FontFiles() { FT_Init_FreeType(&library_); }
    // This also closes every face opened from the library.
    ~FontFiles() { FT_Done_FreeType(library_); }

    FT_Face Open(const std::string& file) {
        auto [entry, isNew] = faces_.try_emplace(file);
        FT_Face& face = entry->second;
        // A failed file stays in the map as null, so it is logged only once.
        if (!isNew) return face;

        auto path = Package::Locate("fonts/" + file);
        bool isSound = path && FT_New_Face(library_, path->c_str(), 0, &face) == 0 && FT_IS_SCALABLE(face);
        if (!isSound) {
            Log::Error("content/settings/Fonts.yaml: '{}' is {}, and some text may not show", file,
                       path ? "damaged" : "missing");
            return face = nullptr;
        }
        FT_Set_Pixel_Sizes(face, 0, GlyphAtlas::PixelsPerEm);
        return face;
    }

private:
    FT_Library library_ = nullptr;
    std::map<std::string, FT_Face> faces_;
};

struct Sources : std::map<std::string, Font::Source> {
    Sources() { ReadSettings<map>("Fonts", *this); }
};

struct Letter {
    FT_Face face = nullptr;
    FT_UInt index = 0;
    float advance = BlindAdvance;
    std::optional<Glyph> glyph;
};

Glyph Rasterize(const Letter& letter, float weight) {
    if (!letter.face || FT_Load_Glyph(letter.face, letter.index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) return {};
    FT_GlyphSlot slot = letter.face->glyph;
    // FreeType measures outlines in 64ths of a pixel: at 40 pixels per em, a weight of 0.05 would
    // be 2 pixels, or 128 units.
    FT_Pos thicker = RoundToInt(weight * GlyphAtlas::PixelsPerEm * 64);
    FT_Outline_Embolden(&slot->outline, thicker);
    // Shares the growth in height between top and bottom. The growth in width needs no shift, as
    // LetterOf adds the weight to the advance.
    FT_Outline_Translate(&slot->outline, 0, -thicker / 2);
    // A space has no points and gives an empty glyph, whose texture is null.
    if (slot->outline.n_points == 0 || FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL)) return {};

    glm::ivec2 size(slot->bitmap.width, slot->bitmap.rows);
    // FreeType gives the bitmap's top edge above the baseline; less its height, that is the lower
    // left corner.
    return PerSession<GlyphAtlas>().Add(slot->bitmap.buffer, slot->bitmap.pitch, size,
                                        {slot->bitmap_left, slot->bitmap_top - size.y});
}

}  // namespace

struct Font::Faces {
    Source source;
    std::unordered_map<char32_t, Letter> letters;

    // References to letters stay good when the map grows, and Kerning relies on that when it holds
    // two at once.
    Letter& LetterOf(char32_t character) {
        auto [entry, isNew] = letters.try_emplace(character);
        Letter& letter = entry->second;
        if (!isNew) return letter;

        if (character < ' ') letter.advance = 0;
        for (const std::string& file : source.files) {
            FT_Face face = character < ' ' ? nullptr : PerSession<FontFiles>().Open(file);
            FT_UInt index = face ? FT_Get_Char_Index(face, character) : 0;
            // Index 0 is the font's sign for a missing character, so the next file is tried.
            // Unscaled advances are in font units: 600 of 1000 per em make 0.6.
            if (index == 0 || FT_Load_Glyph(face, index, FT_LOAD_NO_SCALE)) continue;
            return letter = {face, index, float(face->glyph->advance.x) / face->units_per_EM + source.weight};
        }
        // No file has it: the face stays null, and a printable character still measures
        // BlindAdvance.
        return letter;
    }
};

std::shared_ptr<Font> Font::Load(const std::string& name) {
    return Package::Cached<Font>(name, [&] {
        const Sources& sources = PerSession<Sources>();
        if (auto found = sources.find(name); found != sources.end()) return std::make_shared<Font>(name, found->second);
        Log::Error("there is no font '{}' in content/settings/Fonts.yaml", name);
        // "Normal" itself gets a source without files, since falling back to Load() would call
        // this again without end.
        return name == "Normal" ? std::make_shared<Font>(name, Source{}) : Load();
    });
}

std::shared_ptr<Font> Font::Find(const std::string& name) {
    return PerSession<Sources>().contains(name) ? Load(name) : nullptr;
}

std::shared_ptr<Font> Font::FromNode(const Node& node) {
    std::shared_ptr<Font> font = Find(node.AsText());
    if (!font) node.Fail(fmt::format("there is no font '{}'", node.text));
    return font;
}

Font::Font(std::string name, const Source& source) : name_(std::move(name)), faces_(new Faces{source}) {}

Font::~Font() = default;

bool Font::Has(char32_t character) {
    return character < ' ' || faces_->LetterOf(character).face;
}

float Font::Advance(char32_t character) {
    return faces_->LetterOf(character).advance;
}

float Font::Kerning(char32_t left, char32_t right) {
    const Letter& first = faces_->LetterOf(left);
    const Letter& second = faces_->LetterOf(right);
    // Kerning pairs exist only within one face, and indices of different faces cannot be compared.
    if (!first.face || first.face != second.face) return 0;
    FT_Vector shift{};
    FT_Get_Kerning(first.face, first.index, second.index, FT_KERNING_UNSCALED, &shift);
    return float(shift.x) / first.face->units_per_EM;
}

float Font::Width(std::string_view text) {
    float width = 0;
    char32_t previous = 0;
    // The first character is paired with 0, a control character without a face, so its kerning is
    // 0.
    for (char32_t each : DecodeUtf8(text)) width += Kerning(std::exchange(previous, each), each) + Advance(each);
    return width;
}

const Glyph& Font::GlyphOf(char32_t character) {
    Letter& letter = faces_->LetterOf(character);
    // An empty result is kept too, so a character with nothing to show is not tried again.
    if (!letter.glyph) letter.glyph = Rasterize(letter, faces_->source.weight);
    return *letter.glyph;
}

}  // namespace engine
