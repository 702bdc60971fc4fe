#include "support/Program.h"

#include "support/Testing.h"

#include <fmt/core.h>
#include <sys/wait.h>

#include <cstdlib>

ProgramRun RunProgram(const std::string& arguments, const std::string& environment) {
    auto program = std::filesystem::read_symlink("/proc/self/exe").replace_filename("plimbo");
    std::string command = fmt::format(
        "cd '{}' && env -u DISPLAY -u WAYLAND_DISPLAY -u SDL_VIDEODRIVER XDG_DATA_HOME=\"$PWD\" {} '{}' {} >output "
        "2>log",
        ScratchFolder().string(), environment, program.string(), arguments);
    int status = std::system(command.c_str());
    return {WIFEXITED(status) ? WEXITSTATUS(status) : -1, ReadFile(ScratchFolder() / "output"),
            ReadFile(ScratchFolder() / "log")};
}

ProgramRun RunScript(const std::string& script, const std::string& moreArguments) {
    WriteFile(ScratchFolder() / "script", script + "\nquit\n");
    return RunProgram("--headless --seed 1 --log-events --script script " + moreArguments);
}
