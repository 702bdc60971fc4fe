// The time servers that `NTPService` may ask, from content/settings/NTPServers.yaml.
#pragma once

#include "enginekit/authoring/InspectorAttributes.h"
#include "enginekit/objects/SingletonSO.h"

#include <string>
#include <vector>

namespace Zelkin {

class NTPServers : public SingletonSO<NTPServers> {
public:
    static void Describe(auto& d) {
        d.Field("globalServers", &NTPServers::globalServers);
        d.Field("chinaServers", &NTPServers::chinaServers);
        d.Field("port", &NTPServers::port);
    }

    std::vector<std::string> globalServers, chinaServers;  // host names, the preferred first
    static constexpr ReorderableAttribute globalServersMark{}, chinaServersMark{};
    int port = 123;
};

}  // namespace Zelkin
