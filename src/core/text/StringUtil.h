// The library's formatting and joining. Values go by their text forms; an absent one adds nothing.
#pragma once

#include "core/collections/ArrayExtensions.h"
#include "core/text/Format.h"

#include <string>
#include <vector>

namespace Zelkin::StringUtil {

/// Without arguments, the empty text.
inline std::string Format(std::string_view format, const std::vector<FormatArgument>& args) {
    return args.empty() ? "" : FormatList(format, args);
}

std::string Format(std::string_view format, const std::convertible_to<FormatArgument> auto&... args) {
    return Format(format, std::vector<FormatArgument>{FormatArgument(args)...});
}

std::string Join(std::string_view separator, const ArrayExtension::Sequence auto& values) {
    return ArrayExtension::Join(values, separator);
}

std::string Concat(const ArrayExtension::Sequence auto& values) {
    return Join("", values);
}

std::string Concat(const auto& first, const auto& second, const auto&... more) {
    return ((ToText(first) + ToText(second)) + ... + ToText(more));
}

/// Joins with "/"; empty values at the start are passed over.
inline std::string Combine(const std::vector<std::string>& values) {
    std::string path;
    for (const std::string& value : values) path += path.empty() ? value : '/' + value;
    return path;
}

}  // namespace Zelkin::StringUtil
