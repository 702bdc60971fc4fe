// An interface root, and short ways to make what a test needs under it.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/Stage.h"

struct PartsStage : Stage {
    /// An object with these components, and whatever else is given; its component of that class.
    template <class T>
    Ref<T> With(const std::string& components, const std::string& more = "") {
        return Make("components: {" + components + "}\n" + more)->template Get<T>();
    }
    /// The same outside the interface.
    template <class T>
    Ref<T> InWorld(const std::string& components, const std::string& more = "") {
        const Ref<Object> ui = std::exchange(root, nullptr);
        const Ref<T> made = With<T>(components, more);
        root = ui;
        return made;
    }

    static bool Shows(const auto& component, const std::string& child) {
        return component->object().FindBelow(child)->activeSelf();
    }
    static std::string TextOf(const auto& component) {
        return component->object().template Get<engine::Label>()->text();
    }
    static std::string SpriteOf(const auto& component) {
        return component->object().template Get<engine::Sprite>()->spriteName();
    }
};

MATCHER_P(IsAbout, wanted, "") {
    return glm::distance(arg, wanted) < 0.01f;
}
