// Gives a scene object a dispatcher of its own, apart from the scene's.
#pragma once

#include "engine/object/Component.h"
#include "model/events/EventDispatcher.h"

class EventDispatcherComponent : public engine::Component {
public:
    /// These two take what the dispatcher's take.
    void AddEventListener(PlimboEventType type, auto... listener) { dispatcher.AddEventListener(type, listener...); }
    void RemoveEventListener(PlimboEventType type, auto... listener) {
        dispatcher.RemoveEventListener(type, listener...);
    }
    void RemoveAllListeners(PlimboEventType type) { dispatcher.RemoveAllListeners(type); }
    bool HasEventListener(PlimboEventType type) const { return dispatcher.HasEventListener(type); }

    EventDispatcher dispatcher;
};
