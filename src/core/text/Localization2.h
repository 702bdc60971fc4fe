// Resolves the text expressions in which replies, tables and panels hand texts around:
//
//     "@UI_0166"          a key                  "Plain"        itself
//     "@WIN|50|@COINS"    a format, arguments    "@A|||@B|7"    two lines
//
// What the table gives is never split or looked up again; a key that it lacks shows as itself.
#pragma once

#include "enginekit/objects/SingletonSO.h"

#include <optional>
#include <string>
#include <string_view>

namespace Localization2 {

std::string Get(std::string_view text);
/// An absent expression stays absent.
std::optional<std::string> Get(const std::same_as<std::optional<std::string>> auto& text) {
    return text ? std::optional(Get(*text)) : std::nullopt;
}
/// One line. With more than eight arguments the format is shown unfilled.
std::string GetTextMulti(std::string_view text);
/// One part.
std::string GetTextSingle(std::string_view text);

}  // namespace Localization2

namespace Zelkin {

/// The same, but a missing key is named in the log; and the setting that says where the language pack lies.
class Localization2 : public SingletonSO<Localization2> {
public:
    static std::string Get(std::string_view text);
    static std::string GetTextMulti(std::string_view text);
    static std::string GetTextSingle(std::string_view text);

    /// Makes the interface read its texts from the language pack. False when none is named.
    static bool SetLoadFunction(bool force = false);
    static void ReloadData();

    static void Describe(auto& d) { d.Field("languagePackFilepath", &Localization2::languagePackFilepath); }

    std::string languagePackFilepath;  // within the packaged folder
};

}  // namespace Zelkin
