// Names that end in ".example" belong to nobody. A request for one never leaves this machine, and is answered at once.
#pragma once

#include "engine/platform/WebTransport.h"

#include <string_view>

namespace engine {

struct ExampleHosts {
    static ExampleHosts& Get();

    /// Whether it is a web address on such a host.
    static bool Own(std::string_view url);
    WebAnswer Answer(const WebRequest& request) const;

    /// What the game has there. The rest is not found.
    Delegate<std::optional<WebAnswer>(const WebRequest&)> serve;
};

}  // namespace engine
