// A thing in the scene: a name, a place in the one tree that holds models and widgets alike, and the components that
// give it behaviour. The engine owns every object; everybody else keeps a `Ref`.
#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Scratch.h"
#include "engine/math/Math.h"
#include "engine/object/Argument.h"
#include "engine/object/Component.h"
#include "engine/object/ComponentClass.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Which pose stays as it is when an object gets another parent.
enum class Keep { worldPose, localPose };

/// Which objects a search looks at.
enum class Among { active, all };

class Object final : public Tracked {
public:
    static Ref<Object> Create(std::string name, Ref<Object> parent = {});
    /// A root outside the scene. Nothing in its tree is ever active; it is there to be copied.
    static Ref<Object> CreateTemplate(std::string name);

    /// A deep copy with the same name, active flag and local pose. Described fields are copied; references into the
    /// copied tree point into the copy.
    Ref<Object> Instantiate(Ref<Object> parent = {}) const;
    /// The same at a world pose, which the copy has before its components are created.
    Ref<Object> Instantiate(Vec3 position, Quat rotation, Ref<Object> parent = {}) const;

    /// At the end of the frame.
    void Destroy();
    /// References test as none when this returns. The memory stays until the frame is over.
    void DestroyNow();

    void SetActive(bool active);
    bool activeSelf() const { return activeSelf_; }
    /// Its own flag and those of all above it.
    bool activeInHierarchy() const { return active_; }

    // The tree.

    Ref<Object> parent() const { return parent_; }
    Object& root();
    int childCount() const { return static_cast<int>(children_.size()); }
    Object& child(int index) const { return *children_.at(index); }
    /// A copy of the list, so the tree may change while it is walked.
    std::vector<Ref<Object>> children() const;
    /// Becomes the last child, or a root. Throws when `parent` is this object or lies below it.
    void SetParent(Ref<Object> parent, Keep keep = Keep::worldPose);
    int siblingIndex() const;
    void SetSiblingIndex(int index);
    /// True for the object itself too.
    bool IsWithin(const Object& ancestor) const;
    bool isTemplate() const;
    /// "Root/Child/Name", for messages.
    std::string path() const;

    /// By name or by a path such as "Body/Wheel" or "../Door". Sees inactive objects.
    Ref<Object> FindChild(std::string_view path) const;
    /// The first of that name at any depth. Sees inactive objects.
    Ref<Object> FindBelow(std::string_view name) const;

    /// Visits this object and those below it, depth first, until `visit` returns true. It must not change the tree.
    template <class Visit>
    bool Search(Among among, Visit&& visit);

    // The pose.

    Vec3 localPosition() const { return localPosition_; }
    Quat localRotation() const { return localRotation_; }
    Vec3 localEuler() const { return ToEuler(localRotation_); }
    Vec3 localScale() const { return localScale_; }
    void SetLocalPosition(Vec3 position);
    void SetLocalRotation(Quat rotation);
    void SetLocalEuler(Vec3 degrees) { SetLocalRotation(FromEuler(degrees)); }
    void SetLocalScale(Vec3 scale);

    Vec3 position() const { return localToWorld()[3]; }
    Quat rotation() const;
    Vec3 euler() const { return ToEuler(rotation()); }
    /// Exact unless a rotated child of an unevenly scaled parent is sheared.
    Vec3 scale() const;
    void SetPosition(Vec3 position);
    void SetRotation(Quat rotation);
    void SetEuler(Vec3 degrees) { SetRotation(FromEuler(degrees)); }
    void SetScale(Vec3 scale);

    Vec3 right() const { return rotation() * Right; }
    Vec3 up() const { return rotation() * Up; }
    Vec3 forward() const { return rotation() * Forward; }
    /// Turns +z towards a world point; nothing when the object stands there.
    void LookAt(Vec3 point, Vec3 worldUp = Up);
    /// About its own axes.
    void Rotate(Vec3 degrees) { SetLocalRotation(glm::normalize(localRotation_ * FromEuler(degrees))); }

    const Mat4& localToWorld() const {
        if (poseIsStale_) UpdatePose();
        return localToWorld_;
    }
    Vec3 ToWorld(Vec3 localPoint) const { return localToWorld() * Vec4(localPoint, 1); }
    /// An axis that is scaled to nothing reads 0.
    Vec3 ToLocal(Vec3 worldPoint) const;

    // Components. Look-ups match derived classes; those that search the tree begin with this object.

    /// On an active object the component is created and enabled inside this call.
    template <class T>
    Ref<T> Add() {
        return static_cast<T*>(&Add(ClassOf<T>()));
    }
    Component& Add(const ComponentClass& type);

    template <class T>
    Ref<T> Get() const;
    template <class T>
    Ref<T> GetOrAdd() {
        Ref<T> found = Get<T>();
        return found ? found : Add<T>();
    }
    template <class T>
    std::vector<Ref<T>> GetAll() const;
    /// Appends them.
    template <class T>
    void GetAll(std::vector<Ref<T>>& found) const;
    template <class T>
    Ref<T> GetBelow(Among among = Among::active);
    template <class T>
    std::vector<Ref<T>> GetAllBelow(Among among = Among::active);
    template <class T>
    Ref<T> GetAbove(Among among = Among::active);

    /// Calls the described operation of that name on every component that has one; false when none has. An error in
    /// one is logged.
    bool Send(std::string_view operation, const Argument& argument = {});

    std::string name;
    std::string tag;
    int layer = 0;  // 0 to 31; see `Layers`

private:
    friend class Component;
    friend class World;
    using Objects = std::vector<std::unique_ptr<Object>>;

    explicit Object(std::string name) : name(std::move(name)) {}

    Objects& siblings() const;
    std::unique_ptr<Object> Detach();
    static Object& Attach(std::unique_ptr<Object> object, Object* parent);
    Component& Attach(const ComponentClass& type);

    std::unique_ptr<Object> CopyTree() const;
    void RefreshActivity();
    void UpdateActiveFlags(std::vector<Ref<Component>>& affected);
    static void TellOfActivity(const std::vector<Ref<Component>>& affected);
    void MarkMoved();
    void UpdatePose() const;

    Object* parent_ = nullptr;
    Objects children_;
    std::vector<std::unique_ptr<Component>> components_;

    Vec3 localPosition_{0};
    Quat localRotation_;
    Vec3 localScale_{1};
    mutable Mat4 localToWorld_;
    mutable bool poseIsStale_ = true;  // if so, then for everything below too

    bool activeSelf_ = true;
    bool active_ = false;
    bool isTemplateRoot_ = false;
    bool dying_ = false;
};

template <class Visit>
bool Object::Search(Among among, Visit&& visit) {
    if (among == Among::active && !active_) return false;
    if (visit(*this)) return true;
    for (const auto& child : children_) {
        if (child->Search(among, visit)) return true;
    }
    return false;
}

template <class T>
Ref<T> Object::Get() const {
    for (const auto& component : components_) {
        if (auto* match = dynamic_cast<T*>(component.get())) return match;
    }
    return {};
}

template <class T>
std::vector<Ref<T>> Object::GetAll() const {
    std::vector<Ref<T>> found;
    GetAll(found);
    return found;
}

template <class T>
void Object::GetAll(std::vector<Ref<T>>& found) const {
    for (const auto& component : components_) {
        if (auto* match = dynamic_cast<T*>(component.get())) found.push_back(match);
    }
}

template <class T>
Ref<T> Object::GetBelow(Among among) {
    Ref<T> found;
    Search(among, [&](Object& each) { return bool(found = each.Get<T>()); });
    return found;
}

template <class T>
std::vector<Ref<T>> Object::GetAllBelow(Among among) {
    std::vector<Ref<T>> found;
    Search(among, [&](Object& each) {
        each.GetAll(found);
        return false;
    });
    return found;
}

template <class T>
Ref<T> Object::GetAbove(Among among) {
    for (Object* each = this; each; each = each->parent_) {
        if (among == Among::active && !each->active_) continue;
        if (Ref<T> found = each->Get<T>()) return found;
    }
    return {};
}

template <class T>
Ref<T> internal::LinkTo(Object& object) {
    if constexpr (std::same_as<T, Object>) {
        return &object;
    } else {
        return object.Get<T>();
    }
}

}  // namespace engine
