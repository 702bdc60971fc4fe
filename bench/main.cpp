// Prints how fast things are on this machine. `benchmark` measures every area, `benchmark objects` one.
#include "Bench.h"
#include "engine/Frame.h"
#include "engine/base/Log.h"
#include "tools/Yardsticks.h"

#include <algorithm>
#include <vector>

namespace {

struct Area {
    std::string_view name;
    void (*measure)();
};

// Areas run in the order of this table, whatever the order of the arguments.
constexpr Area Areas[] = {
    {"objects", BenchObjects}, {"pool", BenchPool},       {"ciphers", BenchCiphers}, {"interface", BenchInterface},
    {"physics", BenchPhysics}, {"server", BenchServer},   {"events", BenchEvents},   {"storage", BenchStorage},
    {"play", BenchPlay},       {"drawing", BenchDrawing}, {"panels", BenchPanels},   {"boot", BenchBoot},
    {"start", BenchStart},     {"sound", BenchSound},     {"lobby", BenchLobby},     {"collection", BenchCollection},
    {"race", BenchRace},       {"world", BenchWorld},
};

}  // namespace

int main(int argc, char** argv) {
    std::vector<std::string_view> wanted(argv + 1, argv + argc);
    // This is how EmptyWindow runs the program as its own child. It has to return before the
    // areas, or the child would go on to measure them.
    if (wanted.size() == 2 && wanted[0] == EmptyWindowOption) {
        ShowEmptyWindow(std::atoi(argv[2]));
        return 0;
    }
    engine::Log::PrintFrom(engine::Log::Level::warning);
    for (const Area& area : Areas) {
        // Without arguments every area runs; a name that is not in the table selects nothing.
        if (!wanted.empty() && std::ranges::count(wanted, area.name) == 0) continue;
        fmt::print("{}\n", area.name);
        area.measure();
        // Whatever session an area leaves open ends here, before the next one starts.
        engine::EndSession();
    }
}
