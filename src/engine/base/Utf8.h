// Between texts, which are UTF-8 everywhere, and their single characters.
#pragma once

#include <string>
#include <string_view>

namespace engine {

/// Bytes that are not UTF-8 become U+FFFD.
std::u32string DecodeUtf8(std::string_view text);
std::string EncodeUtf8(std::u32string_view text);

}  // namespace engine
