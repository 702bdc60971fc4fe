// An object's life and its place in the tree. Its pose is in ObjectPose.cpp.
#include "engine/object/Object.h"

#include "engine/base/Text.h"
#include "engine/object/World.h"

#include <algorithm>

namespace engine {
namespace {

Object* CheckedParent(const Ref<Object>& parent) {
    return parent.id() == 0 ? nullptr : &*parent;  // a destroyed parent is an error, not "no parent"
}

}  // namespace

Ref<Object> Object::Create(std::string name, Ref<Object> parent) {
    Object& object = Attach(std::unique_ptr<Object>(new Object(std::move(name))), CheckedParent(parent));
    // There are no components to call yet; this only works out active_ from the parent.
    object.RefreshActivity();
    return &object;
}

Ref<Object> Object::CreateTemplate(std::string name) {
    std::unique_ptr<Object> object(new Object(std::move(name)));
    // Must be set before Attach, which goes by it to choose between the world's templates and its
    // roots. Activity needs no refresh, as a template root is never active.
    object->isTemplateRoot_ = true;
    return &Attach(std::move(object), nullptr);
}

// The copy does not take over isTemplateRoot_, so a copy of a template without a parent lands
// among the roots and can become active.
Ref<Object> Object::Instantiate(Ref<Object> parent) const {
    Ref<Object> copy = &Attach(CopyTree(), CheckedParent(parent));
    copy->RefreshActivity();
    return copy;
}

Ref<Object> Object::Instantiate(Vec3 position, Quat rotation, Ref<Object> parent) const {
    Ref<Object> copy = &Attach(CopyTree(), CheckedParent(parent));
    // The pose is set before the activity is refreshed, so OnCreated and OnEnabled already find
    // the object in its place.
    copy->SetPosition(position);
    copy->SetRotation(rotation);
    copy->RefreshActivity();
    return copy;
}

void Object::Destroy() {
    World::Get().AtEndOfFrame({this, &Object::DestroyNow});
}

// Works from the outside in: the whole subtree is switched off while it is still complete, then
// this object's components retire, then the children go, and only then does the object leave its
// list. The flag dying_ makes a second call, such as one from a hook, do nothing.
void Object::DestroyNow() {
    if (dying_) return;
    dying_ = true;
    RefreshActivity();

    // Goes through a list of references, since the hooks of one component may destroy another.
    for (const Ref<Component>& component : GetAll<Component>()) {
        if (component) component->Retire();
    }
    for (;;) {  // callbacks may add and remove children
        // Searches from the start each time, because the last call may have changed children_. A
        // child that is already dying is left to the call that is destroying it.
        auto next = std::ranges::find_if(children_, [](const auto& child) { return !child->dying_; });
        if (next == children_.end()) break;
        (*next)->DestroyNow();
    }

    for (const auto& component : components_) component->Expire();
    Expire();
    World::Get().Bury(Detach());
}

void Object::SetActive(bool active) {
    activeSelf_ = active;
    RefreshActivity();
}

Object& Object::root() {
    return parent_ ? parent_->root() : *this;
}

std::vector<Ref<Object>> Object::children() const {
    std::vector<Ref<Object>> list;
    list.reserve(children_.size());
    for (const auto& child : children_) list.push_back(child.get());
    return list;
}

void Object::SetParent(Ref<Object> parent, Keep keep) {
    Object* newParent = CheckedParent(parent);
    // IsWithin also holds for the object itself, so this rules out both becoming one's own child
    // and moving below a descendant.
    if (newParent && newParent->IsWithin(*this)) {
        throw std::logic_error(fmt::format("'{}' cannot become a child of '{}'", path(), newParent->path()));
    }
    if (dying_ || newParent == parent_) return;

    auto move = [&] {
        bool wasTemplate = isTemplate();
        auto self = Detach();
        // Changed between Detach and Attach, because both find their list through siblings, which
        // reads this flag when there is no parent. A template child moved to the top becomes a
        // template root; below a new parent, that parent's root decides.
        isTemplateRoot_ = wasTemplate && !newParent;
        Attach(std::move(self), newParent);
    };
    if (keep == Keep::worldPose) {
        // Read before the move, because the stored pose is local and means something else under
        // another parent.
        Vec3 worldPosition = position(), worldScale = scale();
        Quat worldRotation = rotation();
        move();
        SetPosition(worldPosition);
        SetRotation(worldRotation);
        SetScale(worldScale);
    } else {
        move();
    }
    // Hooks run only when the activity differs: a move from one active parent to another calls
    // none.
    RefreshActivity();
}

int Object::siblingIndex() const {
    // From both ends: what comes and goes is mostly the newest root or the oldest child of a pool.
    const Objects& list = siblings();
    for (int front = 0, back = static_cast<int>(list.size()) - 1; front <= back; ++front, --back) {
        if (list[front].get() == this) return front;
        if (list[back].get() == this) return back;
    }
    return static_cast<int>(list.size());
}

void Object::SetSiblingIndex(int index) {
    if (dying_) return;
    Objects& list = siblings();
    auto self = Detach();
    // The index counts without the object itself, which is out of the list by now: among 4
    // siblings, 9 is held to 3, the last place.
    list.insert(list.begin() + std::clamp<int>(index, 0, list.size()), std::move(self));
}

bool Object::IsWithin(const Object& ancestor) const {
    return this == &ancestor || (parent_ && parent_->IsWithin(ancestor));
}

// Only the flag of the topmost object counts, so a whole tree is either template or not.
bool Object::isTemplate() const {
    return parent_ ? parent_->isTemplate() : isTemplateRoot_;
}

std::string Object::path() const {
    return parent_ ? parent_->path() + "/" + name : name;
}

// Takes one step of the path and leaves the rest to the object found there. When several children
// share a name, each is tried until the rest of the path fits: with two children `Panel`,
// `Panel/Close` finds a `Close` that only the second has. A `..` above the topmost object gives an
// empty reference.
Ref<Object> Object::FindChild(std::string_view path) const {
    size_t slash = path.find('/');
    std::string_view first = path.substr(0, slash);
    auto followRest = [&](Object* step) -> Ref<Object> {
        return step && slash != path.npos ? step->FindChild(path.substr(slash + 1)) : step;
    };
    if (first == "..") return followRest(parent_);
    for (const auto& child : children_) {
        if (child->name != first) continue;
        if (Ref<Object> found = followRest(child.get())) return found;
    }
    return {};
}

// Goes depth first and leaves out the object itself, so a match deep below the first child comes
// before the second child.
Ref<Object> Object::FindBelow(std::string_view wanted) const {
    for (const auto& child : children_) {
        if (child->name == wanted) return child.get();
        if (Ref<Object> found = child->FindBelow(wanted)) return found;
    }
    return {};
}

Component& Object::Add(const ComponentClass& type) {
    if (!isAlive()) internal::ThrowMissingObject(true);
    Component& component = Attach(type);
    // On an active object OnCreated and OnEnabled run before Add returns; on an inactive one they
    // wait until it is activated.
    TellOfActivity({&component});
    return component;
}

// Reaches each component here that has the operation, not just the first. True means that one had
// it, whatever came of the call; CallList relies on this to know when to stop going upwards.
bool Object::Send(std::string_view operation, const Argument& argument) {
    bool received = false;
    for (const Ref<Component>& component : GetAll<Component>()) {
        if (!component || !component->type().hasOperation(operation)) continue;
        received = true;
        Guarded(component->type().call, *component, operation, argument);
    }
    return received;
}

Object::Objects& Object::siblings() const {
    if (parent_) return parent_->children_;
    return isTemplateRoot_ ? World::Get().templates : World::Get().roots;
}

// Takes ownership out of the list before the empty slot is erased, so the object lives on. The
// field parent_ keeps its old value until Attach sets it.
std::unique_ptr<Object> Object::Detach() {
    Objects& list = siblings();
    auto place = list.begin() + siblingIndex();
    std::unique_ptr<Object> self = std::move(*place);
    list.erase(place);
    return self;
}

Object& Object::Attach(std::unique_ptr<Object> object, Object* parent) {
    // Comes before siblings, which picks the list by it. The object becomes the last of its new
    // siblings.
    object->parent_ = parent;
    object->MarkMoved();
    Objects& list = object->siblings();
    return *list.emplace_back(std::move(object));
}

Component& Object::Attach(const ComponentClass& type) {
    Component& component = *components_.emplace_back(type.create());
    component.object_ = this;
    component.type_ = &type;
    return component;
}

// Copies in two passes: first the objects and bare components, noting under each original's id
// what its copy is, then the components' fields. No hook runs here, since active_ is not copied;
// the caller attaches the copy and refreshes its activity.
std::unique_ptr<Object> Object::CopyTree() const {
    Copies copies;
    std::vector<std::pair<const Component*, Component*>> pairs;

    auto copyShape = [&](auto& recurse, const Object& from) -> std::unique_ptr<Object> {
        std::unique_ptr<Object> to(new Object(from.name));
        to->tag = from.tag;
        to->layer = from.layer;
        to->activeSelf_ = from.activeSelf_;
        to->localPosition_ = from.localPosition_;
        to->localRotation_ = from.localRotation_;
        to->localScale_ = from.localScale_;
        copies[from.id()] = to.get();
        for (const auto& component : from.components_) {
            Component& copy = to->Attach(component->type());
            copy.enabled_ = component->enabled_;
            copies[component->id()] = &copy;
            pairs.emplace_back(component.get(), &copy);
        }
        for (const auto& child : from.children_) Attach(recurse(recurse, *child), to.get());
        return to;
    };
    std::unique_ptr<Object> copy = copyShape(copyShape, *this);

    // Only now does everything that a field can point at have its copy.
    for (auto [from, to] : pairs) from->type().copy(*to, *from, Copying{to->object(), copies});
    return copy;
}

// All flags of the subtree are settled before the first hook runs, so no hook sees a tree that is
// half switched.
void Object::RefreshActivity() {
    Scratch<Ref<Component>> affected;
    UpdateActiveFlags(affected);
    TellOfActivity(affected);
}

void Object::UpdateActiveFlags(std::vector<Ref<Component>>& affected) {
    bool active = activeSelf_ && !dying_ && (parent_ ? parent_->active_ : !isTemplateRoot_);
    // An object that does not change ends the walk, since what is below depends on it: when a
    // parent goes active, a child with its own switch off stays inactive with all its children.
    if (active == active_) return;
    active_ = active;
    for (const auto& component : components_) affected.push_back(component.get());
    for (const auto& child : children_) child->UpdateActiveFlags(affected);
}

// All are created before the first is enabled, even those that an earlier one switches off in its own creation.
// Routines stop here, not while the tree is walked: what they hold has destructors.
void Object::TellOfActivity(const std::vector<Ref<Component>>& affected) {
    // One refresh switches all its objects the same way, so the first component speaks for all. It
    // is asked before the hooks, which may change activity again.
    bool isActivation = !affected.empty() && affected.front()->object().active_;
    for (const Ref<Component>& component : affected) {
        if (component) isActivation ? component->Create() : component->StopRoutines();
    }
    for (const Ref<Component>& component : affected) {
        // Refresh goes by the flags as they are now, so a component whose object was switched off
        // again by an earlier hook is not enabled.
        if (component) component->Refresh();
    }
}

}  // namespace engine
