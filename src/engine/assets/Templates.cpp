/*
 * Builds template objects from expanded sources and keeps them for the session by path. Find gives
 * a template or nothing, Load falls back to Models/Missing, and Make builds from a given node
 * without keeping it. A Builder works in two passes: it creates the whole tree with its properties
 * and components, then reads the components' fields. The second pass may lead back into Find for
 * another template, even one that is still being built.
 */
#include "engine/assets/Templates.h"

#include "engine/assets/Styles.h"
#include "engine/assets/TemplateSources.h"
#include "engine/base/Log.h"
#include "engine/base/Session.h"
#include "engine/object/Layers.h"

#include <map>

namespace engine::Templates {
namespace {

// `missing` is apart from `built`, so that Find still gives nothing for a path for which Load has
// shown the replacement.
struct Store {
    TemplateSources sources;
    std::map<std::string, Ref<Object>> built;
    std::map<std::string, Ref<Object>> missing;
};

// "Wheel#2" is a second "Wheel".
std::string WithoutSuffix(const std::string& key) {
    // Cuts at the first '#', so "Wheel#2#5" is a "Wheel" as well; without one the whole key stays.
    return key.substr(0, key.find('#'));
}

class Builder {
public:
    void Build(Object& root, const Node& source) {
        Shape(root, source);
        // Fields come last, when everything that they can point at exists.
        for (auto& [component, fields] : unread_) ReadFields(*component, fields);
    }

private:
    // The component's class has a hand in this, and may fail in ways of its own.
    static void ReadFields(Component& component, const Node& fields) {
        try {
            ReportingMistakes([&] { component.type().read(component, fields); });
        } catch (const std::exception& error) {
            // ContentErrors are dealt with inside; any other exception gets the line of the
            // component.
            fields.Report(error.what());
        }
    }

    void Shape(Object& object, const Node& source) {
        const Node* children = nullptr;
        for (const Node& entry : source.items) {
            if (entry.key == "children") {
                // Put off until the other entries are done, wherever it is written, because the
                // children take over the layer set there.
                children = &entry;
            } else {
                ReportingMistakes([&] { SetProperty(object, entry); });
            }
        }
        if (!children) return;
        for (const Node& entry : children->items) {
            Ref<Object> child = Object::Create(WithoutSuffix(entry.key), &object);
            // Before the child's own entries, so that its "layer" can still replace the inherited
            // one.
            child->layer = object.layer;
            Shape(*child, entry);
        }
    }

    void SetProperty(Object& object, const Node& entry) {
        const std::string& key = entry.key;
        if (key == "name") return void(object.name = entry.AsText());
        if (key == "tag") return void(object.tag = entry.AsText());
        if (key == "layer") return void(object.layer = Layers::Read(entry));
        if (key == "active") return object.SetActive(entry.AsFlag());
        if (key == "position") return object.SetLocalPosition(ReadAs<Vec3>(entry));
        if (key == "rotation") return object.SetLocalRotation(ReadAs<Quat>(entry));
        if (key == "scale") return object.SetLocalScale(ReadAs<Vec3>(entry));
        if (key != "components") entry.Fail(fmt::format("an object has no '{}'", key));
        for (const Node& component : entry.AsMap()) ReportingMistakes([&] { AddComponent(object, component); });
    }

    void AddComponent(Object& object, Node fields) {
        std::string name = WithoutSuffix(fields.key);
        const ComponentClass* type = FindComponentClass(name);
        if (!type) fields.Fail(fmt::format("there is no component class '{}'", name));

        Component& component = object.Add(*type);
        // Has to come before the search for "enabled", which a style may supply.
        ReportingMistakes([&] { ApplyStyle(name, fields); });
        if (const Node* enabled = fields.Find("enabled")) {
            ReportingMistakes([&] { component.SetEnabled(enabled->AsFlag()); });
            // Dealt with here, so it must not reach the class as one of its fields.
            fields.items.erase(fields.items.begin() + (enabled - fields.items.data()));
        }
        unread_.emplace_back(&component, std::move(fields));
    }

    std::vector<std::pair<Component*, Node>> unread_;
};

// The object is in its slot before it is built, so that templates may refer to each other.
Ref<Object> Build(Ref<Object>& slot, const std::string& path, const Node& source) {
    // "Doors/Oak" becomes "Oak". Without a slash, npos + 1 is 0 and the whole path is the name.
    slot = Object::CreateTemplate(path.substr(path.rfind('/') + 1));
    Builder().Build(*slot, source);
    return slot;
}

}  // namespace

Ref<Object> Find(const std::string& path) {
    Store& store = PerSession<Store>();
    auto [entry, isNew] = store.built.try_emplace(path);
    Ref<Object>& slot = entry->second;
    // An empty slot with an id once held an object that is gone, and is built again. One without
    // an id is a path already known to have no template.
    bool wasDestroyed = !slot && slot.id() != 0;
    if (!isNew && !wasDestroyed) return slot;

    if (const Node* source = store.sources.Find(path)) return Build(slot, path, store.sources.Expand(*source));
    if (store.sources.IsDamaged(path)) return Build(slot, path, store.sources.Missing());
    return {};
}

Ref<Object> Load(const std::string& path) {
    if (Ref<Object> found = Find(path)) return found;
    Store& store = PerSession<Store>();
    Ref<Object>& slot = store.missing[path];
    // The warning below thus comes once, unless the replacement was destroyed in the meantime.
    if (slot) return slot;
    Log::Warn("no template '{}': showing Models/Missing", path);
    return Build(slot, path, store.sources.Missing());
}

Ref<Object> Make(const std::string& name, const Node& source) {
    Ref<Object> made;
    return Build(made, name, PerSession<Store>().sources.Expand(source));
}

}  // namespace engine::Templates
