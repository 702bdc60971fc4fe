// The graphics quality, and what the display is told of it.
#include "engine/assets/Templates.h"
#include "engine/platform/App.h"
#include "engine/render/Display.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/settings/UserStorage.h"
#include "scenes/looks/ResolutionControl.h"
#include "support/Testing.h"
#include "ui/PopupControl.h"

using namespace UserStorage;
using engine::Display;

namespace {

// The session is restarted so that no setting is carried over from the case before. The screen
// size and the dispatcher have to be in place before `Init`, and the interface is there for the
// black screen.
ResolutionControl& OpenOnScreen(glm::ivec2 size) {
    RestartSession();
    engine::App::Get().screenSize = size;
    engine::Templates::Load("UI/Root")->Instantiate();
    G.ED = std::make_shared<EventDispatcher>();
    ResolutionControl::instance().Init();
    return ResolutionControl::instance();
}

// The shape of the screen is kept and a smaller screen is never enlarged. For 2960 by 1440 at a
// width of 1280 the height is 622.7, of which the fraction is dropped: 622. The highest quality
// draws at the normal size but adds the smoothing.
TEST(Resolution, FollowsEveryChangeOfQuality) {
    const struct {
        glm::ivec2 screen, low, normal;
    } cases[] = {
        {{2960, 1440}, {1280, 622}, {1920, 934}},
        {{1920, 1080}, {1280, 720}, {1920, 1080}},
        {{540, 960}, {540, 960}, {540, 960}},
    };
    for (const auto& each : cases) {
        OpenOnScreen(each.screen);
        const std::pair<float, glm::ivec2> changes[] = {
            {QUALITY_LOW, each.low}, {QUALITY_HIGH, each.normal}, {QUALITY_VERY_LOW, each.low}, {0.66f, each.normal}};
        for (const auto& [quality, size] : changes) {
            Setting::gameQuality.Set(quality);
            EXPECT_EQ(glm::ivec2(glm::round(Display::Get().resolution * Vec2(each.screen))), size) << quality;
            EXPECT_EQ(Display::Get().smoothsInSoftware, quality == QUALITY_HIGH);
        }
    }
}

TEST(Resolution, ABlackScreenStandsForAFifthOfASecond) {
    int ends = 0;
    // The callback counts only if the black screen has already gone. A count of 1 thus proves both
    // that it came once and that it came after the block was closed.
    OpenOnScreen({540, 960}).SetResolutionByQuality([&] { ends += !PopupControl::IsBlockOpened(); });
    RunSeconds(0.15f);
    EXPECT_TRUE(PopupControl::IsBlockOpened());
    EXPECT_EQ(ends, 0);
    RunSeconds(0.1f);
    EXPECT_EQ(ends, 1);
}

TEST(Resolution, WithoutAGraphicsCardTheQualityBeginsAtNormal) {
    struct SoftwareWindow : Display {
        bool drawsInSoftware() const override { return true; }
    };
    EXPECT_EQ(GetDefaultGameQuality(), QUALITY_HIGH);
    Display::Use(std::make_unique<SoftwareWindow>());
    // The setting has not been written yet, so it follows the display now in use. A choice made by
    // hand, as below, outweighs that default.
    EXPECT_EQ(Setting::gameQuality(), QUALITY_NORMAL);
    Setting::gameQuality.Set(QUALITY_HIGH);
    EXPECT_EQ(Setting::gameQuality(), QUALITY_HIGH);
}

}  // namespace
