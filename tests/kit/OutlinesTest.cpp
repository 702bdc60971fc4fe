// Most of these really draw, off the screen.
#include "PartsStage.h"
#include "engine/platform/App.h"
#include "engine/platform/Window.h"
#include "engine/render/Display.h"
#include "engine/ui/Pen.h"
#include "ui/kit/drawing/Outline3D.h"
#include "ui/kit/drawing/SpriteOutlineDetail.h"
#include "ui/kit/drawing/UIRoundSprite.h"
#include "ui/kit/sprites/SpriteFlash.h"

namespace {

using Zelkin::Outline3D;

// The camera sees from −1 to 1 both ways, in blue.
struct Outlines : PartsStage {
    // With a view from -1 to 1, a pixel covers 0.02, so column 77 has its centre at 0.55 and
    // column 90 at 0.81.
    Outlines() { engine::App::Get().screenSize = {100, 100}; }

    Ref<Object> PutCamera(const std::string& more = "") {
        const std::string camera =
            "Camera: {orthographic: true, near: -9, layers: [Default], clear: color, background: 0000FF}";
        return &InWorld<engine::Camera>(camera + more)->object();
    }
    /// The first letters of the colours at x = 0, 0.55 and 0.8.
    static std::string Seen() {
        const engine::Image picture = engine::Display::Get().CaptureScreen();
        std::string letters;
        for (int x : {50, 77, 90}) {
            const Color color = picture.Get(x, 50);
            // Red, green and blue form a three-bit index into the letters: magenta is 4 + 1 = 5,
            // an m, and black is 0, a k.
            letters += "kbgcrmyw"[4 * (color.r > 0.5f) + 2 * (color.g > 0.5f) + (color.b > 0.5f)];
        }
        return letters;
    }
    // Draws into a canvas of its own, so counting quads needs no window.
    std::vector<engine::Quad> QuadsOf(const std::string& fields) {
        engine::Canvas canvas;
        With<Zelkin::UIRoundSprite>("Zelkin.UIRoundSprite: {size: [400, 200], " + fields + "}")
            ->Draw({canvas, engine::Mat4(1)});
        return canvas.quads;
    }

    // Starts with a comma because PutCamera appends it to the camera's own component.
    const std::string outline =
        ", Zelkin.Outline3D: {meshMaterial: {shader: white}, effectMaterial: {color: FF0000, width: 0.06}}";
    const std::string box = "MeshRenderer: {solids: [{shape: box, size: 1, color: 00FF00}], material: {shader: unlit}}";
};

TEST_F(Outlines, RoundEndsAreMadeOfStrips) {
    // Strips do not grow in step with the radius: ten times as much gives 41 quads instead of 11.
    // A partly filled sprite stays one quad and a bordered one nine, both without round ends.
    EXPECT_EQ(QuadsOf("sprite: Icon_Coin, round: 10").size(), 11u);
    EXPECT_EQ(QuadsOf("sprite: Icon_Coin, round: 100").size(), 41u);
    EXPECT_EQ(QuadsOf("sprite: Icon_Coin, round: 10, fillAmount: 0.5").size(), 1u);
    EXPECT_EQ(QuadsOf("sprite: {picture: Sprites/Icon_Coin, border: 8}, round: 10").size(), 9u);

    const engine::Quad bevel = QuadsOf("sprite: Icon_Coin, round: 2").at(0);
    // The sprite spans -200 to 200 and -100 to 100. A radius of 2 cuts its left corners between x
    // = -200 and -198, and in the picture that is 2 / 400 = 0.005.
    const Vec3 corners[] = {{-200, -98, 0}, {-200, 98, 0}, {-198, 100, 0}, {-198, -100, 0}};
    for (int i = 0; i < 4; ++i) EXPECT_THAT(bevel[i].position, IsAbout(corners[i]));
    EXPECT_FLOAT_EQ(bevel[1].uv.y, 0.995f);
    EXPECT_FLOAT_EQ(bevel[2].uv.x, 0.005f);

    // Too large a radius makes a pill.
    for (const engine::Quad& quad : QuadsOf("sprite: {color: FF0000}, round: 999")) {
        // The radius is held to half the height, 100, so the ends are half circles around x = -100
        // and 100. Absolute values fold them into one quarter, where each corner lies 100 from
        // (100, 0).
        for (const auto& [position, uv, color] : quad) {
            EXPECT_NEAR(glm::distance(glm::abs(Vec2(position)), Vec2(100, 0)), 100, 0.01);
        }
    }
}

TEST_F(Outlines, TheRegistryTellsWhetherAnythingChanged) {
    const auto model = InWorld<engine::MeshRenderer>(box);
    // Without a pass there is nothing to register with, and even a forced rebuild answers false.
    EXPECT_FALSE(Outline3D::AddRenderer(model) || Outline3D::Rebuild(true));

    const Ref<Object> camera = PutCamera(outline);
    EXPECT_FALSE(Outline3D::ClearAll() || Outline3D::RemoveRenderer(model) || Outline3D::Rebuild(false));
    EXPECT_TRUE(Outline3D::AddRenderer(model));
    EXPECT_FALSE(Outline3D::AddRenderer(model));
    // A plain Rebuild answers true only if the set has changed since the last one; passing true
    // forces it.
    EXPECT_TRUE(Outline3D::Rebuild(false));
    EXPECT_FALSE(Outline3D::Rebuild(false));
    EXPECT_TRUE(Outline3D::Rebuild(true));
    EXPECT_TRUE(Outline3D::RemoveRenderer(model) && Outline3D::Rebuild(false));

    // An inactive camera takes its pass out of action, and adding is refused as it was before
    // there was one.
    camera->SetActive(false);
    EXPECT_FALSE(Outline3D::AddRenderer(model));
}

TEST_F(Outlines, AModelGetsItsRimFromTheRebuildOnUntilItOrThePassHasGone) {
    engine::Window::OpenOffScreen();
    PutCamera(outline);
    const Ref<Outline3D> pass = Outline3D::instance;
    const auto model = InWorld<engine::MeshRenderer>(box);
    Outline3D::AddRenderer(model);
    // Adding alone draws nothing. The rim comes with Rebuild, red at 0.55, just outside the box
    // that ends at 0.5.
    EXPECT_EQ(Seen(), "gbb");
    Outline3D::Rebuild(false);
    EXPECT_EQ(Seen(), "grb");

    pass->SetEnabled(false);
    EXPECT_EQ(Seen(), "gbb");
    // Shows the pass's own target instead of the scene, the model white on black. Destroying the
    // model empties it without RemoveRenderer or Rebuild.
    pass->visualizeRenderTarget = true;
    pass->SetEnabled(true);
    EXPECT_EQ(Seen(), "wkk");
    model->object().DestroyNow();
    EXPECT_EQ(Seen(), "kkk");
}

TEST_F(Outlines, AFlatSpriteWearsItsOutlineOrItsFlash) {
    engine::Window::OpenOffScreen();
    PutCamera();
    PutContent("pictures/Square.png", engine::Image(100, 100, {0, 1, 0}).EncodePng());
    const auto sprite = InWorld<engine::SpriteRenderer>(
        "SpriteRenderer: {sprite: Square}, Zelkin.SpriteFlash: {color: FF00FF, duration: 9}, "
        "Zelkin.SpriteOutlineDetail: {enabled: false, outlineSize: 12, color: FF0000}");
    const auto detail = sprite->object().Get<Zelkin::SpriteOutlineDetail>();
    // Kept to check that switching the outline off gives back this very material.
    const auto own = sprite->sharedMaterial;
    RunFrames();
    detail->SetEnabled(true);
    EXPECT_EQ(Seen(), "grb");
    // Size 12 covered 0.55 but not 0.8; 35 reaches both.
    detail->UpdateOutline(35);
    EXPECT_EQ(Seen(), "grr");

    detail->SetEnabled(false);
    EXPECT_EQ(sprite->sharedMaterial, own);
    // The flash lasts 9 seconds, so it is still on when the picture is taken. It colours the
    // sprite and not its surroundings.
    sprite->object().Get<Zelkin::SpriteFlash>()->Flash();
    EXPECT_EQ(Seen(), "mbb");
}

}  // namespace
