// Typed getters on a parsed JSON object. A missing key gives the default; a value that is null or does not read as what
// was asked for throws `FormatError`.
#pragma once

#include "engine/base/Value.h"

#include <string>
#include <string_view>
#include <vector>

namespace Zelkin::JsonExtensions {

std::string GetString(const engine::Dict& dict, std::string_view key, std::string_view defaultValue = "");
int GetInt(const engine::Dict& dict, std::string_view key, int defaultValue = 0);
/// "true" or "false" in any letter case; a number is no flag here.
bool GetBool(const engine::Dict& dict, std::string_view key, bool defaultValue = false);
std::vector<engine::Dict> GetDictionaryList(const engine::Dict& dict, std::string_view key);

}  // namespace Zelkin::JsonExtensions
