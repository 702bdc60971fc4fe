// What a component derives from to hear the colliders of its own object meet others, when either is a trigger:
//
//     class Coin : public Component, public TriggerListener {
//         void OnTriggerEnter(Collider& other) override { if (other.object().tag == "Player") Collect(); }
//     };
//
// Reports come once a frame, before the frame steps, never inside a move. A collider that is switched off or destroyed
// inside an overlap reports no exit; switched on again, it enters anew.
#pragma once

#include "engine/physics/Collider.h"

namespace engine {

class TriggerListener {
public:
    virtual void OnTriggerEnter(Collider& /*other*/) {}
    virtual void OnTriggerExit(Collider& /*other*/) {}

protected:
    ~TriggerListener() = default;

private:
    friend class Triggers;

    /// In every frame between those two. Overlaps for which nobody overrides it cost nothing while they rest.
    virtual void OnTriggerStay(Collider& /*other*/) { wantsStays_ = false; }

    bool wantsStays_ = true;
};

}  // namespace engine
