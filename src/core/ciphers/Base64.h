// Bytes as padded Base64 text. The web-safe form writes "-", "_" and "," for "+", "/" and "=".
#pragma once

#include <string>
#include <string_view>

namespace Base64 {

void Append(std::string& text, std::string_view bytes);
std::string Encode(std::string_view bytes);
/// White space around the text is allowed. Throws `FormatError`.
std::string Decode(std::string_view text);

std::string ToWebSafe(std::string text);
std::string FromWebSafe(std::string text);

}  // namespace Base64
