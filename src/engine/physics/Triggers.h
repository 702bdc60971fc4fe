// The frame's one pass of trigger reports. It looks only at colliders that have changed, and reports exits, then stays,
// then enters, each in the order in which the colliders were made.
#pragma once

#include "engine/base/Session.h"
#include "engine/physics/TriggerListener.h"

#include <utility>
#include <vector>

namespace engine {

class Triggers {
public:
    static Triggers& Get() { return PerSession<Triggers>(); }

    void RunPass();
    /// Ends the collider's overlaps without a report.
    void Forget(Collider& collider);

private:
    using Pair = std::pair<Ref<Collider>, Ref<Collider>>;  // the older one first
    using Pairs = std::vector<Pair>;                       // in the order of the reports
    using Hook = void (TriggerListener::*)(Collider&);

    static Pair PairOf(Collider& a, Collider& b);
    static void Insert(Pairs& pairs, const Pair& pair);
    static bool AreTouching(const Pair& pair);
    /// True when one of those who heard it wants stays.
    static bool Report(const Pair& pair, Hook hook);

    void Compare(Collider& collider, Pairs& entered, Pairs& left);
    void Part(Collider& a, Collider& b);

    Pairs staying_;
};

}  // namespace engine
