/*
 * Checks the tools that report from a running game: log lines and reports posted to a server,
 * screenshots cut and marked for them, and calls to outside programs. A report collects facts
 * about the program, may wait for a picture, and goes out as a form that a local server records
 * for comparison. The screenshot tests check the arithmetic first and then real pixels. The
 * program tests judge a call by the lines it logs, since that is where its result appears.
 */
#include "Boot.h"
#include "engine/assets/Templates.h"
#include "engine/object/Object.h"
#include "engine/platform/App.h"
#include "engine/platform/ExampleHosts.h"
#include "engine/platform/Window.h"
#include "services/ServiceTesting.h"
#include "services/debug/DebugControl.h"
#include "services/debug/ProcessUtil.h"
#include "support/Forms.h"
#include "support/HastyTransport.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using Zelkin::DebugControl;
using Zelkin::PixelRect;
using Zelkin::ScreenShotMaker;
using Zelkin::ScreenShotOption;
using AnchorX = Zelkin::AnchorHorizontal;
using AnchorY = Zelkin::AnchorVertical;

struct Reporting : ServiceTest {
    Reporting() {
        Boot();
        // A dot refers to the object itself, so one object carries the camera, the screenshot
        // maker and the control that uses it.
        PutContent("templates/Reporter.yaml", R"(components:
  Camera: {}
  Zelkin.ScreenShotMaker: {cameras: [.], size: 90, crop: {width: 0.5, height: 1, anchorX: Left}}
  Zelkin.DebugControl: {gameId: plimbo, captureTool: .}
)");
        control = engine::Templates::Load("Reporter")->Instantiate()->Get<DebugControl>();
    }

    /// Waits for the callback.
    std::string Report(bool withScreen) {
        std::string outcome;
        control->Report("it rattles", withScreen, Ear());
        // Heard empties what it returns, so the answer has to be kept inside the condition; asking
        // again afterwards would give nothing.
        RunUntil([&] { return !(outcome = Heard()).empty(); });
        return outcome;
    }

    LocalServer server;
    Ref<DebugControl> control;
};

/// What the call logs after announcing itself.
std::vector<std::string> LogOfCalling(const std::string& program, const std::string& arguments) {
    Zelkin::ProcessUtil::CallExternalProgram(program, arguments);
    std::vector<std::string> lines = TakeComplaints();
    // With nothing logged, at(0) throws before the return below could step past the end of an
    // empty vector.
    EXPECT_EQ(lines.at(0), "[CALL External Program] " + program + " " + arguments);
    return {lines.begin() + 1, lines.end()};
}

}  // namespace

TEST_F(Reporting, ALogLineIsPostedOnlyWhileThereIsAControl) {
    EXPECT_TRUE(engine::ExampleHosts::Own(control->url));
    control->url = server.Serve("/_upload.php", {{200, "1"}});
    DebugControl::LogError("x");
    RunUntil([&] { return !server.heard().empty(); });
    const Dict form = FieldsOf(server.heard().at(0));
    EXPECT_EQ(NamesOf(form), "_SL_ game_id uid aid time data");
    EXPECT_EQ(form["game_id"].AsText() + " " + form["data"].AsText(), "plimbo E: x");

    // Without a control the warning is still logged locally, but the server's count must stay at
    // one.
    control->object().DestroyNow();
    DebugControl::LogWarning("y");
    RunFrames(5);
    EXPECT_EQ(server.heard().size(), 1u);
    EXPECT_THAT(TakeComplaints(), ElementsAre("x", "y"));
}

TEST_F(Reporting, AReportTellsOfTheProgramAndAnyWordOfTheServerIsAYes) {
    // Unreadable bytes still count as a yes and only the empty reply is a no, so the body is never
    // interpreted.
    control->url = server.Serve("/_upload.php", {{200, "\xff<rubbish"}, {200, ""}});
    // With no cameras a report that asks for a picture is still sent, just without one.
    control->captureTool->cameras.clear();
    EXPECT_EQ(Report(true), "yes");
    const Dict form = FieldsOf(server.heard().at(0));
    EXPECT_EQ(NamesOf(form),
              "game_id uid aid vantor_ver vantor_build_guid platform identifier installer_name product_name version "
              "install_mode sandbox_type app_id app_name app_ver country sys_language usr_language currency timezone "
              "time data");
    EXPECT_EQ(form["platform"].AsText(), "linuxPlayer");
    EXPECT_THAT(form["vantor_build_guid"].AsText(), testing::MatchesRegex("[0-9a-f]{16,}"));

    PutContent("templates/Led.yaml",
               "base: Navigation/Root\n"
               "children: {Home: {components: {DrawPanel: {}, Zelkin.UIPanelController: {uiPanel: .}}}}");
    // Loading a navigation root with a panel is what adds the three history fields, placed between
    // time and data.
    engine::Templates::Load("Led")->Instantiate();
    EXPECT_EQ(Report(false), "no");
    const Dict withHistories = FieldsOf(server.heard().at(1));
    EXPECT_THAT(NamesOf(withHistories),
                testing::EndsWith("time history_ui_nav history_ui_scene history_ui_panel data"));
    EXPECT_THAT(withHistories["history_ui_panel"].AsText(), HasSubstr("Home"));
}

TEST_F(Reporting, ThePictureTravelsAsAFileAndIsLetGo) {
    control->url = server.Serve("/_upload.php", {{200, "1"}});
    EXPECT_EQ(Report(true), "yes");
    const std::string body = server.heard().at(0).body;
    EXPECT_THAT(body, HasSubstr("name=\"screen\"; filename=\"screen_"));
    // The substring runs on past the picture into the closing form boundary, which the decoder has
    // to ignore. A size of 90 on the upright screen gives 90 × 160, and the crop keeps the left
    // half of the width, 45.
    EXPECT_EQ(engine::Image::Decode(body.substr(body.find("\x89PNG")), "sent").value().size(), glm::ivec2(45, 160));
    EXPECT_FALSE(control->captureTool->lastScreenShot);
}

TEST_F(Reporting, ARefusalSilenceAndTheEndOfTheObjectCallNobodyBack) {
    const LocalServer::Reply silence{200, "half of this", LocalServer::Reply::stalled};
    control->url = server.Serve("/_upload.php", {{500, "no"}, silence});
    engine::WebTransport::Use(std::make_unique<HastyTransport>());
    std::vector<std::string> complaints;
    control->Report("refused", false, Ear());
    RunUntil([&] { return !(complaints = TakeComplaints()).empty(); });
    EXPECT_THAT(complaints, ElementsAre(testing::StartsWith("500")));

    // The copy takes over the same server address, so the server hears three requests in all: the
    // refused one and two that stall.
    const Ref<Object> twin = control->object().Instantiate();
    twin->Get<DebugControl>()->Report("called off", false, Ear());
    control->Report("timed out", false, Ear());
    RunUntil([&] { return server.heard().size() == 3; });
    twin->Destroy();
    // The twin's connection must be seen to close before the time-out is brought on; the single
    // 408 then belongs to the request that is left.
    RunUntil([&] { return server.hangUps() == 1; });
    HastyTransport::SitOut(28);
    EXPECT_THAT(TakeComplaints(), ElementsAre(testing::StartsWith("408")));
    EXPECT_EQ(Heard(), "");
}

TEST(ScreenShots, CropAndPlaceCountRowsFromOppositeEndsAndStayInside) {
    struct Case {
        ScreenShotOption option;
        PixelRect crop, place;  // on 320 × 180; what is placed is 200 × 100
    };
    // Crop counts rows from the top, place from the bottom: at Top the crop starts at 0 and the
    // placed picture at 180 - 50 = 130. Crop offsets are shares of the full size, so in the fourth
    // case 160 + 80 is held back at 160. Place offsets are shares of the position itself: 220 less
    // a quarter is 165, and 130 less a quarter, 97.5, is cut to 97.
    const Case cases[] = {
        {{}, {64, 54, 192, 72}, {100, 70, 120, 40}},
        {{0.5f, 0.5f, AnchorX::Left, 0, AnchorY::Top, 0}, {0, 0, 160, 90}, {0, 130, 100, 50}},
        {{0.5f, 0.5f, AnchorX::Right, 0, AnchorY::Bottom, 0}, {160, 90, 160, 90}, {220, 0, 100, 50}},
        {{0.5f, 0.5f, AnchorX::Right, 0.25f, AnchorY::Top, 0.25f}, {160, 45, 160, 90}, {165, 97, 100, 50}},
        {{0.5f, 0.5f, AnchorX::Center, 0.125f, AnchorY::Middle, -9}, {120, 0, 160, 90}, {123, 0, 100, 50}},
        {{3, -1, AnchorX::Left, 0.5f, AnchorY::Bottom, 0}, {0, 180, 320, 0}, {0, 0, 320, 0}}};
    for (int row = 0; const auto& [option, crop, place] : cases) {
        SCOPED_TRACE(row++);
        EXPECT_EQ(Zelkin::ScreenShotOptionExtension::Crop(option, 320, 180), crop);
        EXPECT_EQ(Zelkin::ScreenShotOptionExtension::Place(option, 320, 180, 200, 100), place);
    }
}

TEST(ScreenShots, ShowWhatTheCamerasSeeCutAndMarked) {
    engine::Window::OpenOffScreen();
    engine::App::Get().screenSize = {1920, 1080};
    const Ref<ScreenShotMaker> maker = Object::Create("Maker")->Add<ScreenShotMaker>();
    const Color red{1, 0, 0}, blue{0, 0, 1};
    // The second camera draws over the first, which leaves blue on the left half and red on the
    // right.
    for (const auto& [color, share] : {std::pair(red, 1.f), std::pair(blue, 0.5f)}) {
        const Ref<engine::Camera> camera = maker->cameras.emplace_back(Object::Create("Eye")->Add<engine::Camera>());
        camera->clear = engine::Camera::Clear::color;
        camera->background = color;
        camera->viewport = {0, 0, share, 1};
    }
    maker->overlay = std::make_shared<engine::Texture>(engine::Image(32, 3, Color{0, 1, 0, 0.2f}));
    maker->merge = {.width = 1, .height = 1, .anchorY = AnchorY::Bottom};

    ScreenShotMaker::Shot shot;
    maker->TakeScreenShot([&](const ScreenShotMaker::Shot& taken) { shot = taken; });
    // The picture is taken while a frame is drawn, so nothing has arrived when the call returns.
    EXPECT_FALSE(shot);
    RunFrames();
    ASSERT_TRUE(shot && shot == maker->lastScreenShot);
    ASSERT_EQ(shot->image().size(), glm::ivec2(192, 72));
    const auto at = [&](int x, int y) { return engine::Pixel::From(shot->image().Get(x, y)); };
    // The crop starts at column 64 of 320, so the colours meet at 160 - 64 = 96. The 32 × 3
    // overlay is widened six times to 192 × 18 and covers rows 0 to 17; row 18 is untouched.
    EXPECT_EQ(at(95, 18), engine::Pixel::From(blue));
    EXPECT_EQ(at(96, 71), engine::Pixel::From(red));
    // One fifth green over four fifths of the colour below: 0.2 × 255 = 51 and 0.8 × 255 = 204.
    EXPECT_EQ(at(0, 0), (engine::Pixel{0, 51, 204, 255}));
    EXPECT_EQ(at(191, 17), (engine::Pixel{204, 51, 0, 255}));
}

TEST(ExternalProgram, OnlyAOneIsASuccess) {
    EXPECT_THAT(LogOfCalling("echo", " 1 "), ElementsAre("SUCCESS"));
    EXPECT_THAT(LogOfCalling("echo", "0"), ElementsAre("FAIL\n\n0\n\n"));
    // The program name is not split at spaces, so this looks for a program called "echo 1".
    EXPECT_THAT(LogOfCalling("echo 1", ""), ElementsAre(HasSubstr("cannot start 'echo 1'")));
}

TEST(ExternalProgram, NoShellReadsTheArguments) {
    // printf repeats its format for each argument, so the brackets show where the line was split.
    // Quotes join text to what follows them, an empty pair makes an empty argument, and a
    // backslash escapes a quote but stays in front of other letters.
    EXPECT_THAT(LogOfCalling("printf", R"([%s] $HOME * ;id `id` >x  "a  b"c "" \"d\e)"),
                ElementsAre("FAIL\n\n[$HOME][*][;id][`id`][>x][a  bc][][\"d\\e]\n\n"));
}

TEST(ExternalProgram, MaySayMoreOnBothStreamsThanAPipeHolds) {
    // Each stream carries more than the 64 KiB a Linux pipe usually holds, so reading one to its
    // end before the other would leave both sides waiting. The padding around the 1 is trimmed,
    // and text on the error stream is logged without turning success into failure.
    const auto lines = LogOfCalling("sh", R"(-c "printf %200000s 1; printf %200000s oops >&2; printf %200000s")");
    EXPECT_THAT(lines, ElementsAre("oops\n\n", "SUCCESS"));
}
