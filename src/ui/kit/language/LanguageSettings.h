// The library's choice of language: remembers its code, and gives the interface that language's texts and its three
// fonts. The game has settings of its own under the same short name (model/settings/LanguageSettings.h), so these are
// read from content/settings/Zelkin.LanguageSettings.yaml.
#pragma once

#include "engine/ui/UiFonts.h"
#include "enginekit/objects/Singleton.h"

#include <string>
#include <vector>

namespace Zelkin {

struct LanguageSetting {
    static void Describe(auto& d) {
        d.Field("language", &LanguageSetting::language);
        d.Field("fontHeader", &LanguageSetting::fontHeader);
        d.Field("fontNormal", &LanguageSetting::fontNormal);
        d.Field("fontNumber", &LanguageSetting::fontNumber);
    }

    std::string language;                            // "en"
    std::string fontHeader, fontNormal, fontNumber;  // names of content/settings/Fonts.yaml
};

class LanguageSettings : public Singleton<LanguageSettings> {
public:
    static constexpr char PF_KEY_LANGUAGE[] = "_LANGUAGE";

    /// Applies the stored language; while there is none, stores and applies the device's.
    static void Init();
    /// Empty while none is stored.
    static std::string GetLanguageCode();
    /// Nothing when it is the stored one.
    static void SetLanguageCode(const std::string& language);
    /// A language without a setting gets the first one's fonts, and one without texts the first language's.
    static void Apply(const std::string& language);
    static std::vector<std::string> GetLanguageCodes();

    /// Null when the language has none.
    const LanguageSetting* operator[](std::string_view language) const;

    static void Describe(auto& d) {
        d.Field("fontHeader", &LanguageSettings::fontHeader);
        d.Field("fontNormal", &LanguageSettings::fontNormal);
        d.Field("fontNumber", &LanguageSettings::fontNumber);
        d.Field("settings", &LanguageSettings::settings);
    }

    // What labels name, and a language's fonts stand in for.
    engine::FontRole fontHeader = engine::FontRole::header;
    engine::FontRole fontNormal = engine::FontRole::normal;
    engine::FontRole fontNumber = engine::FontRole::number;
    std::vector<LanguageSetting> settings;  // one at least

private:
    friend Singleton;
    LanguageSettings();
};

}  // namespace Zelkin
