// The two services that count installations and starts. Nothing leaves the machine: each deed is a line in the event
// log.
#pragma once

#include "engine/base/EventLog.h"

#include <string>

namespace engine {

/// Finds out which advertisement an installation came from.
struct Attribution {
    static Attribution& Get() { return PerSession<Attribution>(); }

    void Start() const { EventLog::Note("attribution started"); }

    std::string developerKey, appId;
};

/// The friend network's own library.
struct SocialNetwork {
    static SocialNetwork& Get() { return PerSession<SocialNetwork>(); }

    void Start(const Action& onStarted) {
        isStarted = true;
        onStarted();
    }
    void ReportActivation() const { EventLog::Note("social network activated"); }

    bool isStarted = false;
};

}  // namespace engine
