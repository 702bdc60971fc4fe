// Prints how fast things are on this machine. `benchmark` measures every area, `benchmark objects` one.
#include "Bench.h"
#include "engine/Frame.h"
#include "engine/base/Log.h"

#include <algorithm>
#include <vector>

namespace {

struct Area {
    std::string_view name;
    void (*measure)();
};

constexpr Area Areas[] = {
    {"objects", BenchObjects},     {"pool", BenchPool},       {"ciphers", BenchCiphers},
    {"interface", BenchInterface}, {"drawing", BenchDrawing}, {"physics", BenchPhysics},
    {"server", BenchServer},       {"events", BenchEvents},   {"storage", BenchStorage},
};

}  // namespace

int main(int argc, char** argv) {
    std::vector<std::string_view> wanted(argv + 1, argv + argc);
    engine::Log::PrintFrom(engine::Log::Level::warning);
    for (const Area& area : Areas) {
        if (!wanted.empty() && std::ranges::count(wanted, area.name) == 0) continue;
        fmt::print("{}\n", area.name);
        area.measure();
        engine::EndSession();
    }
}
