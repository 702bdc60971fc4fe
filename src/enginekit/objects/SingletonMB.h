// Bases that give a component one shared instance: the one that stands in the scene, or else a new one on an object
// named "_" and the class. Main thread only, like the scene itself.
#pragma once

#include "Common.h"
#include "engine/base/Session.h"
#include "engine/object/Scene.h"

template <class T, bool survivesScenes>
class SingletonComponent : public Component {
public:
    static T& instance() {
        Ref<T>& cached = Cached();
        if (!cached) FindOrMake(cached);
        return *cached;
    }

    /// Never searches or makes one.
    static bool IsExistInstance() { return bool(Cached()); }

private:
    static Ref<T>& Cached() {
        struct Held : Ref<T> {};
        return engine::PerSession<Held>();
    }

    static void FindOrMake(Ref<T>& cached) {
        std::vector<Ref<T>> found = engine::Scene::FindComponents<T>();
        if (found.size() > 1) {
            Log::Error(
                "[{}] Something went really wrong  - there should never be more than 1 singleton! Reopening the scene "
                "might fix it.",
                survivesScenes ? "SingletonMB" : "SingletonMB2");
        }
        if (!found.empty()) {
            cached = found.front();
            return;
        }
        std::string name = engine::ClassName(typeid(T));
        Ref<Object> holder = Object::Create("_" + name.substr(name.rfind('.') + 1));
        if (survivesScenes) engine::Scene::KeepAcrossScenes(*holder);
        cached = holder->Add<T>();
    }
};

/// An instance that had to be made survives scene changes; one that was found goes with its scene.
template <class T>
using SingletonMB = SingletonComponent<T, true>;

/// The instance always goes with its scene.
template <class T>
using SingletonMB2 = SingletonComponent<T, false>;

namespace Zelkin {
using ::SingletonMB;
using ::SingletonMB2;
}  // namespace Zelkin
