// The first minutes of the game as a new player meets them, in the real program.
#include "engine/base/Text.h"
#include "engine/render/Image.h"
#include "support/Program.h"
#include "support/Testing.h"

using namespace testing;

namespace {

using Events = std::vector<std::string>;

const std::string Consent = "until opened agreement\nwait 1\nkey space\n";
const std::string PressStart = "until opened login\ntap btnStart\n";
const std::string FirstStart = Consent + PressStart;

// Those that are named, without their frames.
Events EventsOf(const ProgramRun& run, const Events& wanted) {
    Events events;
    for (const std::string& line : engine::Split(run.output, "\n")) {
        if (line.size() > 7 && std::ranges::count(wanted, line.substr(7)) > 0) events.push_back(line.substr(7));
    }
    return events;
}

TEST(FirstPlay, TheCoachIsAnsweredByKeyOrByMouse) {
    for (const char* press : {"key space", "touch 99 600"}) {
        // The second press comes after the turn, and is a jump.
        const ProgramRun run = RunScript(
            FirstStart + fmt::format("until coach waits\n{0}\nwait 0.3\n{0}\nwait 0.1", press), "--fixed-fps 20");
        EXPECT_THAT(run.log, Not(ContainsRegex("(warning|error|exception):")));
        EXPECT_THAT(EventsOf(run, {"go", "turn", "jump", "died"}), ElementsAre("go", "turn", "jump")) << press;
    }
}

TEST(FirstPlay, APictureIsTheSameFileEveryTimeWithAWindowOrWithout) {
    // Few, long frames: the window draws every one of them.
    const auto shoot = [](const std::string& steps, const std::string& arguments, const std::string& environment = "") {
        WriteFile(ScratchFolder() / "script", steps + "\npicture shot.png\nquit");
        EXPECT_EQ(RunProgram(arguments + " --scene Title --fixed-fps 5 --seed 1 --script script", environment).exitCode,
                  0);
        return ReadFile(ScratchFolder() / "shot.png");
    };
    // On the title, since a window in software begins at a lower quality, at which a stage has fewer shadows.
    EXPECT_TRUE(shoot("until opened login", "--headless") ==
                shoot("until opened login", "", "SDL_VIDEODRIVER=offscreen"));
    const std::string file = shoot(PressStart + "until go", "--headless");
    EXPECT_TRUE(shoot(PressStart + "until go", "--headless") == file);

    const engine::Image picture = engine::Image::Decode(file, "shot").value();
    EXPECT_EQ(picture.size(), glm::ivec2(540, 960));
    const auto count = [&](auto isIt) { return std::ranges::count_if(picture.pixels(), isIt); };
    EXPECT_GT(count([](engine::Pixel p) { return p.g > 180 && p.b < 130 && p.r < 190; }), 50'000) << "grass";
    EXPECT_GT(count([](engine::Pixel p) { return p.b > 200 && p.g < 140; }), 5'000) << "the road";
    EXPECT_GT(count([](engine::Pixel p) { return p.r > 200 && p.g < 120; }), 1'000) << "the car and the hearts";
}

TEST(FirstPlay, ADamagedPreferenceFileCostsOneLineAndNothingThatCanBeRead) {
    RunScript(FirstStart, "--fixed-fps 20 --data kept");
    const auto file = ScratchFolder() / "kept/preferences.txt";
    const std::string damaged = ReadFile(file) + "\xff\xfe nonsense";
    WriteFile(file, damaged);

    const ProgramRun run = RunScript(PressStart + "until go", "--fixed-fps 20 --data kept");
    EXPECT_EQ(run.exitCode, 0) << "the consent is not asked for again";
    EXPECT_THAT(engine::Split(run.log, "\n"), Contains(HasSubstr("preferences.txt' is damaged")).Times(1));
    Events files;
    for (const auto& entry : std::filesystem::directory_iterator(file.parent_path())) {
        if (entry.is_regular_file()) files.push_back(ReadFile(entry));
    }
    EXPECT_THAT(files, Contains(damaged));
}

TEST(FirstPlay, AnUnusableDataFolderCostsOneLineAndThePlayGoesOn) {
    WriteFile(ScratchFolder() / "taken", "a file");
    const ProgramRun run = RunScript(FirstStart + "until go", "--fixed-fps 20 --data taken");
    EXPECT_EQ(run.exitCode, 0);
    EXPECT_THAT(engine::Split(run.log, "\n"), Contains(HasSubstr("taken")).Times(1));
    EXPECT_EQ(ReadFile(ScratchFolder() / "taken"), "a file");
}

}  // namespace
