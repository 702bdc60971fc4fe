#include "core/fsm/FiniteStateMachine.h"

#include "Common.h"
#include "engine/base/Text.h"

#include <algorithm>
#include <stdexcept>

namespace Zelkin::FSM {

void FiniteStateMachine::AddNode(IFsmNode* node) {
    if (!node) throw std::invalid_argument("there is no node to add");
    if (std::ranges::count(nodes_, node) > 0) return Log::Warn("Node {} already existed", node->Name());
    nodes_.push_back(node);
}

void FiniteStateMachine::Run(const std::string& entryNode) {
    prevNode_ = currNode_ = GetNode(entryNode);
    if (!currNode_) return Log::Error("Not found entry node : {}", entryNode);
    currNode_->OnEnter();
}

void FiniteStateMachine::Transition(const std::string& nodeName) {
    if (nodeName.empty()) throw std::invalid_argument("a transition needs the name of a node");
    IFsmNode* target = GetNode(nodeName);
    if (!target) return Log::Error("Can not found node {}", nodeName);
    if (!currNode_) throw std::logic_error("the state machine has not been started");
    if (graph && !graph->CanTransition(currNode_->Name(), nodeName)) {
        return Log::Error("Can not transition {} to {}", engine::ClassName(typeid(*currNode_)),
                          engine::ClassName(typeid(*target)));
    }
    prevNode_ = currNode_;
    currNode_->OnExit();
    currNode_ = target;
    currNode_->OnEnter();
}

void FiniteStateMachine::Update() {
    if (currNode_) currNode_->OnUpdate();
}

void FiniteStateMachine::HandleMessage(const std::any& message) {
    if (currNode_) currNode_->OnHandleMessage(message);
}

IFsmNode* FiniteStateMachine::GetNode(const std::string& nodeName) const {
    const auto found = std::ranges::find(nodes_, nodeName, &IFsmNode::Name);
    return found == nodes_.end() ? nullptr : *found;
}

}  // namespace Zelkin::FSM
