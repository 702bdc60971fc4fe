// A routine that can be ended from outside at its next step, also while another routine is waiting for it.
// Copies stand for the same routine.
#pragma once

#include "engine/time/Routine.h"

#include <memory>

class StoppableRoutine {
public:
    explicit StoppableRoutine(engine::Routine routine);

    /// What to start or to await in place of the wrapped routine.
    engine::Routine Run() const;
    /// The routine itself may call this.
    void Stop();

    /// As for `Routine`; false once stopped.
    bool Advance();
    /// Throws `std::logic_error` once stopped.
    const engine::Wait& current() const;

private:
    struct Shared {
        std::shared_ptr<engine::Routine> generator;  // none once stopped
    };

    std::shared_ptr<Shared> shared_;
};
