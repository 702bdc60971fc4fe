/*
 * Turns a component's flags into calls of its hooks. Refresh alone decides on running_, from the
 * component's switch and its object's activity, while Create and Retire mark the two ends of its
 * life. Flags change before the hooks they lead to, so a hook that calls back into the component
 * finds the new state.
 */
#include "engine/object/Component.h"

#include "engine/base/Log.h"
#include "engine/object/Object.h"
#include "engine/object/World.h"

namespace engine {

void Component::SetEnabled(bool enabled) {
    enabled_ = enabled;
    Refresh();
}

RoutineHandle Component::StartRoutine(Routine routine) {
    // The component's own switch is not asked: one that is disabled on an active object can still
    // start routines.
    if (retired_ || !object_->activeInHierarchy()) {
        Log::Warn("'{}' is not active, so its {} cannot start a routine", object_->path(), type_->name);
        return {};
    }
    return Routines::StartOwned(std::move(routine), routines_);
}

RoutineHandle Component::After(Wait wait, Action action) {
    return StartRoutine(WaitThen(std::move(wait), std::move(action)));
}

void Component::StopRoutines() {
    // The list is emptied first, so routines_ may change while the old routines stop.
    for (const RoutineHandle& routine : std::exchange(routines_, {})) routine.Stop();
}

void Component::Destroy() {
    World::Get().AtEndOfFrame({this, &Component::DestroyNow});
}

void Component::DestroyNow() {
    if (retired_) return;
    Retire();
    Expire();
    auto& siblings = object_->components_;
    // Looked up only after Retire, whose hooks may have added or removed siblings.
    auto place = std::ranges::find(siblings, this, &std::unique_ptr<Component>::get);
    World::Get().Bury(std::move(*place));
    siblings.erase(place);
}

void Component::Create() {
    if (created_ || retired_) return;
    created_ = true;
    World::Get().Call(*this, &Component::OnCreated);
}

void Component::Refresh() {
    bool shouldRun = created_ && enabled_ && !retired_ && object_->activeInHierarchy();
    if (shouldRun == running_) return;
    running_ = shouldRun;
    if (running_) World::Get().Enlist(*this);
    World::Get().Call(*this, running_ ? &Component::OnEnabled : &Component::OnDisabled);
}

void Component::Retire() {
    if (retired_) return;
    retired_ = true;
    StopRoutines();
    // With retired_ set this can only switch off, so a running component gets OnDisabled before
    // OnDestroyed.
    Refresh();
    if (created_) World::Get().Call(*this, &Component::OnDestroyed);
}

}  // namespace engine
