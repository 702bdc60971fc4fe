// The base of all behaviour. Derive from it, override the hooks you need and list what templates may set in `Describe`
// (engine/base/Describe.h). Constructors only give fields their defaults: the object is known from `OnCreated` on.
#pragma once

#include "engine/base/Delegate.h"
#include "engine/time/Routines.h"

#include <vector>

namespace engine {

class Object;
struct ComponentClass;

class Component : public Tracked {
public:
    Component() = default;
    Component(const Component&) = delete;
    Component& operator=(const Component&) = delete;

    Object& object() const { return *object_; }
    const ComponentClass& type() const { return *type_; }

    /// The component's own switch.
    void SetEnabled(bool enabled);
    bool enabled() const { return enabled_; }
    /// Between `OnEnabled` and `OnDisabled`: switched on, on an active object.
    bool isRunning() const { return running_; }

    /// The routine ends when the object is deactivated or the component destroyed; on an inactive object it does not
    /// begin. Its first step runs inside this call.
    RoutineHandle StartRoutine(Routine routine);
    /// A routine of this component that waits, then acts.
    RoutineHandle After(Wait wait, Action action);
    void StopRoutines();

    /// Takes the component off its object at the end of the frame.
    void Destroy();
    void DestroyNow();

    // The life of a component, in order. An error in a hook is logged and the frame goes on.

    /// Once, when the object is first active; it has its place and its fields by then.
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    /// Once, before the first `OnFrame`; never inside the call that made the component.
    virtual void OnFirstFrame() {}
    virtual void OnFrame() {}
    /// After all frame steps, routines, tweens and clips.
    virtual void OnLateFrame() {}
    virtual void OnDisabled() {}
    /// Only after `OnCreated` has run.
    virtual void OnDestroyed() {}

    /// For indexes such as the collider grid: the world pose has changed since it was last read. Note that down and
    /// touch nothing.
    virtual void OnMoved() noexcept {}

    static void Describe(auto&) {}

private:
    friend class Object;
    friend class World;

    void Create();
    void Refresh();
    void Retire();

    Object* object_ = nullptr;
    const ComponentClass* type_ = nullptr;
    std::vector<RoutineHandle> routines_;
    bool enabled_ = true;
    bool created_ = false;
    bool running_ = false;
    bool started_ = false;
    bool retired_ = false;
    bool waitsForStart_ = false;  // in the world's lists
    bool listedForSteps_ = false;
};

}  // namespace engine
