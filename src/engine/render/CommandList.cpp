/*
 * Every list enters itself in a register of the session, which Of searches by camera and event in
 * order of entry. No list is struck out when it dies: its reference turns empty, is passed over,
 * and goes when the next list is made.
 */
#include "engine/render/CommandList.h"

#include "engine/assets/Fields.h"
#include "engine/base/Session.h"

namespace engine {
namespace {

// A type of its own, because PerSession tells its objects apart by type.
struct AttachedLists : std::vector<Ref<CommandList>> {};

}  // namespace

std::shared_ptr<RimMaterial> RimMaterial::FromNode(const Node& node) {
    return std::make_shared<RimMaterial>(ReadAs<RimMaterial>(node));
}

CommandList::CommandList(std::string name, Ref<Camera> camera, CameraEvent event)
    : name(std::move(name)), camera_(camera), event_(event) {
    AttachedLists& all = PerSession<AttachedLists>();
    std::erase_if(all, [](const Ref<CommandList>& each) { return !each; });
    all.push_back(this);
}

std::vector<const CommandList*> CommandList::Of(const Camera& camera, CameraEvent event) {
    std::vector<const CommandList*> found;
    for (const Ref<CommandList>& each : PerSession<AttachedLists>()) {
        if (each && each->camera_.get() == &camera && each->event_ == event) found.push_back(each.get());
    }
    return found;
}

}  // namespace engine
