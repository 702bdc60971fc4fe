// Reads back what a `LocalServer` has been posted.
#pragma once

#include "engine/base/Text.h"
#include "engine/base/Value.h"
#include "support/LocalServer.h"

/// The fields of a form without files, in their order.
inline engine::Dict FieldsOf(const LocalServer::Heard& request) {
    engine::Dict fields;
    for (const std::string& field : engine::Split(request.body, "&")) {
        const std::vector<std::string> halves = engine::Split(field, "=");
        const std::vector<std::string> pieces = engine::Split(halves.at(1), "%");
        std::string value = pieces[0];
        for (size_t next = 1; next < pieces.size(); ++next)
            value += char(std::stoi(pieces[next].substr(0, 2), nullptr, 16)) + pieces[next].substr(2);
        fields.Set(halves[0], value);
    }
    return fields;
}

inline std::string NamesOf(const engine::Dict& fields) {
    std::string names;
    for (const auto& [name, value] : fields) names += (names.empty() ? "" : " ") + name;
    return names;
}
