#include "engine/base/Session.h"

#include "engine/base/Errors.h"

#include <vector>

namespace engine {
namespace {

std::vector<std::function<void()>>& EndActions() {
    static std::vector<std::function<void()>> actions;
    return actions;
}

}  // namespace

void AtSessionEnd(std::function<void()> action) {
    EndActions().push_back(std::move(action));
}

void internal::DropSessionState() {
    // One at a time: a destructor may bring back state that has gone already.
    while (!EndActions().empty()) {
        auto action = std::move(EndActions().back());
        EndActions().pop_back();
        Guarded(action);
    }
}

}  // namespace engine
