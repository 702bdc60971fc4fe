/*
 * Writes float parts as texts joined by a separator. `Write` does the joining, and each public
 * function gives it its own way to turn one part into text.
 */
#include "core/text/VectorText.h"

#include "core/collections/ArrayExtensions.h"
#include "engine/base/Text.h"

#include <cmath>

namespace VectorText {
namespace {

std::string Write(Parts parts, std::string_view separator, auto textOf) {
    std::vector<std::string> texts;
    for (float part : parts) texts.push_back(textOf(part));
    return ArrayExtensions::Join(texts, separator);
}

float InThousandths(float part) {
    return std::nearbyint(part * 1000) * 0.001f;
}

}  // namespace

std::string Plain(Parts parts, std::string_view separator) {
    return Write(parts, separator, [](float part) { return engine::NumberText(part); });
}

std::string Fixed(Parts parts, int precision, std::string_view separator) {
    const std::string section = "F" + std::to_string(precision);
    return Write(parts, separator, [&](float part) {
        // Reading the text back and writing it again drops the padding zeros: with `precision` 2,
        // 1.5 becomes "1.50" and then "1.5".
        return engine::NumberText(engine::ParseFloat(ToText(part, section)).value_or(part));
    });
}

std::string Compact(Parts parts, std::string_view separator, bool zeroIsNull) {
    auto isLeftOut = [&](float part) { return zeroIsNull && InThousandths(part) == 0; };
    // Needed ahead of the joining, which would give ",," for three zeros. A part such as 0.0004
    // counts as zero, as it rounds to no thousandths.
    if (std::ranges::all_of(parts, isLeftOut)) return "";
    return Write(parts, separator,
                 [&](float part) { return isLeftOut(part) ? "" : engine::NumberText(InThousandths(part)); });
}

}  // namespace VectorText
