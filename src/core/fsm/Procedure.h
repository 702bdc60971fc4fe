// A state machine whose nodes form a row, in the order of adding, to be walked forwards and backwards. A step beyond
// either end is logged and not taken.
#pragma once

#include "core/fsm/FiniteStateMachine.h"

namespace Zelkin::FSM {

class Procedure {
public:
    void AddNode(IFsmNode* node);
    /// From the first node.
    void Run();

    void Switch(const std::string& nodeName) { fsm_.Transition(nodeName); }
    void SwitchNext();
    /// One step back.
    void SwitchLast();

    void Update() { fsm_.Update(); }
    std::string currNodeName() const { return fsm_.currNodeName(); }
    std::string prevNodeName() const { return fsm_.prevNodeName(); }

private:
    /// −1 before `Run`.
    int position() const;

    std::vector<std::string> nodeNames_;
    FiniteStateMachine fsm_;
};

}  // namespace Zelkin::FSM
