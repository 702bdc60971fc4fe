// A table of numbers as one text for a preference: "|key:number|key:number".
#pragma once

#include "engine/base/Text.h"

#include <fmt/core.h>

#include <map>

namespace CountsText {

template <class Key>
std::string Write(const std::map<Key, int>& counts) {
    std::string text;
    for (const auto& [key, count] : counts) text += fmt::format("|{}:{}", key, count);
    return text;
}

/// Keys are texts or integers. A piece that cannot be read is skipped; of two with one key the later holds.
template <class Key>
std::map<Key, int> Read(std::string_view text) {
    std::map<Key, int> counts;
    for (const std::string& piece : engine::Split(text, "|")) {
        const std::vector<std::string> halves = engine::Split(piece, ":");
        const std::optional<int> count = halves.size() == 2 ? engine::ParseInt(halves[1]) : std::nullopt;
        if (!count) continue;
        if constexpr (std::is_same_v<Key, std::string>) {
            counts[halves[0]] = *count;
        } else if (const std::optional<int> key = engine::ParseInt(halves[0])) {
            counts[*key] = *count;
        }
    }
    return counts;
}

}  // namespace CountsText
