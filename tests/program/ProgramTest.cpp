// The program as a whole: its command line and its scripts.
#include "engine/input/Input.h"
#include "engine/input/Script.h"
#include "engine/platform/App.h"
#include "engine/platform/Device.h"
#include "engine/platform/DiskFolder.h"
#include "support/Program.h"
#include "support/Testing.h"

using testing::HasSubstr;

namespace {

TEST(Program, ASecondCopyOnOneDataFolderSaysSoAndEnds) {
    const std::string arguments = "--headless --data saves --quit-after 1";
    // Holding this folder is what makes the test the first copy, for as long as the object lives.
    auto firstCopy = engine::DiskFolder::OrMemory(ScratchFolder() / "saves");
    const ProgramRun second = RunProgram(arguments);
    EXPECT_EQ(second.exitCode, 2);
    EXPECT_THAT(second.log, HasSubstr("The game is already running"));
    // The refused copy must not have written anything into the folder of the first.
    EXPECT_THAT(firstCopy->List(""), testing::IsEmpty());

    // Giving the folder up lets the very same command line succeed, so the refusal came from the
    // folder and not from the arguments.
    firstCopy.reset();
    EXPECT_EQ(RunProgram(arguments).exitCode, 0);
}

TEST(Program, SaysInOneLineWhyItCannotStart) {
    WriteFile(ScratchFolder() / "typo", "# a comment\n\nkey spacebar\n");
    const std::pair<const char*, const char*> cases[] = {
        {"", "There is no display to open a window on. With --headless"},
        {"--fullscreen", "no option '--fullscreen'"},
        {"--headless --fixed-fps 0", "--fixed-fps takes a whole number from 1 up"},
        {"--headless --seed", "--seed needs N"},
        {"--headless --script gone", "cannot read the script 'gone'"},
        {"--headless --script typo", "typo:3: there is no key 'spacebar'"},
    };
    for (auto [arguments, reason] : cases) {
        ProgramRun run = RunProgram(arguments);
        // A program that cannot start ends with 2; a script that fails on its way ends with 1.
        EXPECT_EQ(run.exitCode, 2) << arguments;
        EXPECT_THAT(run.log, HasSubstr(reason));
        EXPECT_EQ(std::ranges::count(run.log, '\n'), 1) << run.log;
    }
}

TEST(Program, AScriptStepThatFailsEndsTheRunAndNamesItsLine) {
    const std::pair<const char*, const char*> cases[] = {
        {"until scene\ntap Nothing", "script:2: there is no 'Nothing' on the screen"},
        {"until scene\nuntil scene", "script:2: no event 'scene'"},
        {"picture no/such/folder.png", "script:1: cannot write"},
    };
    for (auto [script, reason] : cases) {
        ProgramRun run = RunScript(script, "--fixed-fps 2");
        EXPECT_EQ(run.exitCode, 1) << script;
        EXPECT_THAT(run.log, HasSubstr(reason));
    }
}

TEST(Program, AScriptSetsUpTheDeviceBeforeAnyFrame) {
    WriteFile(ScratchFolder() / "script", "language ko\ncountry KR\nwindow 1920 1080\nwheel -2\n");
    // Starting the script is enough for language, country and window; the checks before RunFrames
    // would fail if these waited for a frame.
    engine::Script::Load(ScratchFolder() / "script").Start();
    EXPECT_EQ(engine::Device::Get().language, "ko");
    EXPECT_EQ(engine::Device::Get().country, "KR");
    // The screen is an upright part of the window, not its full 1920 by 1080.
    EXPECT_EQ(engine::App::Get().screenSize, glm::ivec2(603, 1072));
    // The wheel is input and shows only among the events of a frame.
    RunFrames();
    EXPECT_EQ(engine::Input::Events().at(0).wheel, -2);
}

}  // namespace
