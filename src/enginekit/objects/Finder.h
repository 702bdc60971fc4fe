// Finds the objects of the scene that carry a tag.
#pragma once

#include "Common.h"
#include "engine/object/Scene.h"

namespace Zelkin::Finder {

/// The active ones, depth first. With a `parent`, only its own children.
inline std::vector<Ref<Object>> GetTransformWithTag(std::string_view tag, Ref<Object> parent = {}) {
    std::vector<Ref<Object>> found = engine::Scene::FindAllWithTag(tag);
    if (parent) std::erase_if(found, [&](const Ref<Object>& each) { return each->parent() != parent; });
    return found;
}

}  // namespace Zelkin::Finder
