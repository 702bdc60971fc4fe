#include "engine/render/Font.h"
#include "engine/render/Texture.h"
#include "support/Testing.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

Image Chequer() {
    Image image(2, 2, Black);
    image.Set(1, 0, White);
    image.Set(0, 1, {1, 0, 0, 0});
    return image;
}

// 0.5 on the letter's edge, more inside.
float FieldAt(const Glyph& glyph, Vec2 share) {
    return glyph.texture->image().Sample(glyph.uv.min() + glyph.uv.size() * share).a;
}

TEST(Image, SurvivesBeingAPng) {
    EXPECT_EQ(Image::Decode(Chequer().EncodePng(), "chequer"), Chequer());
}

TEST(Image, IsRefusedForItsSizeBeforeItIsUnpacked) {
    using namespace std::string_literals;
    const std::string jpeg = "\xFF\xD8\xFF\xC0\0\x0B\x08\x20\0\x20\0\x01\x01\x11\0"s;  // 8192 × 8192
    EXPECT_FALSE(Image::Decode(jpeg, "huge"));
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("too large")));

    // The head of a picture of four pixels, and the data of one of a million.
    constexpr size_t Head = 33;
    const std::string large = Image(1024, 1024, White).EncodePng();
    EXPECT_TRUE(Image::Decode(large, "honest"));
    EXPECT_FALSE(Image::Decode(Chequer().EncodePng().substr(0, Head) + large.substr(Head), "stuffed"));
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("more than its size")));
}

TEST(Image, IsSampledBetweenTheMiddlesOfItsPixels) {
    EXPECT_EQ(Chequer().Sample({0.75f, 0.25f}), White);
    EXPECT_EQ(Chequer().Sample({9, -9}), White);
    EXPECT_FLOAT_EQ(Chequer().Sample({0.5f, 0.25f}).g, 0.5f);
    EXPECT_EQ(Image().Sample({0, 0}), Transparent);
}

TEST(Texture, LoadsOnceAndNamesWhatIsMissingOrDamagedOnce) {
    PutContent("pictures/Icons/Good.png", Chequer().EncodePng());
    PutContent("pictures/Cut.png", Chequer().EncodePng().substr(0, 45));
    EXPECT_EQ(Texture::Load("Icons/Good")->image(), Chequer());
    EXPECT_EQ(Texture::Load("Icons/Good"), Texture::Load("Icons/Good"));

    for (auto path : {"Cut", "Cut", "Gone", "Gone"}) EXPECT_FALSE(Texture::Load(path));
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("'Cut' cannot be read"), "no picture 'Gone'"));
}

TEST(Texture, PutsAwayOnlyPixelsThatItCanReadAgain) {
    PutContent("pictures/Good.png", Chequer().EncodePng());
    const std::shared_ptr<Texture> texture = Texture::Load("Good");
    texture->PutPixelsAway();
    EXPECT_EQ(texture->size(), Chequer().size());
    EXPECT_EQ(texture->image(), Chequer());

    texture->PutPixelsAway();
    texture->Edit().Set(0, 0, White);
    texture->PutPixelsAway();
    EXPECT_EQ(texture->image().Get(0, 0), White);
    EXPECT_EQ(texture->image().Get(1, 0), Chequer().Get(1, 0));
}

TEST(Font, MeasuresAndFindsLettersInAllItsFiles) {
    auto font = Font::Load("Header");
    EXPECT_GT(font->Width("WWW"), 2 * font->Width("iii"));
    EXPECT_FALSE(font->GlyphOf(' ').texture);
    EXPECT_TRUE(font->GlyphOf(U'한').texture);

    EXPECT_GT(FieldAt(font->GlyphOf('I'), {0.5f, 0.5f}), 0.55f);
    EXPECT_LT(FieldAt(font->GlyphOf('O'), {0.5f, 0.5f}), 0.2f);
    EXPECT_THAT(TakeComplaints(), ElementsAre());
}

TEST(Font, KeepsItsGlyphsWhenAPageIsFull) {
    auto font = Font::Load();
    const Glyph& first = font->GlyphOf('I');
    Rect before = first.uv;
    const Texture* lastPage = nullptr;
    for (char32_t syllable = U'가'; syllable < U'가' + 2000 && (!lastPage || lastPage == first.texture); ++syllable) {
        lastPage = font->GlyphOf(syllable).texture;
    }
    ASSERT_TRUE(lastPage && lastPage != first.texture);
    EXPECT_EQ(first.uv, before);
    EXPECT_GT(FieldAt(first, {0.5f, 0.5f}), 0.55f);
}

TEST(Font, ThatIsMissingCostsOneLine) {
    PutContent("settings/Fonts.yaml", "Normal: {files: [Gone.ttf]}");
    auto font = Font::Load("Fancy");
    EXPECT_EQ(font, Font::Load("Normal"));
    EXPECT_GT(font->Width("Hello"), 0);
    EXPECT_FALSE(font->GlyphOf('H').texture);
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("no font 'Fancy'"), HasSubstr("'Gone.ttf' is missing")));
}

}  // namespace
