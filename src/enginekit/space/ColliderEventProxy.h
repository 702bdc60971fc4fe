// Lets a template say what to call when something enters or leaves the trigger of this object.
#pragma once

#include "Common.h"
#include "engine/object/CallList.h"
#include "engine/physics/TriggerListener.h"

namespace Zelkin {

class ColliderEventProxy : public Component, public engine::TriggerListener {
public:
    void OnTriggerEnter(engine::Collider&) override { onTriggerEnter.Notify(); }
    void OnTriggerExit(engine::Collider&) override { onTriggerExit.Notify(); }

    static void Describe(auto& d) {
        d.Field("onTriggerEnter", &ColliderEventProxy::onTriggerEnter);
        d.Field("onTriggerExit", &ColliderEventProxy::onTriggerExit);
    }

    engine::CallList onTriggerEnter;
    engine::CallList onTriggerExit;
};

}  // namespace Zelkin
