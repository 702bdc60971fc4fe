// Settings assets: content/settings/<name>.yaml read into a described record.
#pragma once

#include "engine/assets/Fields.h"
#include "engine/assets/Package.h"

#include <string>

namespace engine {

/// What the file does not say, or says wrongly, keeps its value; mistakes are logged. False when there is no such file
/// or nothing could be read from it.
template <class T>
bool ReadSettings(const std::string& name, T& settings) {
    bool found = false;
    ReportingMistakes([&] {
        std::optional<Node> file = Package::ReadContent("settings/" + name + ".yaml");
        if (file) ReadField(settings, *file);
        found = file.has_value();
    });
    return found;
}

}  // namespace engine
