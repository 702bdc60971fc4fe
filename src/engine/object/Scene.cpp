/*
 * Keeps the scene's name, one pending change and the ids of spared roots for the session, and
 * searches the active tree from root to root. A change has two halves: `Load` only stores a wish,
 * and `CarryOutChange` later destroys the old roots and fills the world from the template. Ids are
 * only ever added to the spared ones, so they count for later changes too.
 */
#include "engine/object/Scene.h"

#include "engine/assets/Templates.h"
#include "engine/base/EventLog.h"
#include "engine/base/Session.h"
#include "engine/object/World.h"

#include <optional>
#include <set>

namespace engine::Scene {
namespace {

struct Change {
    std::string name;
    Action onLoaded;
};

struct State {
    std::string name;
    std::optional<Change> change;
    std::set<Id> kept;
};

void SearchScene(auto visit) {
    for (const auto& root : World::Get().roots) {
        if (root->Search(Among::active, visit)) return;
    }
}

}  // namespace

void Load(std::string name, Action onLoaded) {
    PerSession<State>().change = Change{std::move(name), std::move(onLoaded)};
}

const std::string& Name() {
    return PerSession<State>().name;
}

void KeepAcrossScenes(const Object& root) {
    PerSession<State>().kept.insert(root.id());
}

std::vector<Ref<Object>> Roots() {
    std::vector<Ref<Object>> roots;
    for (const auto& root : World::Get().roots) roots.push_back(root.get());
    return roots;
}

Ref<Object> Find(std::string_view path) {
    // "Body/Wheel" looks for an object named "Body" and then for "Wheel" from there. Without a
    // slash, `npos` makes `substr` take the whole path.
    size_t slash = path.find('/');
    Ref<Object> found;
    SearchScene([&](Object& object) {
        if (object.name != path.substr(0, slash)) return false;
        Ref<Object> end = slash == path.npos ? &object : object.FindChild(path.substr(slash + 1));
        // `FindChild` also sees inactive objects, hence the test. A failed match lets the search
        // go on to the next object of that name.
        if (end && end->activeInHierarchy()) found = end;
        return bool(found);
    });
    return found;
}

Ref<Object> FindWithTag(std::string_view tag) {
    Ref<Object> found;
    SearchScene([&](Object& object) { return object.tag == tag && (found = &object); });
    return found;
}

std::vector<Ref<Object>> FindAllWithTag(std::string_view tag) {
    std::vector<Ref<Object>> found;
    SearchScene([&](Object& object) {
        if (object.tag == tag) found.push_back(&object);
        return false;
    });
    return found;
}

void CarryOutChange() {
    State& state = PerSession<State>();
    // Taken out first, so that a `Load` called by a callback below stays stored for the next
    // change.
    std::optional<Change> change = std::exchange(state.change, std::nullopt);
    if (!change) return;

    World::Get().DestroyAll(state.kept);
    state.name = change->name;
    EventLog::Note("scene " + state.name);
    Guarded([&] { World::Get().Populate(*Templates::Load("Scenes/" + state.name)); });
    Guarded(change->onLoaded);
}

}  // namespace engine::Scene
