// JSON text to a `Value` tree and back.
#pragma once

#include "engine/base/Value.h"

#include <string>
#include <string_view>

namespace engine {

/// Whole numbers become integers, all others doubles. Throws `FormatError`.
Value ParseJson(std::string_view text);

/// Without white space, keys in their order, numbers with the fewest digits that read back exactly.
std::string ToJson(const Value& value);

/// Appends a quoted text. Bytes that are not UTF-8 become U+FFFD, so that what is written can always be read.
void AppendJsonText(std::string& json, std::string_view text);

}  // namespace engine
