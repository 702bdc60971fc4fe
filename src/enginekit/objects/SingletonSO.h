// The base of a settings asset: a described record read once a session from content/settings/<short class name>.yaml.
// Without such a file it has its defaults.
#pragma once

#include "engine/assets/Settings.h"
#include "engine/base/Session.h"
#include "engine/base/Text.h"

#include <memory>

template <class T>
class SingletonSO {
public:
    static T& instance() {
        std::unique_ptr<T>& cached = Cached();
        if (!cached) {
            cached.reset(new T());
            std::string name = engine::ClassName(typeid(T));
            engine::ReadSettings(name.substr(name.rfind('.') + 1), *cached);
        }
        return *cached;
    }

    /// Never loads it.
    static bool IsExistInstance() { return Cached() != nullptr; }

private:
    static std::unique_ptr<T>& Cached() {
        struct Held : std::unique_ptr<T> {};
        return engine::PerSession<Held>();
    }
};

namespace Zelkin {
using ::SingletonSO;
}
