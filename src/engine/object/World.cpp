/*
 * Takes components through their steps and holds what is destroyed until it can be freed. `Enlist`
 * puts a new component on the starting list; `RunFirstFrameSteps` marks it started and enlists it
 * again, which puts it on the stepping list if its class has a frame or late step. `RunFrameSteps`
 * and `RunLateSteps` walk that second list.
 */
#include "engine/object/World.h"

#include "engine/base/Log.h"
#include "engine/base/Session.h"

namespace engine {

World& World::Get() {
    return PerSession<World>();
}

void World::Populate(const Object& scene) {
    std::unique_ptr<Object> copy = scene.CopyTree();
    std::vector<Ref<Component>> affected;
    for (auto& root : copy->children_) Object::Attach(std::move(root), nullptr).UpdateActiveFlags(affected);
    Object::TellOfActivity(affected);
}

void World::DestroyAll(const std::set<Id>& spared) {
    constexpr int MostRounds = 16;
    // Callbacks may make new roots, so the list is taken anew each round; after 16 rounds of
    // destruction the rest stays.
    for (int round = 0;; ++round) {
        std::vector<Ref<Object>> doomed;
        for (const auto& root : roots) {
            if (!spared.contains(root->id())) doomed.push_back(root.get());
        }
        if (doomed.empty()) return;
        if (round == MostRounds) return Log::Error("'{}' is made anew whenever it is destroyed", doomed.front()->name);
        for (const Ref<Object>& root : doomed) {
            // Destroying one root may destroy, re-parent or spare another in the list, so each is
            // tested again.
            if (root && !root->parent() && !spared.contains(root.id())) root->DestroyNow();
        }
    }
}

void World::Call(Component& component, Hook hook) {
    try {
        (component.*hook)();
    } catch (const std::exception& error) {
        // What fails in one frame mostly fails in the next, and sixty lines a second would bury the cause.
        if (!toldErrors_.emplace(component.id(), error.what()).second) return;
        Log::Write(Log::Level::exception,
                   fmt::format("{} of '{}': {}", component.type().name, component.object().path(), error.what()));
    } catch (...) {
        LogCurrentException();
    }
}

void World::Enlist(Component& component) {
    if (!component.started_) {
        if (!std::exchange(component.waitsForStart_, true)) starting_.push_back(&component);
    } else if (component.type().hasFrameStep || component.type().hasLateStep) {
        if (!std::exchange(component.listedForSteps_, true)) stepping_.push_back(&component);
    }
}

// Hooks add to the lists, so they are walked by index.

void World::RunFirstFrameSteps() {
    for (size_t i = 0; i < starting_.size(); ++i) {
        Component* component = starting_[i].get();
        if (!component) continue;
        // Cleared even for one that was switched off meanwhile, so that `Enlist` can list it
        // again.
        component->waitsForStart_ = false;
        if (!component->running_) continue;
        // Set before `Enlist`, which would otherwise put it back on the starting list.
        component->started_ = true;
        Enlist(*component);
        Call(*component, &Component::OnFirstFrame);
    }
    starting_.clear();
}

void World::RunFrameSteps() {
    // What has stopped running leaves the list here, so that switching something off and on keeps its turn.
    std::erase_if(stepping_, [](const Ref<Component>& component) {
        // The assignment clears the flag along with the entry, so `Enlist` can add the component
        // again later.
        return !component || !(component->listedForSteps_ = component->running_);
    });
    StepAll(&Component::OnFrame);
}

void World::RunLateSteps() {
    StepAll(&Component::OnLateFrame);
}

void World::AtEndOfFrame(Action destruction) {
    destructions_.push_back(std::move(destruction));
}

void World::RunDestructions() {
    // Moved out before it runs, since an action may add others and reallocate the list.
    for (size_t i = 0; i < destructions_.size(); ++i) Action(std::move(destructions_[i]))();
    destructions_.clear();
}

void World::Bury(std::unique_ptr<Tracked> dead) {
    dead_.push_back(std::move(dead));
}

// Destructors may bury more, so the list is swapped out and emptied until nothing new arrives.
void World::FreeTheDead() {
    while (!dead_.empty()) std::exchange(dead_, {}).clear();
}

void World::StepAll(Hook step) {
    for (size_t i = 0; i < stepping_.size(); ++i) {
        Component* component = stepping_[i].get();
        if (component && component->running_) Call(*component, step);
    }
}

}  // namespace engine
