// Bases that give a plain class one shared instance, made at first use and gone with the session. A class that hides
// its constructor says `friend Singleton;`.
#pragma once

#include "engine/base/Session.h"

#include <memory>
#include <mutex>

template <class T>
class Singleton {
public:
    static T& instance() {
        struct Held : std::unique_ptr<T> {};
        Held& held = engine::PerSession<Held>();
        if (!held) held.reset(new T());
        return *held;
    }
};

namespace Zelkin {

/// The same under a lock: threads that ask for it at once get one instance.
template <class T>
class SingletonClass : public Singleton<T> {
public:
    static T& instance() {
        static std::recursive_mutex syncRoot;
        std::lock_guard lock(syncRoot);
        return Singleton<T>::instance();
    }
};

}  // namespace Zelkin
