// All that the game does before its first scene.
#include "Bench.h"
#include "Boot.h"
#include "engine/Frame.h"
#include "engine/platform/DiskFolder.h"
#include "engine/platform/Files.h"
#include "model/G.h"

#include <unistd.h>

void BenchBoot() {
    const auto folder = std::filesystem::temp_directory_path() / fmt::format("plimbo-startup-{}", getpid());
    // The session is ended within the call, so each call boots anew, and the figure holds the
    // shutdown too.
    const auto session = [&] {
        engine::Files::Use(std::make_unique<engine::DiskFolder>(folder));
        Boot();
        G.InitEngineSetting();
        engine::EndSession();
    };
    const auto firstSession = [&] {
        std::filesystem::remove_all(folder);
        session();
    };
    Report("the first start, its files on disk", SecondsPerCall(firstSession) * 1e3, "ms", "below 50");
    // Runs on whatever the last call of firstSession left in the folder, so the two reports can't
    // change places.
    Report("a later start", SecondsPerCall(session) * 1e3, "ms", "below 20");
    std::filesystem::remove_all(folder);
}
