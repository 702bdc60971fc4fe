// Races the seeded generators against each other on this device, once, in its first frame. The results go to the log.
#pragma once

#include "Common.h"
#include "core/random/IRandomNumberGenerator.h"
#include "engine/object/Component.h"

namespace Zelkin {

class TestPRNG : public Component {
public:
    /// Gives the nanoseconds that the draws took. Logs them as a share of `maxTime`, and how many values came again.
    /// A value that is not above 0 ends the run.
    std::int64_t Bench(IRandomNumberGenerator& rng);

    void OnFirstFrame() override;

    static void Describe(auto& d) {
        d.Field("count", &TestPRNG::count);
        d.Field("maxTime", &TestPRNG::maxTime);
    }

    int count = 1'000'000;      // draws in a run
    std::int64_t maxTime = -1;  // of the first run
};

}  // namespace Zelkin
