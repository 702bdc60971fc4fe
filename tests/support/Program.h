// Runs the game's own program, for the end-to-end tests.
#pragma once

#include <string>

struct ProgramRun {
    int exitCode;
    std::string output;  // the events
    std::string log;
};

/// In the scratch folder and without a display. `environment` is shell text such as "SDL_VIDEODRIVER=offscreen".
ProgramRun RunProgram(const std::string& arguments, const std::string& environment = "");

/// Headless, seeded, with events, and ending when the script does.
ProgramRun RunScript(const std::string& script, const std::string& moreArguments = "");
