#include "core/values/JsonExtensions.h"

#include "core/values/ReflectionUtil.h"
#include "engine/base/Errors.h"

#include <fmt/core.h>

namespace Zelkin::JsonExtensions {
namespace {

const engine::Value* Find(const engine::Dict& dict, std::string_view key) {
    const engine::Value* value = dict.Find(key);
    if (value && value->isNull()) throw engine::FormatError(fmt::format("'{}' is null", key));
    return value;
}

}  // namespace

std::string GetString(const engine::Dict& dict, std::string_view key, std::string_view defaultValue) {
    const engine::Value* value = Find(dict, key);
    return value ? value->AsText() : std::string(defaultValue);
}

int GetInt(const engine::Dict& dict, std::string_view key, int defaultValue) {
    const engine::Value* value = Find(dict, key);
    return value ? value->AsInt() : defaultValue;
}

bool GetBool(const engine::Dict& dict, std::string_view key, bool defaultValue) {
    const engine::Value* value = Find(dict, key);
    if (!value) return defaultValue;
    if (auto flag = ReflectionUtil::TryConvertValue<bool>(value->AsText())) return *flag;
    throw engine::FormatError(fmt::format("'{}' is neither true nor false", key));
}

std::vector<engine::Dict> GetDictionaryList(const engine::Dict& dict, std::string_view key) {
    std::vector<engine::Dict> dicts;
    if (const engine::Value* value = Find(dict, key)) {
        for (const engine::Value& item : value->AsList()) dicts.push_back(item.AsDict());
    }
    return dicts;
}

}  // namespace Zelkin::JsonExtensions
