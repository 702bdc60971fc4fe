#include "enginekit/device/TestPRNG.h"

#include "core/random/EngineRandom.h"
#include "core/random/MersenneTwister.h"
#include "core/random/SystemRandom.h"
#include "core/random/Xor128.h"
#include "core/random/XorshiftPlus.h"
#include "core/text/Format.h"
#include "engine/base/Text.h"

#include <chrono>
#include <unordered_set>

namespace Zelkin {

std::int64_t TestPRNG::Bench(IRandomNumberGenerator& rng) {
    using Stopwatch = std::chrono::steady_clock;
    const std::string name = engine::ClassName(typeid(rng));
    std::unordered_set<float> distinct;
    std::chrono::nanoseconds spent{0};
    for (int i = 0; i < count; ++i) {
        const Stopwatch::time_point start = Stopwatch::now();
        const float value = rng.Next();
        spent += Stopwatch::now() - start;
        if (!(value > 0)) {
            Log::Info("{}", name);
            break;
        }
        distinct.insert(value);
    }

    if (maxTime < 0) maxTime = spent.count();
    const float time = static_cast<float>(spent.count()) / static_cast<float>(maxTime);
    const float repeats = 1 - static_cast<float>(distinct.size()) / static_cast<float>(count);
    Log::Info("{}", Format(" - {0}: {1:0.00}% / repeat={2:0.00}%", name, time * 100, repeats * 100));
    return spent.count();
}

void TestPRNG::OnFirstFrame() {
    const auto bench = [this](auto rng) { return Bench(rng); };
    maxTime = bench(EngineRandom());
    bench(SystemRandom());
    bench(MersenneTwister());
    bench(Xor128());
    bench(XorshiftPlus());
}

}  // namespace Zelkin
