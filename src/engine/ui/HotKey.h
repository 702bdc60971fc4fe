// Lets keys press the touch area of its object, at the same moment of the frame as a finger would, and only while a
// finger could reach its middle: whatever covers a button keeps its keys out too. A key clicks on its way down.
#pragma once

#include "engine/base/Session.h"
#include "engine/input/Input.h"
#include "engine/object/Component.h"

#include <vector>

namespace engine {

class HotKey : public Component {
public:
    /// Those that are enabled, on active objects.
    static std::vector<Ref<HotKey>>& All() { return PerSession<std::vector<Ref<HotKey>>>(); }

    void OnEnabled() override { All().push_back(this); }
    void OnDisabled() override { std::erase(All(), Ref(this)); }

    static void Describe(auto& d) { d.Field("keys", &HotKey::keys); }

    std::vector<Key> keys;
};

}  // namespace engine
