// Lets a caller call off work that ends later. Copies of a token are the same token.
#pragma once

#include "engine/base/Ref.h"

#include <memory>
#include <stdexcept>

namespace engine {

/// What cancelled work fails with.
struct Cancelled : std::runtime_error {
    Cancelled() : runtime_error("the work was cancelled") {}
};

class CancellationToken {
public:
    CancellationToken() = default;
    /// Also cancelled when the owner has gone.
    explicit CancellationToken(const Tracked& owner) : owner_(&owner) {}

    void Cancel() const { *isCalledOff_ = true; }
    bool isCancelled() const { return *isCalledOff_ || (owner_.id() != 0 && !owner_); }

private:
    std::shared_ptr<bool> isCalledOff_ = std::make_shared<bool>(false);
    Ref<const Tracked> owner_;
};

}  // namespace engine
