// Reads the command line, chooses the back ends and runs the loop. Nothing else knows which back ends were chosen.
#include "Boot.h"
#include "engine/Frame.h"
#include "engine/audio/Speakers.h"
#include "engine/base/EventLog.h"
#include "engine/base/Log.h"
#include "engine/input/Script.h"
#include "engine/math/Random.h"
#include "engine/object/Scene.h"
#include "engine/platform/App.h"
#include "engine/platform/CurlTransport.h"
#include "engine/platform/DesktopDevice.h"
#include "engine/platform/DiskFolder.h"
#include "engine/platform/Files.h"
#include "engine/platform/Options.h"
#include "engine/platform/Window.h"
#include "engine/platform/services/Cloud.h"
#include "engine/platform/system/DatagramTransport.h"
#include "engine/time/Time.h"

#include <random>

using namespace engine;

namespace {

constexpr char Title[] = "Plimbo";

// All of a player's data folders have one cloud. A test's lies beside its own, for its neighbours to share.
void UseDataFolder(const std::filesystem::path& place, bool isForReal) {
    Files::Use(DiskFolder::OrMemory(place));
    const auto home = isForReal ? DiskFolder::DefaultPlace() : std::filesystem::absolute(place) / ".." / "plimbo";
    Cloud::Use(std::make_unique<DiskFolder>(home.lexically_normal() += "-cloud"));
}

// A run on the virtual clock is a test or a picture: it leaves the player's files and the outside world alone.
bool IsForReal(const Options& options) {
    return !options.headless && !options.fixedFps;
}

// Whatever is not chosen here stays with the back end that needs no device.
void ChooseBackEnds(const Options& options, bool takesPictures) {
    const bool isForReal = IsForReal(options);

    // Before the window: a second copy of the game ends here.
    if (options.data || isForReal) UseDataFolder(options.data.value_or(DiskFolder::DefaultPlace()), isForReal);

    if (!options.headless) {
        Window::OpenOnDesktop(Title);
    } else if (takesPictures) {
        Window::OpenOffScreen();
    }

    if (isForReal) {
        Time::Use(std::make_unique<SystemTime>());
        Audio::Use(MakeSpeakers());
        Device::Use(std::make_unique<DesktopDevice>());
        WebTransport::Use(MakeCurlTransport());
        DatagramTransport::Use(MakeUdpTransport());
    } else {
        Time::Use(std::make_unique<VirtualTime>(1.0 / options.fixedFps.value_or(60)));
    }

    Random::Global() = Random(options.seed ? *options.seed : std::random_device()());
}

void PrintEvent(const std::string& event) {
    fmt::print("{:>6} {}\n", Time::Frame(), event);
    std::fflush(stdout);  // another program may be waiting for it
}

int Play(const Options& options) {
    Script script = options.script ? Script::Load(*options.script) : Script();
    ChooseBackEnds(options, script.takesPictures());
    if (options.logEvents) EventLog::Get().onEvent.Add(PrintEvent);

    script.Start();  // its first steps may set up the device
    Launch(options.scene);
    Scene::CarryOutChange();  // the first frame shall not be an empty one

    App& app = App::Get();
    while (!app.isQuitting && Time::Frame() != options.quitAfter) RunFrame();
    return app.exitCode;
}

// Who starts the game from the desktop's menu sees no terminal.
int PlayOrSayWhyNot(const Options& options) {
    std::string trouble;
    try {
        return Play(options);
    } catch (const Window::CannotOpen& error) {
        trouble = error.what();
        Log::Error("{} With --headless the game runs without one.", trouble);
    } catch (const std::exception& error) {
        trouble = error.what();
        Log::Error("{}", trouble);
    }
    if (IsForReal(options)) Window::ShowMessage(Title, trouble);
    return 2;
}

}  // namespace

int main(int argc, char** argv) {
    int exitCode = 2;
    try {
        const Options options = Options::Parse({argv + 1, argv + argc});
        if (options.help) fmt::print("{}", Options::Help());
        exitCode = options.help ? 0 : PlayOrSayWhyNot(options);
    } catch (const std::exception& error) {
        Log::Error("{}", error.what());
    }
    EndSession();
    return exitCode;
}
