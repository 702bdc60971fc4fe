/*
 * Checks the gallery's list in both directions: that its entries can be reached and opened, and
 * that no panel class or panel template is left without one. The first pass checks the entries and
 * gathers the templates and classes they cover, against which the later passes hold the registered
 * classes and the known panels.
 */
#include "Catalogue.h"

#include "Player.h"
#include "constants/Constants.h"
#include "engine/assets/Package.h"
#include "engine/assets/Templates.h"
#include "engine/object/ComponentClasses.h"
#include "ui/BasePanel.h"

#include <set>

namespace {

bool IsReached(const Entry& entry, const std::vector<Entry>& entries) {
    const Entry* stop = &entry;
    for (size_t hops = 0; !stop->from.empty(); ++hops) {
        const auto before = std::ranges::find(entries, stop->from, &Entry::name);
        // More hops than entries means that the chain runs in a circle, as when A comes from B and
        // B from A.
        if (before == entries.end() || hops > entries.size()) return false;
        // The account must fit every step of the way, not just the last.
        if (!entry.only.empty() && !before->isFor(entry.only)) return false;
        stop = &*before;
    }
    return entry.only.empty() || std::ranges::count(Player::Accounts, entry.only) > 0;
}

void CheckEntry(const Entry& entry, const std::vector<Entry>& entries, const Report& report) {
    if (!IsReached(entry, entries)) report.Add("no way leads to it: see its `from` and `only`");
    const bool namesPanel = !entry.panel.empty() || engine::ParseEnum<TYPE_POPUP>(entry.name);
    // An entry that names no panel needs no template.
    if (!namesPanel) return;
    if (entry.templatePath().empty()) return report.Add("its type has no template: give the path as its `panel`");
    if (entry.frame().empty()) report.Add(entry.templatePath() + " is a template without a frame");
    if (entry.why.empty() && Player::AreDirect(entry.steps)) report.Add("is opened directly, and does not say `why`");
}

}  // namespace

void CheckCatalogue(const std::vector<Entry>& entries, Report& report) {
    std::set<std::string> templates, classes;
    for (const Entry& entry : entries) {
        report.subject = entry.name;
        CheckEntry(entry, entries, report);
        // Such an entry covers the class of its own name, whatever its template holds.
        if (!entry.unbuilt.empty()) classes.insert(entry.name);
        templates.insert(entry.templatePath());
    }
    for (const std::string& path : templates) {
        // Otherwise the class is read from the panel on the template, not from the entry's name.
        const Ref<Object> original = path.empty() ? nullptr : engine::Templates::Find(path);
        if (const Ref<BasePanel> panel = original ? original->Get<BasePanel>() : nullptr)
            classes.insert(panel->type().name);
    }

    for (const engine::ComponentClass* type : engine::RegisteredComponentClasses()) {
        report.subject = type->name;
        const bool isPanel = dynamic_cast<BasePanel*>(type->create().get());
        if (isPanel && !classes.contains(type->name)) report.Add("a panel class without an entry");
    }
    for (const auto& [type, path] : Constants::PANELS()) {
        report.subject = engine::EnumName(type);
        // A type without a path, or whose path has no file, needs no entry.
        const bool exists = path && engine::Package::Locate("templates/" + *path + ".yaml");
        if (exists && !templates.contains(*path)) report.Add("a panel without an entry");
    }
}
