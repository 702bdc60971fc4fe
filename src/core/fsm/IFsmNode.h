// One state of a `FiniteStateMachine`. Its errors pass to whoever called the machine.
#pragma once

#include <any>
#include <string>

namespace Zelkin::FSM {

class IFsmNode {
public:
    virtual ~IFsmNode() = default;

    virtual std::string Name() const = 0;
    virtual void OnEnter() = 0;
    virtual void OnUpdate() = 0;
    virtual void OnExit() = 0;
    virtual void OnHandleMessage(const std::any& message) = 0;
};

}  // namespace Zelkin::FSM
