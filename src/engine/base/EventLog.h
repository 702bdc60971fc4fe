// What happened in a run, one short line an event: "scene Title", "jump". `--log-events` prints them and scripts wait
// for them, so they are how end-to-end tests watch the program.
#pragma once

#include "engine/base/Delegate.h"
#include "engine/base/Session.h"

#include <string>

namespace engine {

struct EventLog {
    static EventLog& Get() { return PerSession<EventLog>(); }
    static void Note(const std::string& event) { Get().onEvent.Notify(event); }

    Listeners<const std::string&> onEvent;
};

}  // namespace engine
