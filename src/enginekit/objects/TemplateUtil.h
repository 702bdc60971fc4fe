// Assets by path, and objects made or found by name. Poses are in the world, and what is put under a parent keeps its
// place and size there. (The game's own `TemplateUtil` holds the paths of its templates.)
#pragma once

#include "engine/object/Object.h"
#include "engine/render/Mesh.h"
#include "engine/render/Solid.h"
#include "storage/ResourceAssetProvider.h"

namespace Zelkin::TemplateUtil {

/// The line in the log for a `Load` that gave none.
void ReportNotLoaded(const std::string& res);

/// A template, an `engine::Texture` or an `engine::SoundClip`.
template <class Kind = Object>
Asset<Kind> Load(const std::string& res) {
    Asset<Kind> asset = res.empty() ? nullptr : ResourceAssetProvider::impl().Load<Kind>(res);
    if (!asset) ReportNotLoaded(res);
    return asset;
}

Ref<Object> Instantiate(Ref<Object> original, Ref<Object> parent = {}, Vec3 pos = {}, Vec3 rot = {});
/// Named after the end of the path. Throws `MissingObject` when there is no such template.
Ref<Object> Instantiate(const std::string& path, Ref<Object> parent = {}, Vec3 pos = {}, Vec3 rot = {});
Ref<Object> CreateEmpty(const std::string& name, Ref<Object> parent = {}, Vec3 pos = {}, Vec3 rot = {});

/// The active object of that name or path, or else a new root named after the end of the path.
Ref<Object> GetOrCreateTransform(const std::string& name);
/// The child of that name or path, or else a new one that bears the whole name.
Ref<Object> GetOrCreateTransform(const std::string& name, Ref<Object> parent);
/// Of the active object of that name or path; none when there is none.
Ref<Object> RenameTransform(const std::string& name, const std::string& newName);

using PrimitiveType = engine::Solid::Shape;

/// One unit large, and made once. Throws `std::invalid_argument` for a shape that needs an outline.
std::shared_ptr<engine::Mesh> GetPrimitiveMesh(PrimitiveType type);
/// The collider is a sphere for a sphere, and the box around any other shape.
Ref<Object> CreatePrimitive(PrimitiveType type, bool withCollider = false);

}  // namespace Zelkin::TemplateUtil
