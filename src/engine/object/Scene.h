// The scene as a whole: changing it, and finding things in it. Searches see active objects only, depth first.
#pragma once

#include "engine/object/Object.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine::Scene {

/// Changes to the template "Scenes/<name>" at the end of the frame; the last wish of a frame wins. All of the old
/// scene is destroyed before the first of the new one is made.
void Load(std::string name, Action onLoaded = {});
/// Empty before the first scene.
const std::string& Name();

/// The object survives scene changes for as long as it is a root.
void KeepAcrossScenes(const Object& root);

std::vector<Ref<Object>> Roots();
/// By name, or by a path that begins at any object.
Ref<Object> Find(std::string_view path);
Ref<Object> FindWithTag(std::string_view tag);
std::vector<Ref<Object>> FindAllWithTag(std::string_view tag);

template <class T>
Ref<T> FindComponent() {
    for (const Ref<Object>& root : Roots()) {
        if (Ref<T> found = root->GetBelow<T>()) return found;
    }
    return {};
}

template <class T>
std::vector<Ref<T>> FindComponents() {
    std::vector<Ref<T>> found;
    for (const Ref<Object>& root : Roots()) {
        for (const Ref<T>& component : root->GetAllBelow<T>()) found.push_back(component);
    }
    return found;
}

/// The loop's call at the very end of a frame.
void CarryOutChange();

}  // namespace engine::Scene
