// The yard as a player meets it: through the real program.
#include "engine/base/Text.h"
#include "engine/render/Image.h"
#include "support/Program.h"
#include "support/Testing.h"

using namespace testing;

namespace {

using Events = std::vector<std::string>;

// From the first scene on, without their frames, and without the coins.
Events EventsOf(const ProgramRun& run) {
    Events events;
    for (const std::string& line : engine::Split(run.output, "\n")) {
        // The first seven characters of a line hold the frame and are cut off. A line shorter than
        // that would throw.
        if (!line.empty() && line.find("coin") == line.npos) events.push_back(line.substr(7));
    }
    // What comes before the scene is dropped. If the scene was never reached, find returns the end
    // and the result is empty, so a comparison with expected events fails.
    events.erase(events.begin(), std::ranges::find(events, "scene Yard"));
    return events;
}

// The events of a run that has nothing to complain of, at the lowest rate of a real one: it has the fewest frames.
Events Play(const std::string& script, const std::string& moreArguments = "") {
    // The further arguments come last, such as the data folder that two runs share.
    const ProgramRun run = RunScript(script, "--scene Yard --fixed-fps 20 " + moreArguments);
    EXPECT_EQ(run.exitCode, 0);
    EXPECT_EQ(run.log, "");
    return EventsOf(run);
}

// Turns the music to the other state through the pause and settings panels. It ends with the
// settings still open, so a script can go on with another tap there. Whether the music goes on or
// off depends on what was stored before.
const std::string SwitchMusic = "key escape\nuntil opened\ntap BtnSettings\nuntil opened\ntap tglMusic\nwait 0.1\n";

TEST(Yard, PlaysAMinuteByItselfWithoutAMishapAndAlikeEveryTime) {
    // 3600 frames at 60 a second make the minute.
    const std::string arguments = "--headless --scene Yard --fixed-fps 60 --quit-after 3600 --seed 1 --log-events";
    const ProgramRun run = RunProgram(arguments);

    EXPECT_EQ(run.exitCode, 0);
    EXPECT_EQ(run.log, "");
    EXPECT_THAT(EventsOf(run), IsSupersetOf({StartsWith("lap 4"), StartsWith("double jump"), StartsWith("boost")}));
    // The pilot must drive cleanly, and a lap of its own does not count as a best one.
    EXPECT_THAT(EventsOf(run), Each(Not(AnyOf("fall", "bump", EndsWith("best")))));
    EXPECT_THAT(run.output, HasSubstr("coin 100\n"));
    // Compares the whole output, frames and coins included, which EventsOf would have left out.
    EXPECT_EQ(RunProgram(arguments).output, run.output);
}

TEST(Yard, APictureIsTheSameFileEveryTimeWithAWindowOrWithout) {
    // Few, long frames: the window draws every one of them.
    WriteFile(ScratchFolder() / "script", "wait 3.5\npicture shot.png\nquit");
    auto shoot = [](const std::string& arguments, const std::string& environment = "") {
        // The old picture is removed first, so that a run that writes none cannot pass with the
        // one before.
        std::filesystem::remove(ScratchFolder() / "shot.png");
        EXPECT_EQ(RunProgram(arguments + " --scene Yard --fixed-fps 5 --seed 1 --script script", environment).log, "");
        return ReadFile(ScratchFolder() / "shot.png");
    };
    const std::string file = shoot("--headless");
    // Compared inside EXPECT_TRUE, since EXPECT_EQ would print both binary files on a failure.
    EXPECT_TRUE(shoot("--headless") == file);
    // SDL's offscreen driver gives the program a window without needing a display.
    EXPECT_TRUE(shoot("", "SDL_VIDEODRIVER=offscreen") == file);

    const engine::Image picture = engine::Image::Decode(file, "shot").value();
    EXPECT_EQ(picture.size(), glm::ivec2(540, 960));
    // Counts pixels within wide colour ranges, so small changes to the scene do not matter. Of the
    // 540 x 960 = 518,400 pixels, sea and sky must cover about a fifth.
    auto count = [&](auto isIt) { return std::ranges::count_if(picture.pixels(), isIt); };
    EXPECT_GT(count([](engine::Pixel p) { return p.b > 220 && p.r < 130; }), 100'000) << "sea and sky";
    EXPECT_GT(count([](engine::Pixel p) { return p.r > 200 && p.g < 120; }), 3'000) << "the car and the kerbs";
    EXPECT_GT(count([](engine::Pixel p) { return p.g > 180 && p.b < 100 && p.r < 150; }), 8'000) << "grass, a button";
}

TEST(Yard, APersonJumpsTwiceAndBoostsOnceByKeysOrByTouch) {
    for (auto [jump, skill] :
         {std::pair("key space", "key x"), {"tap btnJump", "tap btnSkill"}, {"touch 99 600", "key shift"}}) {
        // Three jumps and two boosts are asked for, but a third jump in the air and a second boost
        // must have no effect. The person takes over once, with the first input.
        EXPECT_THAT(Play(fmt::format("until go\n{0}\n{0}\n{0}\n{1}\n{1}\nwait 0.9", jump, skill)),
                    ElementsAre("scene Yard", "go", "person drives", "jump", "double jump", "boost"))
            << jump;
    }
}

TEST(Yard, AfterAMishapTheCarComesBackAndThePilotReturnsWhenNobodyPlays) {
    // The key is pressed before the start, so the person drives already at "go", and the early
    // boost does not happen. After one jump nobody plays any more: the car keeps falling and
    // recovering until the pilot takes over, and the last jump is the pilot's.
    EXPECT_THAT(Play("key x\nuntil recovered\nwait 0.85\nkey space\nuntil pilot\nuntil jump"),
                ElementsAre("scene Yard", "person drives", "go", "bump", "recovered", "jump", "fall", "recovered",
                            "fall", "recovered", "fall", "pilot drives", "recovered", "jump"));
}

TEST(Yard, PanelsStackAndCloseFromTheTopWhileThePlayStandsStill) {
    // The space key during the pause must cause neither a jump nor a change of driver. The second
    // tap on the close button comes while the settings are closing and must not reach the pause
    // panel below. Five idle seconds add no event, and a restart begins the scene anew without
    // reporting the pause as closed.
    const Events events = Play(R"(
        until go
        tap BtnPause
        until opened
        key space
        tap BtnSettings
        until opened
        key escape
        until closed
        tap BtnSettings
        until opened
        tap Settings/Card/BtnClose
        tap Settings/Card/BtnClose
        wait 5
        tap BtnResume
        until jump
        key escape
        until opened
        tap BtnRestart
        until go)");
    EXPECT_THAT(events,
                ElementsAre("scene Yard", "go", "opened Pause", "opened Settings", "closed Settings", "opened Settings",
                            "closed Settings", "closed Pause", "jump", "opened Pause", "scene Yard", "go"));
}

TEST(Yard, APauseChangesNothingAboutALap) {
    const Events events = Play("until lap");
    EXPECT_THAT(events, Each(Not(AnyOf("fall", "bump"))));
    // The last event is the lap with its time, so equal texts mean that the three seconds of pause
    // were not counted.
    EXPECT_EQ(Play("until jump\nkey escape\nwait 3\nkey escape\nuntil lap").back(), events.back());
}

TEST(Yard, TheBestLapAndTheSettingsSurviveARestart) {
    // Both runs make the same two switches. The first turns the music off and the language to
    // Korean; the second can only turn them back if the first choice was kept.
    const std::string changeSettings = SwitchMusic + "tap BtnLanguage\n";
    // The pilot drives all but the last straight, which makes it a person's lap.
    const Events first = Play("until double jump\nwait 1.5\nkey x\nuntil lap\n" + changeSettings, "--data kept");
    const auto lap = std::ranges::find_if(first, [](const std::string& each) { return each.starts_with("lap 1"); });
    // Without a lap there is nothing to dereference below.
    ASSERT_NE(lap, first.end());
    EXPECT_THAT(*lap, EndsWith(" best"));
    EXPECT_THAT(first, IsSupersetOf({"BGM off", "language ko"}));

    // Without the boost this lap is slower.
    const Events second = Play("until double jump\nwait 0.1\nkey space\nuntil lap\n" + changeSettings, "--data kept");
    // The time is the five characters after "lap 1 ". The second run must offer exactly that time
    // as the one to beat.
    EXPECT_THAT(second, IsSupersetOf<std::string>({"to beat " + lap->substr(6, 5), "BGM on", "language en"}));
    EXPECT_THAT(second, Each(Not(EndsWith("best"))));
}

TEST(Yard, ADamagedPreferenceFileCostsOneLineAndNothingThatCanBeRead) {
    // Leaves a file that says the music is off, which the damaged copy still contains.
    Play(SwitchMusic, "--data kept");
    const auto file = ScratchFolder() / "kept/preferences.txt";
    // The added bytes are not valid UTF-8, while the lines before them stay as they were written.
    const std::string damaged = ReadFile(file) + "\xff\xfe nonsense";
    WriteFile(file, damaged);

    const ProgramRun run = RunScript(SwitchMusic, "--scene Yard --data kept");
    EXPECT_EQ(run.exitCode, 0);
    // The log ends with a line break, so splitting gives one line and an empty rest. A second
    // complaint would add an element.
    EXPECT_THAT(engine::Split(run.log, "\n"), ElementsAre(HasSubstr("preferences.txt' is damaged"), ""));
    EXPECT_THAT(EventsOf(run), Contains("BGM on")) << "it was still off";
    Events files;
    for (const auto& entry : std::filesystem::directory_iterator(file.parent_path())) files.push_back(ReadFile(entry));
    // The damaged text must survive in some file of the folder, whatever its name, even though new
    // preferences are saved.
    EXPECT_THAT(files, Contains(damaged));
}

TEST(Yard, AnUnusableDataFolderCostsOneLineAndThePlayGoesOn) {
    // A file stands where the folder's parent should be, so the data folder cannot be created.
    WriteFile(ScratchFolder() / "taken", "a file");
    // The two escapes close the settings and then the pause, so that the jump can come.
    const ProgramRun run = RunScript(SwitchMusic + "tap BtnLanguage\nkey escape\nkey escape\nuntil jump",
                                     "--scene Yard --data taken/data");
    EXPECT_EQ(run.exitCode, 0);
    EXPECT_THAT(EventsOf(run), Contains("language ko")) << "only texts that were read can offer it";
    EXPECT_THAT(engine::Split(run.log, "\n"), ElementsAre(HasSubstr("taken"), ""));
    EXPECT_EQ(ReadFile(ScratchFolder() / "taken"), "a file");
}

}  // namespace
