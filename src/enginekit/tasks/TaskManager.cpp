/*
 * Drives a task's routine from a wrapper routine that looks at the shared flags between steps.
 * Stopping and pausing merely set flags, which the wrapper notices when its current wait is over.
 * The two factories differ in the component that runs the wrapper.
 */
#include "enginekit/tasks/TaskManager.h"

void TaskManager::TaskState::Start() {
    running_ = true;
    manager_().StartRoutine(Wrapper(shared_from_this()));
}

void TaskManager::TaskState::Stop() {
    running_ = false;
    stopped_ = true;
}

// The pointer is taken by value so that the running wrapper keeps the state alive after the last
// handle is gone.
Routine TaskManager::TaskState::Wrapper(std::shared_ptr<TaskState> state) {
    while (state->running_) {
        if (state->paused_) {
            // Without this wait a paused task would loop here forever and block the frame.
            co_await engine::NextFrame();
        } else if (state->routine_.Advance()) {
            // A routine that it waits for is one wait like any other: neither a stop nor a pause cuts it short.
            do {
                co_await state->routine_.current();
            } while (state->routine_.AdvanceInner());
        } else {
            state->running_ = false;
        }
    }
    state->Finished.Notify(state->stopped_);
}

std::shared_ptr<TaskManager::TaskState> TaskManager::CreateTask(Routine routine) {
    // Called for its effect, so that the component exists from now on; the state keeps the
    // function and asks again on start.
    singleton();
    return std::make_shared<TaskState>(std::move(routine), singleton);
}

Component& TaskManager::singleton() {
    auto& manager = engine::PerSession<Ref<TaskManager>>();
    if (!manager) manager = Object::Create("TaskManager")->Add<TaskManager>();
    return *manager;
}

std::shared_ptr<TaskManager::TaskState> Zelkin::TaskManager::CreateTask(Routine routine) {
    return std::make_shared<TaskState>(std::move(routine), []() -> Component& { return instance(); });
}
