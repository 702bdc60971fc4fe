// The services of this folder stand where a phone has its ad network, store and game services. They run on this
// machine alone and answer as a friendly platform would. Each kind of question has a `Responder`, on which a test
// makes the answer late, a refusal or a failure:
//
//     Store::Get().buying.outcome = Outcome::refused;
#pragma once

#include "engine/base/Delegate.h"

#include <limits>

namespace engine {

enum class Outcome {
    done,
    refused,  // the player said no
    failed    // the service broke
};

/// Where a phone would show a screen of its own, the game may put one up. It ends by telling what the player did.
using OnOutcome = Delegate<void(Outcome)>;

class Responder : public Tracked {
public:
    static constexpr double Never = std::numeric_limits<double>::infinity();

    /// Calls back after the delay and never inside this call, with the outcome as it is set now.
    void Answer(OnOutcome onAnswer) const;

    double delay = 0;  // real seconds
    Outcome outcome = Outcome::done;
};

}  // namespace engine
