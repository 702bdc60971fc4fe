// The named text fields that a web request posts.
#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

struct WebForm {
    void AddField(std::string name, std::string value) { fields.emplace_back(std::move(name), std::move(value)); }

    std::vector<std::pair<std::string, std::string>> fields;
};

/// Percent-encodes every byte but letters, digits and "-._~".
std::string EscapeUrl(std::string_view text);

}  // namespace engine
