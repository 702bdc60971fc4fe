/*
 * Reads the entries from the folder's files and works out what they leave unsaid. templatePath
 * turns the panel, or else the entry's name, into a template path; frame follows that template's
 * bases until it meets a frame; objectName falls back on the last part of the path. Nothing is
 * kept between calls.
 */
#include "Entry.h"

#include "engine/assets/Fields.h"
#include "engine/assets/TemplateSources.h"
#include "model/settings/VQSettings.h"
#include "ui/PopupControl.h"

#include <fstream>
#include <set>

std::vector<Entry> Entry::ReadAll(const std::filesystem::path& folder) {
    std::vector<Entry> entries;
    const auto add = [&](const engine::Node& node) {
        if (std::ranges::count(entries, node.key, &Entry::name) > 0) node.Fail("another entry has this name");
        entries.push_back(engine::ReadAs<Entry>(node));
        entries.back().name = node.key;
    };
    // The set sorts the paths, since a directory is listed in no particular order; the tour and
    // the contact sheets follow the order made here.
    const std::set<std::filesystem::path> files{std::filesystem::directory_iterator(folder), {}};
    for (const std::filesystem::path& file : files) {
        std::ifstream stream(file);
        const std::string text{std::istreambuf_iterator<char>(stream), {}};
        engine::ReportingMistakes([&] {
            const engine::Node written = engine::Node::Parse(text, file.filename());
            std::ranges::for_each(written.AsMap(), add);
        });
    }
    return entries;
}

std::string Entry::templatePath() const {
    VQSettings::config().Init();  // the build's own templates count, also before the game has started
    // A panel that is no popup type is taken as a path itself. With no panel and a name that is no
    // type, the result is empty.
    const std::optional<TYPE_POPUP> type = engine::ParseEnum<TYPE_POPUP>(panel.empty() ? name : panel);
    return type ? PopupControl::GetPanelResourcePath(*type) : panel;
}

std::string Entry::frame() const {
    constexpr std::string_view Frames = "UI/Frames/";
    engine::TemplateSources& sources = engine::PerSession<engine::TemplateSources>();
    std::set<std::string> seen;
    // A template without a base leaves the path as it was, so the second insert fails and ends the
    // loop; a ring of bases ends it likewise.
    for (std::string path = templatePath(); seen.insert(path).second;) {
        if (path.starts_with(Frames)) return path.substr(Frames.size());
        const engine::Node* source = sources.Find(path);
        if (const engine::Node* base = source ? source->Find("base") : nullptr) path = base->text;
    }
    return "";
}

std::string Entry::objectName() const {
    return object.empty() ? std::filesystem::path(templatePath()).filename().string() : object;
}

bool Entry::isAmong(const std::vector<std::string>& wanted) const {
    return wanted.empty() || std::ranges::count(wanted, name) + std::ranges::count(wanted, panel) > 0;
}
