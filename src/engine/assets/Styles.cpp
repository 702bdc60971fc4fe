/*
 * Merges a named style, and those it builds on, into a component's fields; the session's style
 * sheet is kept as a raw node and looked up by class, then by style.
 */
#include "engine/assets/Styles.h"

#include "engine/assets/Settings.h"

#include <set>

namespace engine {
namespace {

struct StyleSheet {
    StyleSheet() { ReadSettings("Styles", *this); }
    void ReadFrom(const Node& node, const Reading&) { classes = node; }

    Node classes;
};

}  // namespace

void ApplyStyle(const std::string& className, Node& fields) {
    const Node* styles = PerSession<StyleSheet>().classes.Find(className);
    std::set<std::string> applied;
    while (const Node* entry = styles ? fields.Find("style") : nullptr) {  // a style may name the one it builds on
        // A copy, because the erase below invalidates the entry.
        const Node name = *entry;
        fields.items.erase(fields.items.begin() + (entry - fields.items.data()));

        const Node* style = styles->Find(name.AsText());
        if (!style) name.Fail(fmt::format("a {} has no style '{}'", className, name.text));
        if (!applied.insert(name.text).second) name.Fail(fmt::format("'{}' builds on itself", name.text));
        for (const Node& field : style->AsMap()) {
            // What is there already wins. The "style" entry was just erased, so a style's own
            // "style" is added here and drives the next round.
            if (!fields.Find(field.key)) fields.items.push_back(field);
        }
    }
}

}  // namespace engine
