/*
 * Works out which settings are in force: two indexes pick a build target and a server from the
 * loaded lists, and the target may then put its own server entry or movie in place of the shared
 * one. Results follow the indexes as they stand at the call, so a switch through the setters shows
 * at the next lookup.
 */
#include "model/settings/VQSettings.h"

#include "Common.h"

namespace {

template <class Entry>
Entry& Selected(std::vector<Entry>& entries, int index, std::string_view what) {
    // An empty list fails even for index 0, so a missing file ends in the exception below.
    if (index >= 0 && index < std::ssize(entries)) return entries[index];
    throw std::out_of_range(fmt::format("settings/VQSettings.yaml is missing, or has no {} {}", what, index));
}

MovieInfo ChooseMovie(const MovieInfo& usual, const MovieInfo& targets) {
    MovieInfo chosen = targets.overrided ? targets : usual;
    if (chosen.filename.empty()) chosen.filename = usual.filename;
    return chosen;
}

}  // namespace

BuildTargetSpecificConfig& VQSettings::config() {
    return Selected(instance().targets, instance().selectedConfigIdx, "build target");
}

const ServerInfo& VQSettings::server() {
    const ServerInfo& usual = Selected(instance().servers, instance().selectedServerIdx, "server");
    auto own = std::ranges::find(config().servers, usual.name, &ServerInfo::name);
    return own == config().servers.end() ? usual : *own;
}

MovieInfo VQSettings::chosenIntroMovie() {
    return ChooseMovie(instance().introMovie, config().introMovie);
}

MovieInfo VQSettings::chosenCutSceneMovie() {
    return ChooseMovie(instance().cutSceneMovie, config().cutSceneMovie);
}

void VQSettings::SetServer(int index) {
    Log::Info("[VQSettings] SetServer(index={0}) , selectedServerIdx={1}", index, instance().selectedServerIdx);
    // Stored unchecked: an index out of range throws only at the next `server()`.
    instance().selectedServerIdx = index;
}

void VQSettings::SetConfig(int index) {
    Log::Info("[VQSettings] SetConfig(index={0}) , selectedConfigIdx={1}", index, instance().selectedConfigIdx);
    instance().selectedConfigIdx = index;
}
