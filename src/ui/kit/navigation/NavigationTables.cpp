/*
 * Finds a scene, a panel or a backdrop by its key. Scenes and panels are searched in order at each
 * lookup, while the backdrops' textual keys are parsed into a map that later lookups share.
 */
#include "ui/kit/navigation/NavigationTables.h"

#include "core/text/Format.h"

namespace Zelkin {
namespace {

template <class Record>
const Record* FirstNamed(const std::vector<Record>& records, std::string_view name) {
    const auto found = std::ranges::find(records, name, &Record::name);
    // It points into the vector itself, so it holds only while the vector stays unchanged.
    return found == records.end() ? nullptr : &*found;
}

}  // namespace

std::string SceneInfo::ToString() const {
    return Format("name={0}, sceneName={1}, canGoBack={2}, backScene={3}, useLoading={4}", name, sceneName, canGoBack,
                  backScene, useLoading);
}

const SceneInfo* SceneInfos::operator[](std::string_view type) const {
    return FirstNamed(scenes, type);
}

const PanelTemplate* PanelTemplates::operator[](std::string_view type) const {
    return FirstNamed(templates, type);
}

Ref<Object> PanelBackdropTemplates::operator[](PanelBackdropType type) {
    if (table_.empty()) PrepareTable();
    return table_.contains(type) ? table_.at(type) : nullptr;
}

void PanelBackdropTemplates::PrepareTable() {
    // Without this, a second call would find the keys of the first and report them as doubles.
    table_.clear();
    for (const auto& [key, value] : items) {
        const std::optional<PanelBackdropType> type = engine::ParseEnum<PanelBackdropType>(key);
        if (!type) throw engine::FormatError(fmt::format("'{}' is no type of backdrop", key));
        if (!table_.emplace(*type, value).second) throw engine::FormatError(fmt::format("'{}' has two backdrops", key));
    }
}

}  // namespace Zelkin
