#include "core/time/StoppableRoutine.h"

#include <stdexcept>

namespace {

engine::Routine Follow(StoppableRoutine routine) {
    while (routine.Advance()) co_await routine.current();
}

}  // namespace

StoppableRoutine::StoppableRoutine(engine::Routine routine) : shared_(std::make_shared<Shared>()) {
    shared_->generator = std::make_shared<engine::Routine>(std::move(routine));
}

engine::Routine StoppableRoutine::Run() const {
    return Follow(*this);
}

void StoppableRoutine::Stop() {
    shared_->generator.reset();
}

bool StoppableRoutine::Advance() {
    // The step may stop the routine or destroy this handle, so both are held until it is over.
    auto shared = shared_;
    auto generator = shared->generator;
    return generator && generator->Advance() && shared->generator;
}

const engine::Wait& StoppableRoutine::current() const {
    if (!shared_->generator) throw std::logic_error("the routine has been stopped");
    return shared_->generator->current();
}
