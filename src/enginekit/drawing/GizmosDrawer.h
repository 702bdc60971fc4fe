// Collects what code wants drawn for debugging. Each action runs once, in order, just before the frame is drawn.
#pragma once

#include "enginekit/objects/SingletonMB.h"

namespace Zelkin {

class GizmosDrawer : public SingletonMB<GizmosDrawer> {
public:
    static void Enqueue(Action action) { instance().q_.push_back(std::move(action)); }

    void OnLateFrame() override {
        for (const Action& action : std::exchange(q_, {})) engine::Guarded(action);
    }

private:
    std::vector<Action> q_;
};

}  // namespace Zelkin
