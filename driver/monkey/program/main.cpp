// `tools/shake`: monkeys, kills and mutants. See driver/README.md.
#include "driver/monkey/kills/Kills.h"
#include "driver/monkey/mutants/Mutants.h"
#include "driver/monkey/program/Orders.h"
#include "driver/monkey/walk/Walk.h"

#include <fmt/format.h>

namespace {

// A count of zero means that none was ordered, so the kind's own default stands in.
int OrElse(int count, int otherwise) {
    return count > 0 ? count : otherwise;
}

// Returns the number of faults that the trials report, which `main` adds up. Each seed gets a
// folder of its own under `out`, such as "monkeys-7", so that jobs side by side do not share
// files.
int Shake(const std::string& kind, const Orders& orders) {
    Trials trials{.name = kind, .out = orders.out, .jobs = orders.jobs};
    const auto dataOf = [&](int seed) { return trials.out / fmt::format("{}-{}", kind, seed); };
    if (kind == "monkeys" || kind == "memory") {
        const bool isWeighed = kind == "memory";
        const int count = OrElse(orders.count, isWeighed ? 1 : 20);
        // The monkeys share the hours between them: by default 10 hours among 20 make half an hour
        // each. A weighed walk gets all of them, since growth only shows over a long session.
        const double hours = isWeighed ? orders.hours : orders.hours / count;
        trials.mostSeconds = 3 * 3600;
        trials.mostMegabytes = 4096;
        trials.findsLeaks = trials.keepsAll = true;  // to see how far they come
        return trials.Run(orders.seed, count, [&](int seed) { Walk{dataOf(seed), hours, isWeighed}.Run(seed); });
    }
    if (kind == "kills") {
        trials.mostSeconds = 3600;
        return trials.Run(orders.seed, OrElse(orders.count, 20), [&](int seed) { Kills{dataOf(seed)}.Run(seed); });
    }
    // Whatever is neither of the above is handed on as the name of a kind of mutant.
    return Mutants::Try(kind, trials, orders.seed, OrElse(orders.count, 1000));
}

}  // namespace

int main(int argc, char** argv) {
    try {
        const Orders orders = Orders::Parse({argv + 1, argv + argc});
        int failed = 0;
        for (const std::string& kind : orders.kinds) {
            const int faults = Shake(kind, orders);
            fmt::print("{}: {}\n", kind, faults == 0 ? "nothing fell off" : fmt::format("{} went wrong", faults));
            // Into a pipe, the output is buffered; without this, a kind's result could stay unseen
            // while the next one runs.
            std::fflush(stdout);
            failed += faults;
        }
        return failed == 0 ? 0 : 1;
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 2;
    }
}
