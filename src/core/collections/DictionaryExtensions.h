// The presence test that decides which keys of a reply count, for `Dict` and for the standard maps.
#pragma once

#include "engine/base/Value.h"

#include <optional>
#include <string>
#include <string_view>

namespace Zelkin::DictionaryExtension {

/// Not null and not the empty text. 0, false and an empty list are present.
template <class T>
bool IsPresent(const T& value) {
    if constexpr (std::same_as<T, engine::Value>) {
        return !value.isNull() && value != "";
    } else if constexpr (std::convertible_to<T, std::string_view>) {
        return !std::string_view(value).empty();
    } else if constexpr (requires { value.has_value(); }) {
        return value && IsPresent(*value);
    } else if constexpr (requires { value == nullptr; } && std::constructible_from<bool, T>) {
        return static_cast<bool>(value);
    } else {
        return true;
    }
}

bool IsNullOrEmpty(const auto& dict) {
    return dict.empty();
}

template <class Map>
bool IsNullOrEmpty(const std::optional<Map>& dict) {
    return !dict || dict->empty();
}

inline bool Has(const engine::Dict& dict, std::string_view key) {
    return dict.Has(key);
}

template <class Map>
bool Has(const Map& dict, const typename Map::key_type& key) {
    auto found = dict.find(key);
    return found != dict.end() && IsPresent(found->second);
}

template <class Map>
bool Has(const std::optional<Map>& dict, const auto& key) {
    return dict && Has(*dict, key);
}

/// The default is for a missing key only: a stored null or "" is given as it is.
inline engine::Value Get(const engine::Dict& dict, std::string_view key, const engine::Value& defaultValue) {
    const engine::Value* found = dict.Find(key);
    return found ? *found : defaultValue;
}

template <class Map>
auto Get(const Map& dict, const typename Map::key_type& key, const typename Map::mapped_type& defaultValue) {
    auto found = dict.find(key);
    return found != dict.end() ? found->second : defaultValue;
}

}  // namespace Zelkin::DictionaryExtension

namespace DictionaryExtensions = Zelkin::DictionaryExtension;
