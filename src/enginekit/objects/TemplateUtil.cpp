/*
 * Loads templates and places copies of them, finds or makes objects by name, and builds simple
 * shapes. The path version of Instantiate loads first and hands the result to the version that
 * takes an object, and a child that cannot be found is made through CreateEmpty. The shapes share
 * their meshes through a table kept for the session, so that objects of one shape point to the
 * same mesh.
 */
#include "enginekit/objects/TemplateUtil.h"

#include "engine/base/Session.h"
#include "engine/object/Scene.h"
#include "engine/physics/Collider.h"
#include "engine/render/MeshRenderer.h"

#include <map>

namespace Zelkin::TemplateUtil {
namespace {

struct PrimitiveMeshes : std::map<PrimitiveType, std::shared_ptr<engine::Mesh>> {};

// Without a "/" rfind gives npos, and npos + 1 wraps to 0, so the whole text comes back. "ui/Shop"
// gives "Shop", and a path that ends in "/" gives an empty text.
std::string LastPart(const std::string& path) {
    return path.substr(path.rfind('/') + 1);
}

}  // namespace

void ReportNotLoaded(const std::string& res) {
    Log::Error("[ZELKIN::TemplateUtil] Load:: {}res={}", res.empty() ? "" : "not loaded, ", res);
}

// The pose is set before the parent, so pos and rot count in the world and not from the parent.
Ref<Object> Instantiate(Ref<Object> original, Ref<Object> parent, Vec3 pos, Vec3 rot) {
    Ref<Object> copy = original->Instantiate(pos, engine::FromEuler(rot));
    copy->SetParent(parent);
    return copy;
}

Ref<Object> Instantiate(const std::string& path, Ref<Object> parent, Vec3 pos, Vec3 rot) {
    Ref<Object> copy = Instantiate(Load(path), parent, pos, rot);
    copy->name = LastPart(path);
    return copy;
}

Ref<Object> CreateEmpty(const std::string& name, Ref<Object> parent, Vec3 pos, Vec3 rot) {
    Ref<Object> empty = Object::Create(name.empty() ? "Empty" : name);
    empty->SetPosition(pos);
    empty->SetEuler(rot);
    empty->SetParent(parent);
    return empty;
}

Ref<Object> GetOrCreateTransform(const std::string& name) {
    Ref<Object> found = engine::Scene::Find(name);
    return found ? found : Object::Create(LastPart(name));
}

// The look-up by path goes first; the loop then compares the whole text with the names of the
// direct children and passes over inactive ones.
Ref<Object> GetOrCreateTransform(const std::string& name, Ref<Object> parent) {
    if (Ref<Object> found = parent->FindChild(name)) return found;
    for (const Ref<Object>& child : parent->children()) {  // its own name may hold a "/"
        if (child->activeInHierarchy() && child->name == name) return child;
    }
    return CreateEmpty(name, parent);
}

Ref<Object> RenameTransform(const std::string& name, const std::string& newName) {
    Ref<Object> found = engine::Scene::Find(name);
    if (found) found->name = newName;
    return found;
}

std::shared_ptr<engine::Mesh> GetPrimitiveMesh(PrimitiveType type) {
    // A reference into the table, so the assignment at the end fills the entry. When a shape is
    // refused the entry stays empty, and the next call tries and throws again.
    std::shared_ptr<engine::Mesh>& mesh = engine::PerSession<PrimitiveMeshes>()[type];
    if (mesh) return mesh;
    engine::Solid solid{.shape = type};
    if (type == PrimitiveType::torus) solid.size.y = 0.25f;  // as thick as it is wide, it would have no hole
    if (const char* flaw = solid.Flaw()) throw std::invalid_argument(flaw);
    return mesh = engine::Mesh::Of({solid});
}

Ref<Object> CreatePrimitive(PrimitiveType type, bool withCollider) {
    // Fetched before the object is made, so a shape that throws leaves no half-built object in the
    // scene.
    std::shared_ptr<engine::Mesh> mesh = GetPrimitiveMesh(type);
    Ref<Object> primitive = Object::Create(engine::EnumName(type));
    primitive->Add<engine::MeshRenderer>()->mesh = mesh;
    if (!withCollider) return primitive;
    if (type == PrimitiveType::sphere) {
        primitive->Add<engine::SphereCollider>();
    } else {
        primitive->Add<engine::BoxCollider>()->Fit(mesh->bounds());
    }
    return primitive;
}

}  // namespace Zelkin::TemplateUtil
