// A question to the server on the device, which answers inside the call.
#pragma once

#include "Common.h"
#include "server/GSApiImpl.h"

#include <optional>

namespace Shortcut {

/// `request` passes the two callbacks on to an operation. Throws when the server refuses.
Dict Ask(auto request) {
    std::optional<Dict> answer;
    request([&answer](const Dict& reply) { answer = reply; }, [](TYPE_ERROR_MSG) {});
    if (!answer) throw std::runtime_error("the server has refused");
    return *answer;
}

}  // namespace Shortcut
