#pragma once

#include "engine/object/Object.h"
#include "engine/render/MeshRenderer.h"

/// Of an object and all below it.
inline size_t CountTriangles(engine::Object& root) {
    size_t count = 0;
    for (const auto& each : root.GetAllBelow<engine::MeshRenderer>()) {
        if (each->mesh) count += each->mesh->indices().size() / 3;
    }
    return count;
}
