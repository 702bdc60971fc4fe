#include "core/fsm/FsmGraph.h"

#include "Common.h"

#include <algorithm>

namespace Zelkin::FSM {

void FsmGraph::AddTransition(const std::string& nodeName, std::vector<std::string> transitionNodes) {
    const bool isNew = graph_.try_emplace(nodeName, std::move(transitionNodes)).second;
    if (!isNew) Log::Warn("Graph node {} already existed.", nodeName);
}

bool FsmGraph::CanTransition(const std::string& from, const std::string& to) const {
    const auto found = graph_.find(from);
    if (found == graph_.end()) {
        Log::Warn("Not found graph node {}", from);
        return false;
    }
    return to == globalNode_ || std::ranges::count(found->second, to) > 0;
}

}  // namespace Zelkin::FSM
