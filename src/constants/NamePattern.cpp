#include "constants/NamePattern.h"

#include <map>
#include <regex>

std::optional<std::vector<std::string>> NamePattern::Match(std::string_view name) const {
    // Names come from map texts, which may be downloaded, and the matcher recurses once for every character.
    constexpr size_t longestName = 256;
    if (name.size() > longestName) return std::nullopt;

    static std::map<std::string_view, std::regex> compiled;
    const std::regex& pattern = compiled.try_emplace(expression, expression, std::regex::icase).first->second;

    std::cmatch groups;
    if (!std::regex_search(name.data(), name.data() + name.size(), groups, pattern)) return std::nullopt;
    return std::vector<std::string>(groups.begin(), groups.end());
}
