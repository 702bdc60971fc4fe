// A routine that can be paused and stopped from outside and that reports its end. This is a handle: copies mean the
// same task, and it runs without one. An empty handle tests false and ignores commands.
#pragma once

#include "enginekit/tasks/TaskManager.h"

template <class Manager>
class BasicTask {
public:
    using FinishedHandler = Delegate<void(bool manual)>;

    BasicTask() = default;
    explicit BasicTask(Routine routine, bool autoStart = true) : task_(Manager::CreateTask(std::move(routine))) {
        if (autoStart) Start();
    }

    explicit operator bool() const { return task_ != nullptr; }

    /// Once. The routine's first step runs inside this call.
    void Start() const { Command(&State::Start); }
    // These take effect at the task's next step: a wait that has begun runs out first.
    void Stop() const { Command(&State::Stop); }
    void Pause() const { Command(&State::Pause); }
    void Unpause() const { Command(&State::Unpause); }

    bool Running() const { return task_ && task_->Running(); }
    bool Paused() const { return task_ && task_->Paused(); }

    /// Tells whether the task was stopped. Not raised after an error in the routine.
    Listeners<bool>& Finished() const {
        if (!task_) throw engine::MissingObject("there is no task to listen to");
        return task_->Finished;
    }

private:
    using State = typename Manager::TaskState;

    void Command(void (State::*command)()) const {
        if (task_) std::invoke(command, task_);
    }

    std::shared_ptr<State> task_;
};

/// Ends with the scene.
using Task = BasicTask<TaskManager>;

namespace Zelkin {

/// Goes on across scenes.
using Task = BasicTask<TaskManager>;

}  // namespace Zelkin
