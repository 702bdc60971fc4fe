/*
 * Keeps a table of component classes by name for each session; the first FindComponentClass adds
 * the engine's own.
 */
#include "engine/object/ComponentClass.h"

#include "engine/EngineComponents.h"
#include "engine/base/Session.h"
#include "engine/object/ComponentClasses.h"

#include <map>

namespace engine {
namespace {

struct Registry {
    std::map<std::string, const ComponentClass*, std::less<>> classes;
    bool hasEngineClasses = false;
};

}  // namespace

void internal::Register(const ComponentClass& type) {
    // A later class of the same name takes the place of the earlier one. Only the address is
    // stored, so the class must stay where it is, as the static in ClassOf does.
    PerSession<Registry>().classes[type.name] = &type;
}

const ComponentClass* FindComponentClass(std::string_view name) {
    Registry& registry = PerSession<Registry>();
    if (!std::exchange(registry.hasEngineClasses, true)) RegisterEngineComponents();
    auto found = registry.classes.find(name);
    return found == registry.classes.end() ? nullptr : found->second;
}

std::vector<const ComponentClass*> RegisteredComponentClasses() {
    std::vector<const ComponentClass*> classes;
    for (const auto& [name, type] : PerSession<Registry>().classes) classes.push_back(type);
    return classes;
}

}  // namespace engine
