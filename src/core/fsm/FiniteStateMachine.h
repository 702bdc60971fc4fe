// Named nodes, of which one is current and gets the updates and messages. The caller owns the nodes and keeps them
// alive as long as the machine. An unknown name or a forbidden move is logged and changes nothing.
#pragma once

#include "core/fsm/FsmGraph.h"
#include "core/fsm/IFsmNode.h"

#include <optional>

namespace Zelkin::FSM {

class FiniteStateMachine {
public:
    /// Of several nodes with one name, the first is meant. Throws `std::invalid_argument` for none.
    void AddNode(IFsmNode* node);
    void Run(const std::string& entryNode);

    /// Also to the current node, which then exits and enters again. Throws `std::invalid_argument` for an empty name,
    /// and `std::logic_error` before `Run`.
    void Transition(const std::string& nodeName);
    void RevertToPreviousNode() { Transition(prevNodeName()); }

    // Before `Run` these do nothing, and the names are empty.
    void Update();
    void HandleMessage(const std::any& message);
    std::string currNodeName() const { return currNode_ ? currNode_->Name() : ""; }
    std::string prevNodeName() const { return prevNode_ ? prevNode_->Name() : ""; }

    std::optional<FsmGraph> graph;  // without one, every move is allowed

private:
    IFsmNode* GetNode(const std::string& nodeName) const;

    std::vector<IFsmNode*> nodes_;
    IFsmNode* currNode_ = nullptr;
    IFsmNode* prevNode_ = nullptr;
};

}  // namespace Zelkin::FSM
