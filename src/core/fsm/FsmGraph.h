// The moves that a `FiniteStateMachine` may make, by the names of its nodes.
#pragma once

#include <map>
#include <string>
#include <vector>

namespace Zelkin::FSM {

class FsmGraph {
public:
    /// Every node that is in the graph may move to `globalNode`.
    explicit FsmGraph(std::string globalNode) : globalNode_(std::move(globalNode)) {}

    /// Once for each node; the first list stays.
    void AddTransition(const std::string& nodeName, std::vector<std::string> transitionNodes);
    /// From a node that was never added, no move is allowed.
    bool CanTransition(const std::string& from, const std::string& to) const;

private:
    std::map<std::string, std::vector<std::string>> graph_;
    std::string globalNode_;
};

}  // namespace Zelkin::FSM
