#include "core/fsm/Procedure.h"

#include "Common.h"

#include <algorithm>

namespace Zelkin::FSM {

void Procedure::AddNode(IFsmNode* node) {
    fsm_.AddNode(node);
    if (std::ranges::count(nodeNames_, node->Name()) == 0) nodeNames_.push_back(node->Name());
}

void Procedure::Run() {
    if (nodeNames_.empty()) return Log::Warn("Procedure system dont has any node.");
    fsm_.Run(nodeNames_.front());
}

void Procedure::SwitchNext() {
    const int next = position() + 1;
    if (next >= std::ssize(nodeNames_)) return Log::Warn("Current node {} is end node.", currNodeName());
    Switch(nodeNames_[next]);
}

void Procedure::SwitchLast() {
    const int last = position() - 1;
    if (last < 0) return Log::Warn("Current node {} is begin node.", currNodeName());
    Switch(nodeNames_[last]);
}

int Procedure::position() const {
    const auto found = std::ranges::find(nodeNames_, currNodeName());
    return found == nodeNames_.end() ? -1 : static_cast<int>(found - nodeNames_.begin());
}

}  // namespace Zelkin::FSM
