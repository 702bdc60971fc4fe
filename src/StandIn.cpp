#include "StandIn.h"

#include "engine/base/Log.h"
#include "engine/base/Session.h"

#include <set>
#include <string>

namespace {

struct Announced : std::set<std::string> {};

}  // namespace

void StandIn(std::string_view operation) {
    if (engine::PerSession<Announced>().emplace(operation).second) engine::Log::Info("{} is a stand-in", operation);
}
