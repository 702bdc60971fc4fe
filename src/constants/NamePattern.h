// A regular expression for asset names. Letter case is ignored; it is compiled once, when it is first tried.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct NamePattern {
    /// The matched text, then the groups in their order; none when the name does not match.
    std::optional<std::vector<std::string>> Match(std::string_view name) const;
    bool IsMatch(std::string_view name) const { return Match(name).has_value(); }

    const char* expression;
};
