// For those who stand outside the game, such as the automatic driver and tests: hears the events of every scene, each
// before its own listeners, and so in the order in which they were posted.
#pragma once

#include "engine/base/Delegate.h"
#include "engine/base/Session.h"
#include "model/events/EventBase.h"

struct EventWatch {
    static EventWatch& Get() { return engine::PerSession<EventWatch>(); }

    engine::Listeners<const EventBase&> onEvent;
};
