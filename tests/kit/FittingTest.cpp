// What fits cameras and widgets to the screen.
#include "PartsStage.h"
#include "engine/platform/App.h"
#include "engine/render/Image.h"
#include "services/store/IAPControl.h"
#include "ui/kit/layout/CameraViewport.h"
#include "ui/kit/layout/UISpan.h"
#include "ui/kit/layout/ViewportSpriteBoundFit.h"

namespace {

using engine::Camera;
using Zelkin::UISpan;

struct Fitting : PartsStage {
    static void SetScreen(int width, int height) { engine::App::Get().screenSize = {width, height}; }
    // The store opens over several frames, so this waits for it, but for 100 frames at most, lest
    // a store that stays shut hang the test. The last frame gives those who wait for the store
    // time to act.
    static void OpenStore() {
        Zelkin::IAPControl::Init({}, {});
        for (int i = 0; i < 100 && !Zelkin::IAPControl::isInitialized(); ++i) RunFrames();
        RunFrames();
    }
};

TEST_F(Fitting, TheFirstRuleForTheScreenGivesTheViewport) {
    // Offsets are in pixels from the top left corner, while a viewport counts in fractions from
    // the bottom: on 1000 by 2000 the first rule gives y = (2000 - 100 - 1600) / 2000 = 0.15. The
    // second rule also serves the turned screen. With isScale the fractions are taken as they
    // stand. The last offset would stick out of the screen and is pushed back to 0. A screen of 7
    // by 7 has no rule, and the camera keeps its own viewport.
    PutContent("settings/ViewportConfig.yaml", R"(rules:
- {width: 1000, height: 2000, orientation: Portrait, offset: [0, 100, 1000, 1600]}
- {width: 1000, height: 2000, offset: [500, 0, 1000, 1000]}
- {width: 300, height: 400, offset: [0.1, 0.2, 0.3, 0.4], isScale: true}
- {width: 50, height: 60, offset: [5, 5, 50, 60]})");
    const std::pair<glm::ivec2, engine::Vec4> cases[] = {
        {{1000, 2000}, {0, 0.15, 1, 0.8}}, {{2000, 1000}, {0.25, 0, 0.5, 1}}, {{300, 400}, {0.1, 0.2, 0.3, 0.4}},
        {{50, 60}, {0, 0, 1, 1}},          {{7, 7}, {0, 0, 0.5, 0.5}},
    };
    for (const auto& [screen, wanted] : cases) {
        // The screen is set before the camera is built, because the viewport is read at once,
        // without a frame between.
        SetScreen(screen.x, screen.y);
        const auto rect = InWorld<Camera>("Camera: {viewport: [0, 0, 0.5, 0.5]}, Zelkin.CameraViewport: ")->viewport;
        EXPECT_THAT(engine::Vec4(rect.min(), rect.size()), IsAbout(wanted)) << screen.x;
    }
}

TEST_F(Fitting, ACameraZoomsUntilTheSpriteFits) {
    PutContent("pictures/Wide.png", engine::Image(400, 200).EncodePng());
    const auto fit = [&](const std::string& name, const std::string& fields) {
        return InWorld<Camera>("Camera: , SpriteRenderer: {sprite: Wide}, Zelkin.ViewportSpriteBoundFit" + name +
                               ": {cam: ., cameraBoundSprite: ., " + fields + "}");
    };
    // The sprite is 4 by 2 units and the screen 100 pixels high. At a width of 100 all of it needs
    // a height of 4 / 1 = 4, at 250 the larger of 2 and 4 / 2.5 = 1.6. "Vertical" takes the height
    // that fits the sprite's width, "Horizontal" the sprite's own height.
    const std::tuple<int, std::string, float> cases[] = {
        {100, "Entire", 4}, {250, "Entire", 2}, {250, "Vertical", 1.6}, {100, "Horizontal", 2}};
    for (const auto& [width, mode, height] : cases) {
        SetScreen(width, 100);
        // An orthographic size is half the visible height, hence the division by 2.
        EXPECT_FLOAT_EQ(fit("", "startMode: Created, fitMode: " + mode)->orthographicSize, height / 2) << mode;

        const Ref<Camera> late = fit("Perspective", "perspectiveRatio: 10, fitMode: " + mode);
        // Without startMode the fit waits for the first frame, so the camera still has its field
        // of 60 here.
        EXPECT_EQ(late->fieldOfView, 60);
        RunFrames();
        EXPECT_FLOAT_EQ(late->fieldOfView, height * 10) << mode;
    }
}

TEST_F(Fitting, ASpanClearsTallScreensAndTheBannerWithoutAddingUp) {
    OpenStore();
    // A top span moves down and a bottom span up. The 85 is made of extraSpan 10, aosWideExtraSpan
    // 5 and 70 for so tall a screen; at 2160 only the 10 is left. The banner adds 144, so the last
    // one moves by 154.
    const std::tuple<int, std::string, float> cases[] = {
        {2400, "type: top", -10},
        {2400, "type: bottom, aosWideExtraSpan: 5", 85},
        {2160, "type: bottom, aosWideExtraSpan: 5", 10},
        {1920, "type: top, isBannerLocation: true", -154},
    };
    for (const auto& [height, fields, moved] : cases) {
        SetScreen(1080, height);
        const auto span = With<UISpan>("Zelkin.UISpan: {extraSpan: 10, " + fields + "}", "position: [50, 300, 7]");
        // The span has already been applied on creation. A second time must start from the
        // original 300 and not from the moved position.
        span->Apply();
        EXPECT_EQ(span->object().localPosition(), Vec3(0, 300 + moved, 0)) << fields;
    }
}

TEST_F(Fitting, ASpanWaitsForTheStoreEvenWhileHidden) {
    const std::string fields = "Zelkin.UISpan: {type: bottom, isBannerLocation: true, extraSpan: 1}";
    const auto span = With<UISpan>(fields);
    // This one goes while it still waits for the store, and the opening must not reach it.
    With<UISpan>(fields)->object().DestroyNow();
    span->object().SetActive(false);
    RunFrames(3);
    EXPECT_EQ(span->object().localPosition().y, 0);

    // Set before the store opens, as the waiting span asks for it at that moment. Without a banner
    // only the extraSpan of 1 counts; Apply(true) adds the banner's 144 regardless, which makes
    // 145.
    UISpan::hasBanner = [] { return false; };
    OpenStore();
    EXPECT_EQ(span->object().localPosition().y, 1);
    span->Apply(true);
    EXPECT_EQ(span->object().localPosition().y, 145);
}

}  // namespace
