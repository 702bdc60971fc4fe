// The components on which tasks run. The game's goes with its scene and takes its tasks along, without `Finished`; the
// library's stays for the whole run.
#pragma once

#include "enginekit/objects/SingletonMB.h"

#include <memory>

class TaskManager : public Component {
public:
    /// What all handles of a task share; `Task` explains the operations.
    class TaskState : public std::enable_shared_from_this<TaskState> {
    public:
        using Manager = Component& (*)();

        TaskState(Routine routine, Manager manager) : routine_(std::move(routine)), manager_(manager) {}

        void Start();
        void Stop();
        void Pause() { paused_ = true; }
        void Unpause() { paused_ = false; }

        bool Running() const { return running_; }
        bool Paused() const { return paused_; }

        Listeners<bool> Finished;

    private:
        static Routine Wrapper(std::shared_ptr<TaskState> state);

        Routine routine_;
        Manager manager_;
        bool running_ = false;
        bool paused_ = false;
        bool stopped_ = false;
    };

    static std::shared_ptr<TaskState> CreateTask(Routine routine);

private:
    /// Made when none is alive.
    static Component& singleton();
};

namespace Zelkin {

class TaskManager : public SingletonMB<TaskManager> {
public:
    using TaskState = ::TaskManager::TaskState;

    static std::shared_ptr<TaskState> CreateTask(Routine routine);
};

}  // namespace Zelkin
