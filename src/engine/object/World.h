// Owns every object and gives components their steps. For the engine's own use: the game asks `Scene`.
#pragma once

#include "engine/object/Object.h"

#include <memory>
#include <set>
#include <string>
#include <vector>

namespace engine {

class World {
public:
    static World& Get();

    /// Copies the children of a scene template to the top of the scene. All stand before the first is created.
    void Populate(const Object& scene);
    /// Every root but the spared ones, and also what their callbacks make meanwhile. Where those keep making one
    /// another, the last ones are left standing, with a line in the log.
    void DestroyAll(const std::set<Id>& spared = {});

    using Hook = void (Component::*)();
    /// An error is logged with the component's class and place, and goes no further.
    void Call(Component& component, Hook hook);

    void Enlist(Component& component);
    void RunFirstFrameSteps();
    void RunFrameSteps();
    void RunLateSteps();

    void AtEndOfFrame(Action destruction);
    void RunDestructions();

    /// Keeps the memory of something destroyed until no call can be running inside it.
    void Bury(std::unique_ptr<Tracked> dead);
    void FreeTheDead();

    std::vector<std::unique_ptr<Object>> roots;
    std::vector<std::unique_ptr<Object>> templates;

private:
    void StepAll(Hook step);

    std::vector<Ref<Component>> starting_;
    std::vector<Ref<Component>> stepping_;  // in the order in which they began to run
    std::set<std::pair<Id, std::string>> toldErrors_;
    std::vector<Action> destructions_;
    std::vector<std::unique_ptr<Tracked>> dead_;
};

}  // namespace engine
