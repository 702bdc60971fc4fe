// One stop of the gallery, as gallery/entries/*.yaml has it. gallery/README.md explains the fields.
#pragma once

#include "engine/assets/Node.h"

#include <filesystem>
#include <string>
#include <vector>

struct Entry {
    struct Steps {
        void ReadFrom(const engine::Node& node, const auto&) { lines = node.AsList(); }

        std::vector<engine::Node> lines;
    };

    /// All entries of the folder's files. A mistake is logged.
    static std::vector<Entry> ReadAll(const std::filesystem::path& folder);

    /// The path of its panel's template; empty for a stop that is only on the way to others.
    std::string templatePath() const;
    /// The name of the frame that the template builds on; empty when there is none.
    std::string frame() const;
    std::string objectName() const;
    std::string contactSheet() const { return sheet.empty() ? frame() : sheet; }
    bool isFor(const std::string& account) const { return only.empty() || only == account; }
    /// `wanted` names entries or panels; all are meant when it is empty.
    bool isAmong(const std::vector<std::string>& wanted) const;

    static void Describe(auto& d) {
        d.Field("panel", &Entry::panel);
        d.Field("object", &Entry::object);
        d.Field("sheet", &Entry::sheet);
        d.Field("from", &Entry::from);
        d.Field("only", &Entry::only);
        d.Field("why", &Entry::why);
        d.Field("steps", &Entry::steps);
        d.Field("leave", &Entry::leave);
        d.Field("stays", &Entry::stays);
        d.Field("unbuilt", &Entry::unbuilt);
    }

    std::string name;
    std::string panel, object, sheet, from, only, why;
    Steps steps, leave;
    std::string stays, unbuilt;
};
